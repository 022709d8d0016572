import { fromBottom, type WindowTable } from '../entry'

/** No page reads it. */
const loginStatus = { status: '原本的类型' }

/** Windows whose frame draws its own header. */
export const emptyHeader = {
  start_consent_agreement: {
    in: 'common',
    page: 'consent_agreement_frm',
    animation: { type: 'none', subType: 'from_bottom', duration: 300 },
  },
  login: { in: 'login', frameParam: loginStatus, animation: fromBottom },
  onkey_login: { in: 'login', frameParam: loginStatus, animation: fromBottom },
  register: { in: 'login' },
  // A link would put its own picture and words over the list.
  course_list: { in: 'home_page/health_course', closedToLinks: ['bannerUrl', 'name', 'subName'] },
  video_course_detail: { in: 'home_page', isOnly: true },
  video_detail: { in: 'home_page', isOnly: true },
  present_order_detail: {
    in: 'mine/my_order',
    frame: 'my_order_detail_frm',
    page: 'present_order_detail_frm',
    title: '订单详情',
    isLogin: true,
  },
  my_healthy_circle: { in: 'mine/my_healthy_circle', title: '我的健康圈', isLogin: true },
  topic_content_detail: { in: 'health_circle' },
  user_info: { in: 'health_circle' },
  doctor_message_detail: { in: 'home_page/health_course' },
  lecture_info_detail: { in: 'home_page/health_course' },
  minutia_detail: { in: 'home_page', isLogin: true },
  consultation_video_deatil: {
    in: 'home_page/news_information',
    title: '详情',
    headerType: 'audioPlay',
    isOnly: true,
  },
  live_course_detail: { in: 'home_page/live_course', isOnly: true },
  course_package: { in: 'home_page' },
  enroll_activity: { in: 'home_page/advertising' },
  healthy_circle_detail: { in: 'health_circle' },
  selfSave_emergency_home: { in: 'home_page', isOnly: true },
  disease_detail: { in: 'disease', isOnly: true },
  drug_inquiry: { in: 'drug_inquiry' },
} satisfies WindowTable
