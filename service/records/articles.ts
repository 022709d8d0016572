import { doctorsFor, lecturerOf, type News, spread, type Video } from '../content/catalog.ts'
import { picture } from '../pictures/address.ts'
import type { Commented, World } from '../state/world.ts'
import { doctorFor, lecturerFor, type Visitor } from './people.ts'

export const clip = '/service/media/clip.mp4'
export const tune = '/service/media/tune.m4a'

/** One short clip plays everywhere; the lists show lengths such as real recordings have. */
export const lengthOf = (id: number): number => spread(id, 48, 420)

const day = 86_400

/** The counters that every article and video carries, raised by what users do here. */
export function countsFor(world: World, source: Commented, visitor: Visitor) {
  const { marks, comments } = world
  return (id: number) => ({
    read_num: spread(id, 860, 48_000),
    praise_num: spread(id, 24, 3_200) + marks.count(`${source}/praise`, id),
    store_num: spread(id, 8, 900) + marks.count(`${source}/store`, id),
    share_num: spread(id, 3, 260) + world.sharesOf(source, id),
    // As many as the list of comments has, which shows answers below what they answer.
    comment_num: comments.filter((one) => one.source === source && one.sourceId === id && !one.pid).length,
    is_praise: marks.flag(`${source}/praise`, visitor?.id, id),
    is_store: marks.flag(`${source}/store`, visitor?.id, id),
  })
}

export function newsFor(world: World, visitor: Visitor) {
  const counts = countsFor(world, 'information', visitor)
  return (news: News) => {
    const age = news.id - 1001
    const kind = age % 9 === 4 ? 'video' : age % 13 === 7 ? 'audio' : 'default'
    const media = { default: undefined, video: clip, audio: tune }[kind]
    return {
      id: news.id,
      type: 'information',
      title: news.title,
      summary: news.summary,
      content_type: kind,
      // A few items have no cover, as editors leave it out for short notices.
      logo_url: age % 11 === 8 ? null : picture('wide', news.subject.art, news.id),
      author: `${news.subject.division[1]}健康科普`,
      hot: age % 7 === 1 ? 1 : 0,
      new: age < 3 ? 1 : 0,
      top: 0,
      recommend: age % 2 === 0 ? 1 : 0,
      post_time: world.now() - Math.round(age ** 1.6 * 0.12 * day) - 1500 * (age + 1),
      status: 1,
      media_url: media ?? '',
      media_data: media ? { duration: lengthOf(news.id) } : null,
      ...counts(news.id),
    }
  }
}

/** A few videos lack something, or have more of it than a narrow row expects. */
const isWildlyPopular = (id: number) => id === 2002
const hasLecturer = (id: number) => id % 20 !== 4
/** Only films to exercise with may lack a text: the others tell what is wrong, or when to hurry. */
export const isDescribed = ({ title }: Video) => title !== '八段锦完整跟练'

export function videoFor(world: World, visitor: Visitor) {
  const counts = countsFor(world, 'video', visitor)
  const doctor = doctorFor(world, visitor)
  const lecturer = lecturerFor(world, visitor)
  return (video: Video) => {
    const { id, subject } = video
    return {
      id,
      type: video.type,
      title: video.title,
      summary: isDescribed(video) ? video.gist : '',
      logo_url: picture('wide', subject.art, id),
      vertical_logo_url: picture('tall', subject.art, id),
      media_url: clip,
      media_duration: lengthOf(id),
      media_logo_url: picture('wide', subject.art, id).o,
      play_direction: 'crosswise',
      gold_bean: (isWildlyPopular(id) ? 268_450 : spread(id, 0, 420)) + world.ledger.tipped(id),
      post_time: world.now() - (id - 2000) * day,
      status: 1,
      lecturer: hasLecturer(id) ? lecturer(lecturerOf(subject)) : null,
      doctors: doctorsFor(subject).map(doctor),
      ...counts(id),
      ...(isWildlyPopular(id) && { share_num: 120_360 + world.sharesOf('video', id) }),
    }
  }
}
