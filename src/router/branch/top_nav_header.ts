/*
 * Describes four windows that each show several frames side by side under one title. Within a
 * window the frames are told apart by one page parameter, whose name differs between windows:
 * tagClasslyType for my_coupons, commentType for comment_list. The pages read their kind from it,
 * so the name must match what the page expects.
 */
import { framesOf, type WindowTable } from '../entry'

/**
 * The frames of my_attented_list come from two calls because the fourth lies on another page; both
 * use `type`.
 */
export const topNavHeader = {
  my_coupons: {
    isLogin: true,
    title: '我的优惠券',
    headerType: 'discounts',
    frames: framesOf('mine/my_coupons/my_coupons_frm', 'tagClasslyType', {
      touse_coupons_frm: 'toUse',
      used_coupons_frm: 'used',
      failure_coupons_frm: 'failure',
    }),
  },
  my_attented_list: {
    isLogin: true,
    title: '我的关注',
    headerType: 'attention',
    preload: 3,
    scrollEnabled: true,
    frames: [
      ...framesOf('mine/my_healthy_circle/my_attented_list_frm', 'type', {
        my_attented_user_list_frm: 'user',
        my_attented_doctor_list_frm: 'doctor',
        my_attented_teacher_list_frm: 'teacher',
      }),
      ...framesOf('mine/my_follow_frm', 'type', { my_attented_quick_search_list_frm: 'quickSearch' }),
    ],
  },
  comment_list: {
    isLogin: true,
    title: '评论',
    headerType: 'comment',
    frames: framesOf('mine/my_healthy_circle/comment_list_frm', 'commentType', {
      comment_me_list_frm: 'other',
      my_comment_list_frm: 'my',
    }),
  },
  coupon_course: {
    isLogin: true,
    title: '优惠券课程',
    headerType: 'coupon',
    frames: framesOf('mine/my_coupons/coupon_course_frm', 'resourseType', {
      healthy_course_coupon_frm: 'course',
      live_course_coupon_frm: 'live',
    }),
  },
} satisfies WindowTable
