import { frameGroup } from '../src/pages/main/frame_group.ts'
import { popupRequest, windowRequest } from '../src/router/request.ts'
import { popupTables, windowTables } from '../src/router/tables.ts'
import type { PopupTable, WindowTable } from '../src/router/entry.ts'

const documentIn = (address: string) => address.replace('widget://', '')

const windows = Object.entries<WindowTable>(windowTables).flatMap(([page, table]) =>
  Object.entries(table).map(([key, entry]) => ({ key, request: windowRequest(page, key, entry, {}) })),
)
const popups = Object.values<PopupTable>(popupTables).flatMap((table) =>
  Object.entries(table).map(([key, entry]) => ({ key, url: popupRequest(key, entry, {}).url })),
)

const routed = new Set(
  [
    ...frameGroup.frames.map(({ url }) => url),
    ...popups.map(({ url }) => url),
    ...windows.flatMap(({ request: { pageParam } }) => [
      pageParam.frame?.url ?? '',
      ...(pageParam.frameGroup?.frames.map(({ url }) => url) ?? []),
    ]),
  ].map(documentIn),
)

/** The window pages themselves, and pages that a window or an address opens without a route. */
const opensOtherwise =
  /^pages\/(index|main|header\/\w+|header_frame\/back_arrow_frm|login\/login_register_frm)\.html$/

/** Drafts and try-outs over sample records, which only a developer opens, by their address. */
const drafts = [
  'home_page/aptitude_listen_frm',
  'home_page/health_course/bestow_course_frm',
  'home_page/health_course/payment_result_frm',
  'home_page/news_information/report_frm',
  'home_page/receive_coupons_frm',
  'publish/test_template',
  'search/search_recommendation_frm',
  'test_frm',
].map((page) => `pages/${page}.html`)

/**
 * What the route tables can't see of themselves: a key in two of them, a page that none of them leads to, and one that
 * they lead to and that isn't there.
 */
export function routeFaults(documents: string[]): string[] {
  const keys = [...windows, ...popups].map(({ key }) => key)
  const twice = keys.filter((key, place) => keys.indexOf(key) !== place)
  const lost = documents.filter(
    (document) => !routed.has(document) && !opensOtherwise.test(document) && !drafts.includes(document),
  )
  const missing = [...routed].filter((document) => document && !documents.includes(document))
  return [
    ...twice.map((key) => `The route key ${key} stands in two tables.`),
    ...lost.map((document) => `No route leads to ${document}: its folder or the route's "in" is misspelt.`),
    ...missing.map((document) => `A route leads to ${document}, which has no folder.`),
  ]
}
