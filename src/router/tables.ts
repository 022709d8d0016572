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

type KeysOf<Tables> = { [Name in keyof Tables]: keyof Tables[Name] }[keyof Tables]
export type RouteKey = KeysOf<typeof windowTables> | KeysOf<typeof popupTables>

declare module '@/packages/route-func' {
  // A key that stands in no table fails at build time.
  interface RouteKeys extends Record<RouteKey, true> {}
}
