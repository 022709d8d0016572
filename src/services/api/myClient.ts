/*
 * Ties each account call of the app to a verb helper and a path under `/api/common/v1/`. The first
 * type argument of a helper names the fields that callers may pass, the second the shape of
 * `data`, and nothing is sent until an entry is called. The promise gives the service's envelope
 * even when its `code` is a refusal, `undefined` after a 403 that concerns a login, and rejects on
 * other HTTP failures, so callers have to tell these three apart. The unread counts are the
 * exception: that entry is borrowed from `publicClient` and also writes shared state.
 */
import type { Loose } from '@/packages/utils/readsAs'
import { get, postForm, postJSON, remove, upload, type Paging } from '@/services/endpoints'
import type { ImageRecord } from '@/services/envelope'
import { publicClient } from './publicClient'

/** Names whom to follow, by the kind that the path names. */
type FollowedId = 'user_id' | 'lecturer_id' | 'doctor_id'

/**
 * Field names are checked by the compiler, but every field is optional and its value `unknown`, so
 * a forgotten one goes unnoticed. That matters most for paths with braces: `{ relatedType: 'x',
 * page: 1 }` reads `auth/user/x?page=1`, while without `relatedType` the path ends at
 * `auth/user/`. A field used in the path is taken out of the rest, so `{ type: 'x', doctor_id: 5
 * }` posts only `doctor_id` to `x/sub`. `getUnreadMessageData` can be shared as a bare reference
 * because it doesn't use `this`; it fills `MessageInfo` whichever client it is called through.
 */
export const myClient = {
  // Profile, account safety and documents.
  uploadAvatar: upload<'file' | 'is_save', { url?: ImageRecord | null }>('upload/avatar'),
  updatePersonalInfo: postForm<
    'nickname' | 'gender' | 'birthday' | 'province' | 'city' | 'county' | 'summary' | 'push'
  >('auth/user/update'),
  getVerifyCode: postForm<'way' | 'account' | 'type'>('auth/user/send-verify-code'),
  bindMyAccount: postForm<
    'type' | 'account' | 'verify_code' | 'old_account_verify_code' | 'check_old_account_verify_code'
  >('auth/user/bind-account'),
  bindSocialAccount: postForm<'type' | 'code' | 'nickname' | 'unionid'>('auth/user/socialite-bind'),
  cancelBindSocial: postForm<'type'>('auth/user/socialite-unbind'),
  changePassword: postForm<'way' | 'verify_code' | 'password'>('auth/user/change-password'),
  /** Status 0: the account can't be closed, for the reasons in the message. */
  cancellationAccount: remove<'verify_code', { status?: Loose; message?: string }>('auth/user'),
  getFindPasswordVerifyCode: postForm<'account' | 'type' | 'way'>('auth/send-verify-code'),
  resetPassword: postForm<'account' | 'verify_code' | 'password' | 'way'>('auth/find-pwd'),
  checkAppVersion: get('version/check'),
  getAboutUs: get<never, { tel?: string; email?: string; url?: string }>('about-us'),
  getDocumentDetail: get<'code', { content?: string }>('document/detail'),

  // Own posts, follows, fans and topic tags.
  getMyHealthyCircleList: get<Paging>('auth/user/dynamic'),
  deleteMyHealthyCircle: remove<'id'>('auth/user/dynamic'),
  getUserRelatedList: get<'relatedType' | Paging>('auth/user/{relatedType}'),
  subcribeUser: postForm<'user_id'>('user/sub'),
  unsubcribeUser: postForm<'user_id'>('user/un-sub'),
  subcribeTeacherOrDoctor: postForm<'type' | FollowedId>('{type}/sub'),
  unsubcribeTeacherOrDoctor: postForm<'type' | FollowedId>('{type}/un-sub'),
  getMyAttentionDetailList: get('auth/user/top-attention-topic-tag'),
  attentionTopic: postJSON<'id'>('topic-tag/attention'),
  deleteAttentionTopic: remove<'id'>('topic-tag/attention'),

  // Collections and followed categories.
  getMyCollectList: get<'type' | 'keyword' | 'isOldCollectType' | Paging>('auth/user/store'),
  cancelCollect: remove<'id'>('auth/user/store'),
  getAllQuickSearchFollowList: get('attention/category/list'),
  getQuickSearchFollowList: get<'source_type' | Paging>('attention/category'),
  deleteQuickSearchFollow: remove<'source_type' | 'source_id'>('attention/category'),

  // Own courses, tests and activities.
  getMyHealthyCourseList: get<'is_price' | 'study_status' | 'source_type' | Paging>('auth/user/course'),
  getMyLivingCourseList: get<'is_price' | 'source_type' | Paging>('auth/user/live'),
  getMyTestActivityRecords: get<Paging>('auth/user/test-activity'),
  getMyActivityRegisterList: get<Paging>('auth/user/activity'),

  // Messages, comments, praises and feedback.
  getUnreadMessageData: publicClient.getUnreadMessageData,
  getMessageList: get<'type' | Paging>('auth/user/message'),
  getMessageDetail: get<'id'>('auth/user/message/detail'),
  letMessageRead: postForm<'id'>('auth/user/message/read'),
  readMessageList: postForm<'type'>('auth/user/message/read2'),
  getFeedbackDetail: get<'id'>('feedback/detail'),
  submitFeedbackInfo: postJSON<'content' | 'tel' | 'feedback_type_id' | 'images'>('feedback'),
  getMySendCommentList: get<Paging>('auth/user/comment'),
  getOtherReplyCommentList: get<Paging>('auth/user/reply-me-comment'),
  getMyPraiseList: get<'source_type' | Paging>('auth/user/praise-me'),
  getStoreMyDynamicList: get<'source_type' | Paging>('auth/user/store-me'),

  // VIP, coupons and redemption codes.
  getVipPriceList: get('vip/vip-config'),
  getVipCourseList: get('course/vip-course-discount-config'),
  cancelUserVipRenew: postForm('auth/user/vip/cancle-auto-renew'),
  exchangeVip: postForm<'type' | 'redeem_code'>('redeem'),
  getCoupnosList: get<'status' | Paging>('auth/user/coupon'),
  getCoupnosZoneList: get<Paging>('coupon-group'),
  getCouponHealthyCourseList: get<'id' | Paging>('coupon-group/limit-course'),
  getCouponLiveCourseList: get<'id' | Paging>('coupon-group/limit-live'),
  getCoupon: postForm<'id'>('coupon-group/receive-coupon'),
  exchangeCoupon: postForm<'code'>('coupon/exchange'),

  // Orders, transactions and wallet.
  getMyOrderList: get<'mode' | 'type' | 'present_status' | Paging>('auth/user/order'),
  getMyOrderDetail: get<'id'>('auth/user/order/detail'),
  getTransactionRecord: get<'type' | 'mode' | 'created_starttime' | 'created_overtime' | Paging>(
    'auth/user/order',
  ),
  getGoldenBeanConfigurationList: get('wallet/config'),
  goldenBeanPay: postForm<'pay_code'>('wallet/pay'),
  getPayOrderInfo: postForm<'code' | 'type', { pay_code?: string }>('pay'),
}
