import type { FrameGroupRequest, FrameRequest, PageParams } from '@/packages/shell'

/** What a title bar may have at its right: a word or an icon to tap. */
export type HeaderControl =
  | 'message'
  | 'audioPlay'
  | 'discounts'
  | 'image-clip'
  | 'filter'
  | 'report'
  | 'white-report'
  | 'scan'
  | 'sweep'
  | 'search'
  | 'forward'
  | 'white-forward'

/** Chooses the control, or the row of tabs, that a header brings. */
export type HeaderType =
  HeaderControl | 'attention' | 'close' | 'comment' | 'coupon' | 'liveCourse' | 'order' | 'sectionCourse'

/** The page parameters of a routed window: what it shows, beside whatever its opener passed. */
export interface WindowParams extends PageParams {
  headerContent?: HeaderContent
  frame?: FrameRequest
  frameGroup?: FrameGroupRequest
}

export interface HeaderContent {
  title?: string
  headerType?: HeaderType
  showType?: string
  classlyType?: string
  classlyNavList?: { title: string; type: string }[]
  /** The title bar above a row of tags. */
  headerInfo?: HeaderContent
}
