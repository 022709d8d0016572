import rescue from '@/assets/home/self_rescue.svg'
import sos from '@/assets/home/sos.svg'
import picture from '@/assets/home/test.svg'
import { DOMAIN } from '@/services/config'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { comment } from '@/services/models/home/comment/comment'

/** What the pages show that try out views: records as the service sends them, so that views read what they expect. */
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
export const sampleComments = [0, 4, 4].map((replies, place) =>
  comment.map({
    id: place + 1,
    content: '听完受益匪浅，准备推荐给爸妈',
    created_time: 1_614_900_000,
    user: { id: place + 1, showname: `听众${place + 1}` },
    items: Array.from({ length: replies }, (_none, index) => reply(10 * place + index)),
  }),
)
