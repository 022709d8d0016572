/*
 * Gives the place and the opening rules of popups, which the router opens as frames in a window
 * that is already there. With isLogin the opening waits for the login; the others open after a
 * short delay. The overlay model_loading is skipped if the work it stands for has ended by then.
 */
import type { PopupTable } from '../entry'

/**
 * Each key is also a route, "/share_pop" for example, so renaming one breaks the callers that open
 * it.
 */
export const popFrame = {
  model_loading: {
    in: 'common',
    frame: 'loading_model_frm',
    overWork: true,
    closedToLinks: ['title', 'text'],
  },
  issume_pop: { in: 'popup', frame: 'issue_type_pop_frm', inMain: true },
  selector_pop: {
    in: 'tool',
    frame: 'selector_frm',
    closedToLinks: ['title', 'customInfo', 'dateOption', 'defaultDate'],
  },
  content_input_pop: { in: 'tool', frame: 'content_input_frm', closedToLinks: ['draft'] },
  phone_relation_pop: {
    in: 'popup',
    closedToLinks: ['type', 'remindMsg', 'remindTitle', 'tellphone'],
  },
  choose_gender_pop: { in: 'popup', closedToLinks: ['selectData'] },
  share_pop: { in: 'popup', isLogin: true, allowAccessFromFile: true, closedToLinks: ['sourceData'] },
  purchase_type_pop: { in: 'popup', closedToLinks: ['fittleTypeList'] },
  tag_classly_expand: { in: 'popup', closedToLinks: ['secondTopicList'] },
  classly_selected_pop: { in: 'popup' },
  preview_pop: { in: 'popup', closedToLinks: ['resourseObj'], animation: { type: 'fade', duration: 300 } },
  voice_search: { in: 'popup' },
  choose_present_quota_pop: { in: 'popup', isLogin: true },
  course_classly_selected_pop: { in: 'popup' },
  order_information_pop: { in: 'popup', isLogin: true },
  course_detail_pop: { in: 'popup', closedToLinks: ['content'] },
  robot_floating_window: { in: 'popup', closedToLinks: true },
} satisfies PopupTable
