import type { Animation, PageParams } from '@/packages/shell'
import type { HeaderType } from '@/scripts/window/windowParams'
import type { ParamName } from './params'

type Area =
  | 'attention'
  | 'common'
  | 'disease'
  | 'drug_inquiry'
  | 'header_frame'
  | 'health_circle'
  | 'home'
  | 'home_page'
  | 'login'
  | 'mine'
  | 'navigation_bar'
  | 'popup'
  | 'publish'
  | 'tool'
type Folder = Area | `${Area}/${string}`
export type PagePath = `${Folder}/${string}_frm`

export interface EntryRules {
  /** Opens only for a logged-in user. */
  isLogin?: boolean
  /** Opens nothing on iOS. */
  notIos?: boolean
  /**
   * Parameters that no link may set: records, which it could only replace by text, and whatever the app would say or
   * show as its own, since users write links too. With `true` no link opens the page at all.
   */
  closedToLinks?: readonly ParamName[] | true
  /** The page may load local files. */
  allowAccessFromFile?: boolean
}

type PageName = `${string}_frm` | 'normal_header'

/**
 * A frame with a page of its own. What an entry leaves out follows from its key: the frame's name is "<key>_frm"
 * unless told, and the page is named like the frame.
 */
type FramePlace = {
  /** The page's folder below `pages/`. */
  in: Folder
  frameParam?: PageParams
  /** The phone lets the page move beyond its edges and spring back. */
  bounces?: boolean
} & ({ frame?: `${string}_frm`; page?: PageName } | { frame: string; page: PageName })

export interface GroupFrame {
  name: `${string}_frm`
  page: PagePath
  pageParam?: PageParams
}

/** A window whose frames lie side by side. */
interface GroupPlace {
  frames: GroupFrame[]
  /** The group's name: "<key>_group" unless told. */
  group?: string
  preload?: number
  scrollEnabled?: boolean
}

export interface WindowRules extends EntryRules {
  /** A window of its own at each opening. */
  isOnly?: boolean
  /** Never more than one: its openers close it by name. */
  isSingle?: boolean
}

export type WindowEntry = WindowRules &
  (FramePlace | GroupPlace) & {
    /** The window's name: "<key>_win" unless told. */
    window?: `${string}_win`
    title?: string
    headerType?: HeaderType
    tabs?: { title: string; type: string }[]
    animation?: Animation
  }

export type PopupEntry = EntryRules &
  FramePlace & {
    /** Belongs to the main window, whatever is on top by the time it opens. */
    inMain?: boolean
    /** Belongs to the window that has asked for the loading overlay, also when another one has opened since. */
    overWork?: boolean
    animation?: Animation
  }

export type WindowTable = Record<string, WindowEntry>
export type PopupTable = Record<string, PopupEntry>

/** Frames of one page that differ in one page parameter. */
export const framesOf = (
  page: PagePath,
  param: string,
  values: Record<`${string}_frm`, string>,
): GroupFrame[] =>
  Object.entries(values).map(([name, value]) => ({
    name: name as `${string}_frm`,
    page,
    pageParam: { [param]: value },
  }))

export const fromBottom: Animation = { type: 'movein', subType: 'from_bottom', duration: 300 }
