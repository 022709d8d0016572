import type { Id } from '@/packages/mappable'
import { route, routeLink } from '@/packages/route-func'
import { clickContentBuriedPoint } from '@/scripts/func/buriedPoint'
import { messagePop } from '@/scripts/tool/messagePop'
import { isSet, readsAs, type Loose } from '@/packages/utils/readsAs'

/** What the service links a banner or a cell to. */
export interface Link {
  id?: Id
  name?: string
  hrefType?: string
  href?: string
}
type Kinds = ReadonlyMap<string, (link: Link) => void>

const openAddress = ({ href }: Link) => href && routeLink(href)

const bannerLinks: Kinds = new Map([
  ['href', openAddress],
  ['outer_href', openAddress],
])
/** The links of the cells in the home page's grid. */
export const cellLinks: Kinds = new Map([
  ['custom', ({ href, name }: Link) => href && routeLink(href, { headerContent: { title: name } })],
  ['data', ({ id, name }: Link) => route('/parenting_book', { appModuleId: id, appModuleTitle: name })],
  ['outer_href', openAddress],
])

/** Opens a link if it is of one of these kinds. */
export function openLink(link: Link, kinds: Kinds): void {
  kinds.get(link.hrefType ?? '')?.(link)
}

export function openBanner(banner: Link): void {
  if (banner.id) clickContentBuriedPoint('banner', banner.id)
  openLink(banner, bannerLinks)
}

const newsTypes = new Map([
  ['default', 'word'],
  ['audio', 'audio'],
  ['video', 'video'],
])

export function openNews({ id, contentType = '' }: { id: Id; contentType?: string }): void {
  route('/consultation_video_deatil', { imformationId: id, newsType: newsTypes.get(contentType) ?? '' })
}

export function openVideo({ id }: { id: Id }): void {
  route('/video_detail', { videoId: id })
}

/** Opens a course, or a live that is listed among courses. */
export function openCourse(course: { id: Id; status?: Loose; courseType?: string }): void {
  if (!isSet(course.status)) messagePop.toast('该课程已下架')
  else if (course.courseType === 'course') route('/video_course_detail', { courseId: course.id })
  else if (course.courseType === 'living') openLive(course)
}

export interface OpenableLive {
  id: Id
  isFree?: Loose
  price?: Loose
  liveUrl?: string
  livePlayback?: string
}

/** Opens a live's page or, with `show`, its stream or playback at once, if the live is free and has one. */
export function openLive(live: OpenableLive, show?: 'liveUrl' | 'livePlayback'): void {
  const address = show && live[show]
  const isFree = isSet(live.isFree) || readsAs(live.price, 0)
  if (address && isFree) routeLink(address, { liveId: live.id, isLogin: true })
  else route('/live_course_detail', { liveId: live.id })
}
