/*
 * Builds fixed pictures, a course, comments and coupons without asking the service. The course and
 * the comments pass through the models' own `map`, so they follow any change there; the coupons
 * stay plain records.
 */
import rescue from '@/assets/home/self_rescue.svg'
import sos from '@/assets/home/sos.svg'
import picture from '@/assets/home/test.svg'
import { DOMAIN } from '@/services/config'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { comment } from '@/services/models/home/comment/comment'
import type { CouponRecord } from '@/services/models/my/coupon/coupon'

/** Sample data for the pages on which views are tried out, mapped like the service's. */
export const samplePictures = [picture, sos, rescue]
export const sampleFilm = `${DOMAIN.URL}/service/media/clip.mp4`
export const sampleGiver = '热心的小禾'

export const sampleCourse = healthyCourse.map({
  id: 1,
  title: '糖友的一日三餐',
  logo_url: { o: picture },
  courseType: 'course',
  status: 1,
  price: 99,
  study_num: 1280,
  course_section_num: 12,
  lecturer: { id: 1, name: '沈知微', field: '注册营养师' },
})

const reply = (id: number) => ({ id, content: '说得对', user: { id, showname: `用户${id}` } })
/**
 * The numbers are how many replies each comment has, so both a bare comment and answered ones
 * appear. Reply ids run 10 to 13 and 20 to 23 and do not collide.
 */
export const sampleComments = [0, 4, 4].map((replies, place) =>
  comment.map({
    id: place + 1,
    content: '听完受益匪浅，准备推荐给爸妈',
    created_time: 1_614_900_000,
    user: { id: place + 1, showname: `听众${place + 1}` },
    items: Array.from({ length: replies }, (_none, index) => reply(10 * place + index)),
  }),
)

const rules = [
  { type: 'money', condition: [{ full: 100, res: 20 }] },
  { type: 'discount', condition: [{ full: 0, res: 0.85 }] },
]
/**
 * Kind changes with every second place and status with every third, so five coupons show all four
 * pairings. The order of `rules` has to match the names: place 1 is the discount.
 */
export const sampleCoupons = Array.from({ length: 5 }, (_none, place): CouponRecord => {
  const group = {
    id: place + 1,
    name: place % 2 ? '课程折扣券' : '满减券',
    limit_course: place % 2,
    rule: { type: 'full_reduce', rule: rules[place % 2] },
  }
  return {
    id: place + 1,
    status: place % 3 ? 1 : 0,
    coupon_group: group,
    coupon_group_id: group.id,
    validity_start_date: 1_614_900_000,
    validity_over_date: 1_646_436_000,
  }
})
