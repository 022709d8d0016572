import { buttonHeader } from './branch/button_header'
import { emptyHeader } from './branch/empty_header'
import { fixedFrame } from './branch/fixed_frame'
import { myCourseHeader } from './branch/my_course_header'
import { normalClasslyHeader } from './branch/normal_classly_header'
import { normalHeader } from './branch/normal_header'
import { popFrame } from './branch/pop_frame'
import { qrCodeScanHeader } from './branch/qr_code_scan_header'
import { searchClasslyHeader } from './branch/search_classly_header'
import { searchHeader } from './branch/search_header'
import { topNavHeader } from './branch/top_nav_header'
import type { CommonParams, RecordsOf, RouteParams } from './params'

/** The windows that routes open, by the window page that hosts them. */
export const windowTables = {
  normal_header_win: normalHeader,
  button_header_win: buttonHeader,
  my_course_header_win: myCourseHeader,
  search_header_win: searchHeader,
  top_nav_header_win: topNavHeader,
  normal_classly_header_win: normalClasslyHeader,
  search_classly_header_win: searchClasslyHeader,
  empty_header_win: emptyHeader,
  qr_code_scan_win: qrCodeScanHeader,
}

/** The frames that routes open in the topmost window. */
export const popupTables = { fixed_frame: fixedFrame, pop_frame: popFrame }

type Tables = typeof windowTables & typeof popupTables
/** All routes by their keys: an intersection of the tables has them all, a union only what all tables share. */
type Entries = { [Name in keyof Tables]: (entries: Tables[Name]) => void }[keyof Tables] extends (
  entries: infer All,
) => void
  ? All
  : never

declare module '@/packages/route-func' {
  // A key that stands in no table, or parameters that its page doesn't know, fail at build time.
  interface RouteKeys extends Keys {}
}
type Keys = {
  [Key in keyof Entries]: CommonParams & (Key extends keyof RouteParams ? RouteParams[Key] : unknown)
}

type ClosedIn<Entry> = Entry extends { closedToLinks: infer Closed }
  ? Closed extends readonly (infer Name)[]
    ? Name
    : PropertyKey
  : never
/** The keys with a record that a link could replace by text. */
type LeftOpen = {
  [Key in keyof Entries]: Exclude<RecordsOf<Key>, ClosedIn<Entries[Key]>> extends never ? never : Key
}[keyof Entries]
/** Fails at build time, and names the keys, while `closedToLinks` of a route misses a record. */
export const recordsAreClosed: [LeftOpen] extends [never] ? true : { missingAt: LeftOpen } = true
