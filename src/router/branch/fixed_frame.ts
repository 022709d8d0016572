/*
 * Lists popups with their folders and the limits on links. A link can open ad_pop, but its values
 * for the seven closed parameters are dropped before the page gets them.
 */
import type { PopupTable } from '../entry'

export const fixedFrame = {
  navigation_bar: { in: 'navigation_bar', inMain: true },
  rebot_float_pop: { in: 'popup', closedToLinks: true },
  header_frame_fixed: {
    in: 'header_frame',
    frame: 'header_frame',
    page: 'normal_header',
    closedToLinks: true,
  },
  ad_pop: {
    in: 'popup',
    frame: 'ad_pop_frame',
    page: 'advertising_pop_frm',
    closedToLinks: ['type', 'status', 'hrefType', 'href', 'image', 'imageUrl', 'direction'],
  },
  network_pop: { in: 'popup', frame: 'network_pop_frame', page: 'network_pop_frm' },
} satisfies PopupTable
