/*
 * Builds the requests behind the home pages, activities, videos, courses, news, doctors, the
 * health circle, tags, search and sharing. Each property is a function made once from a path and
 * stands on its own, without state or an order of calls. That lets other code pass one along
 * detached, as `useVideoChannel` does when it hands `getVideoList` to its paged list and picks a
 * tag request for each channel. The first type argument lists the parameter names; a second one,
 * where given, describes the data of the answer.
 */
import { get, postForm, postJSON, remove, type Paging } from '@/services/endpoints'
import type { ImageRecord } from '@/services/envelope'
import type { OrderAnswer } from '@/services/models/my/order/placedOrder'

/**
 * Storing and praising are taken back with `remove` on the path that `postForm` set them on, but
 * doctors and lecturers are unfollowed by a `postForm` to a path of their own, `un-sub`, so the
 * reverse of an action can't be derived from its path. Some paths also serve both reading and
 * writing: `dynamic` lists posts with `get` and publishes one with `postJSON`. The requests that
 * carry `images` use `postJSON`. `getVideoList` accepts several tag fields, of which a channel
 * sends one: for tag 5 of the rescue channel, `type` is "self_rescue" and `self_rescue_id` is 5.
 */
export const homeClient = {
  // Home, module pages, area homes and banners.
  getAdSource: get('index-alert-adv'),
  getHomeData: get('app/home'),
  getHomeHealthyCircleList: get<Paging>('app/home/index-dynamic'),
  getAppModuleDetail: get<'id'>('app/app-module/detail'),
  getAppModuleData: get<'id'>('app/app-module/data'),
  getAppModuleHealthyCircleList: get<'id'>('app/app-module/dynamic'),
  getHealthyCourseHomeData: get('app/home/course'),
  getLiveCourseHomeData: get('app/home/live'),
  getHealthyCircleHomeData: get('app/dynamic'),
  getBannerList: get<'code'>('banner'),

  // Activities.
  getActivityData: get<Paging>('activity'),
  getActivityDetail: get<'id'>('activity/detail'),
  submitEnrollActivityData: postJSON<
    'activity_id' | 'name' | 'gender' | 'phone' | 'images' | 'custom_fields',
    { apply_code?: string }
  >('activity/apply'),

  // Videos and gold-bean gifts.
  getVideoList: get<
    | 'type'
    | 'division_tag_id'
    | 'emergency_tag_id'
    | 'self_rescue_tag_id'
    | 'emergency_id'
    | 'self_rescue_id'
    | Paging
  >('video'),
  getVideoDetail: get<'id'>('video/detail'),
  storeVideoInfo: postForm<'id'>('video/store'),
  cancelStoreVideoInfo: remove<'id'>('video/store'),
  praiseVideoInfo: postForm<'id'>('video/praise'),
  cancelPraiseVideoInfo: remove<'id'>('video/praise'),
  getVideoCommonList: get<'video_id' | Paging>('video/comment'),
  commentVideoInfo: postForm<'video_id' | 'content' | 'comment_id'>('video/comment'),
  getCommentDetailInfo: get<'id'>('video/comment/detail'),
  praiseVideoComment: postForm<'id'>('video/comment/praise'),
  cancelPraiseVideoComment: remove<'id'>('video/comment/praise'),
  getPresentQuotaList: get('present-bean/config'),
  presentGoldBean: postForm<'confirm' | 'data_id' | 'config_id' | 'num', OrderAnswer>('present-bean/order'),

  // Courses.
  getCourseList: get<'division_tag_id' | 'doctor_id' | Paging>('course'),
  getHotRankDataList: get<'id' | Paging>('ranking-list/data'),
  getSubjectDataList: get<'id' | Paging>('subject/data'),
  getCourseDetail: get<'id'>('course/detail'),
  getRelatedCommendCourseList: get<'id'>('course/rel-recommend'),
  getCourseSectionList: get<'course_id'>('course/section'),
  getCourseSectionDetail: get<'id'>('course/section/detail'),
  storeCourseInfo: postForm<'id'>('course/store'),
  cancelStoreCourseInfo: remove<'id'>('course/store'),
  getCourseSectionCommentList: get<'course_section_id' | 'list_type'>('course/section/comment'),
  commentCourseSectionInfo: postForm<'course_section_id' | 'content' | 'comment_id'>(
    'course/section/comment',
  ),
  getCourseSectionCommentDetailInfo: get<'id'>('course/section/comment/detail'),

  // Live courses.
  getLivingList: get<'live_status' | 'division_tag_id' | Paging>('live'),
  getLivingDetail: get<'id'>('live/detail'),
  getRelCommendLivingList: get<'id'>('live/rel-recommend'),
  storeLiveCourse: postForm<'id'>('live/store'),
  cancelStoreLiveCourse: remove<'id'>('live/store'),
  attentionLiveCourse: postForm<'id'>('live/attention'),
  cancelAttentionLiveCourse: remove<'id'>('live/attention'),
  confimLiveCourseOrder: postForm<'live_id' | 'confirm' | 'num' | 'present' | 'coupon_id'>('live/order'),

  // News.
  getInformationList: get<'recommended' | 'division_tag_id' | Paging>('information'),
  getInformationDetail: get<'id'>('information/detail'),
  storeInformation: postForm<'id'>('information/store'),
  cancelStoreInformation: remove<'id'>('information/store'),
  praiseInformation: postForm<'id'>('information/praise'),
  cancelPraiseInformation: remove<'id'>('information/praise'),
  getInformationCommentList: get<'information_id' | Paging>('information/comment'),
  commentInformationInfo: postForm<'information_id' | 'content' | 'comment_id'>('information/comment'),
  getNewsCommentDetailInfo: get<'id'>('information/comment/detail'),

  // Doctors and lecturers.
  getDoctorInfo: get<'id'>('doctor/detail'),
  attentionDoctor: postForm<'doctor_id'>('doctor/sub'),
  cancelAttentionDoctor: postForm<'doctor_id'>('doctor/un-sub'),
  getDoctorFansList: get<'id' | Paging>('doctor/fans'),
  getLecturerInfo: get<'id'>('lecturer/detail'),
  attentionLecturer: postForm<'lecturer_id'>('lecturer/sub'),
  cancelAttentionLecturer: postForm<'lecturer_id'>('lecturer/un-sub'),

  // Health tests.
  getHealthyTestList: get<'topic_tag_id' | Paging>('test-activity'),
  getHealthyTestResultInfo: get<'id'>('test-activity/answer-record/detail'),

  // Health circle, comments, reports and users.
  getHealthyCircleList: get<'recommend' | 'topic_tag_id' | 'user_id' | Paging>('dynamic'),
  getHealthyCircleDetail: get<'id'>('dynamic/detail'),
  releaseDynamic: postJSON<'type' | 'content' | 'topic_tag_id' | 'images' | 'media_path'>('dynamic'),
  praiseHealthyCircleInfo: postForm<'id'>('dynamic/praise'),
  cancelPraiseHealthyCircleInfo: remove<'id'>('dynamic/praise'),
  collectHealthyCircle: postForm<'id'>('dynamic/store'),
  cancelCollectHealthyCircle: remove<'id'>('dynamic/store'),
  getHealthyCircleCommentList: get<'dynamic_id' | 'list_type' | Paging>('dynamic/comment'),
  commentHealthyCircleInfo: postForm<'dynamic_id' | 'content' | 'comment_id'>('dynamic/comment'),
  getHealthyCircleCommentDetail: get<'id'>('dynamic/comment/detail'),
  praiseHealthyCircleComment: postForm<'id'>('dynamic/comment/praise'),
  cancelpPraiseHealthyCircleComment: remove<'id'>('dynamic/comment/praise'),
  getSubCommentList: get<'pid' | 'list_type' | Paging>('comment'),
  reportSource: postJSON<
    'source_type' | 'source_id' | 'content' | 'report_type_id' | 'type' | 'images' | 'media_path'
  >('report'),
  getUserInfoDetail: get<'id'>('user/detail'),
  getUserSubList: get<'user_id' | Paging>('user/sub-users'),
  getUserFansList: get<'user_id' | Paging>('user/fans-users'),

  // Tags.
  getDivisionTagList: get<'list_type' | 'level'>('division-tag'),
  getSelfRescueTagList: get<'list_type' | 'level'>('self-rescue-tag'),
  getEmergencyTagList: get<'list_type' | 'level'>('emergency-tag'),
  getTopicTagList: get<'list_type' | 'pid' | 'level' | 'hot' | Paging>('topic-tag'),

  // Search.
  getHotSearchList: get<'type'>('search/hot-keywords'),
  getSearchResultList: get<'keywords' | 'type' | 'sort_way' | 'sort_by' | Paging>('search'),
  getDiscoverSearchList: get<'keywords'>('search/discover'),
  getCMSSearchList: get<'keywords'>('search/cms'),

  // Sharing.
  getShareData: get<
    'data_type' | 'data_id',
    { url?: string; image?: ImageRecord; title?: string; summary?: string }
  >('public/share'),
}
