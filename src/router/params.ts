/*
 * Types what a page may be given, so that wrong parameters fail at build time; nothing here exists
 * at run time. `tables.ts` joins `CommonParams` with the entry of `RouteParams` for each key of
 * its tables, and callers are held to the result. From the same map `RecordsOf` derives which
 * parameters hold objects, and `recordsAreClosed` compares these with `closedToLinks`. A link is
 * text that the compiler doesn't see, so renaming a key or a parameter also changes what a link
 * has to say.
 */
import type { TransactionType } from '@/globalData/ransactionRecordsType'
import type { Id } from '@/packages/mappable'
import type { CallbackHandle } from '@/packages/remote-callback'
import type { Animation, Rect } from '@/packages/shell'
import type {
  ChoiceOption,
  ConditionType,
  DateOptions,
  DocumentCode,
  PreviewItem,
} from '@/scripts/popup/openers'
import type { PayChannel, PayContentType } from '@/scripts/payment/orderKinds'
import type { PayOutcome } from '@/scripts/payment/payFunc'
import type { PosterData } from '@/scripts/share/share'
import type { HeaderContent } from '@/scripts/window/windowParams'
import type { AdSource } from '@/services/models/common/adSourceModel'
import type { CouponRecord } from '@/services/models/my/coupon/coupon'
import type { PlacedOrder } from '@/services/models/my/order/placedOrder'

/** What every page can be given: its title bar, how it comes in, and who waits for its answer. */
export interface CommonParams {
  /**
   * Replaces the header of the route's table as a whole, since `processPageParam` merges only the
   * top level: a title given without tabs leaves the window without the table's tabs.
   */
  headerContent?: HeaderContent
  /**
   * Moves the window only under `normal_header_win`; otherwise `windowRequest` and `popupRequest`
   * take the animation from the table.
   */
  animation?: Animation
  rect?: Rect
  /**
   * `openWindow` leaves it out when it compares contents, as the name ends in `callback`: taps
   * with the handles `_cb$1` and `_cb$2` count as the same request.
   */
  callback?: CallbackHandle
}

/**
 * What the page of each route key takes beside that. `route` checks it, and the page reads it by
 * `routeParams<key>()`. A key that is not here takes nothing. Links can set texts only: name the records among a
 * key's parameters in `closedToLinks` of its route, and the words and pictures that its page shows.
 */
export interface RouteParams {
  ad_pop: Partial<AdSource>
  bind_email: { oldVerifyCode?: string }
  bind_new_phone_number: { oldVerifyCode?: string }
  bind_phone: { unionid?: string; type?: string }
  change_email: { oldEmail: string }
  change_password: { phone: string }
  change_phone_number: { phone: string }
  check_more_comment: { commentId: Id; commentTypeId?: Id; type?: string }
  choose_present_quota_pop: { videoId: Id }
  choose_tags: { chosen?: readonly Id[] }
  choose_gender_pop: { selectData: ChoiceOption[] }
  classify_select: {
    tagType: 'division' | 'selfRescue' | 'emergency'
    resourceType:
      'encyclopedia' | 'information' | 'emergency' | 'selfRescue' | 'healthyCourse' | 'livingCourse'
  }
  /**
   * One letter apart from `classify_select`, yet a key of its own with other parameters. Unless a
   * table names the window or frame, its name is built from the key, so the spelling matters at
   * run time.
   */
  classily_select: { tagType: 'topic'; topicTagId?: Id }
  classly_selected_pop: CourseFilter
  comment_list: { commentType?: 'other' | 'my' }
  condition_select_list: { conditionType: ConditionType }
  consultation_video_deatil: { imformationId: Id; newsType?: string; showPageAudio?: boolean }
  content_input_pop: { draft?: string }
  course_classly_selected_pop: CourseFilter
  coupon_course: { couponId: Id; resourseType?: 'course' | 'live' }
  /**
   * `sweepCallback` ends in `callback` too, so a fresh handle doesn't make a second tap look like
   * a new request. The flag is the word 'yes' and not a boolean, which a link could not write.
   */
  coupon_redemption_code: { redemptionCode?: string; isCouponPage?: 'yes'; sweepCallback?: CallbackHandle }
  course_detail_pop: { content: string }
  course_list: { hotRankId: Id; type: string; name?: string; subName?: string; bannerUrl?: string }
  course_package: { coursePackageId: Id; courseType: string }
  course_topic_list: { subjectId: Id; type: string; subjectName?: string }
  disease_detail: { id: Id; type: 'sickness' | 'symptom' }
  doctor_message_detail: { doctorId: Id }
  document_protocol: { title: string; code: DocumentCode }
  enroll_activity: { activityId: Id; pageType?: 'home' | 'mine' }
  enroll_activity_info: { activityId: Id }
  enroll_success: { applyCode: string }
  healthy_circle_detail: { healthyCircleId: Id; type?: string }
  drug_detail: { id: Id }
  finish_cancel_account: { applyStatus: 'success' | 'fail'; fialMessage: string }
  healthy_test_list: { subjectId: Id; subjectName?: string }
  header_frame_fixed: { source_type?: string; source_id?: Id }
  image_clip: { imagePath: string }
  lecture_info_detail: { lecturerId: Id }
  like_me: { title: '点赞' | '拥抱' | '收藏' }
  live_course_detail: { liveId: Id }
  minutia_detail: { courseSectionId: Id }
  message_detail: { messageId?: Id; feedbackId?: Id }
  model_loading: { title?: string; text?: string; modal?: boolean; showStatus?: number | string }
  my_attented_list: { type?: string; title?: string }
  my_attention_list: { userId: Id; title: string }
  my_attention_topic: { title?: string; type: 'hot' | 'attention' }
  my_child_collect: { title: string }
  my_coupons: { tagClasslyType?: 'toUse' | 'used' | 'failure' }
  my_course: { courseType?: 'course' | 'living'; quicklySearchIndex?: number }
  my_fans_list: { userType: 'my' | 'user' | 'doctor'; userId?: Id; doctorId?: Id; title?: string }
  my_follow_list: { type: string }
  my_order: { orderType?: 'general' | 'present' }
  /**
   * A caller needs no more of the order than its `id`, but the object around it still makes
   * `orderData` a record that links must not set.
   */
  my_order_detail: { courseType: string; orderData: { id: Id } }
  order_coupons: { couponsList: CouponRecord[] }
  order_information_pop: { type: PayContentType; configId: Id }
  normal_message: { type: 'system' | 'course' | 'account' }
  parenting_book: { appModuleId?: Id; appModuleTitle?: string }
  /**
   * Opens for the app only: router.test.ts holds that no link gets to this page.
   */
  payment_result: {
    payType: PayChannel
    payContentType: PayContentType
    orderCode: string
    orderInfo: PlacedOrder
    /**
     * Follows the `type` of `PayOutcome`, so an outcome added there is accepted here without an
     * edit.
     */
    payStatusType: PayOutcome['type']
    resultCallback: CallbackHandle
  }
  phone_relation_pop: { type?: string; remindMsg?: string; remindTitle?: string; tellphone?: string }
  present_order_detail: { courseType: string; orderId: Id }
  preview_pop: { resourseObj: { firstIndex?: number; list?: PreviewItem[] } }
  publish_healthy_circle_message: { publishType: string }
  purchase_type_pop: { pageType: string; fittleTypeList: TransactionType[] }
  redemption_code: { redemptionCode?: string; isVipPage?: 'yes' }
  related_diseases: { title: string }
  related_live: { keywords: string }
  related_videos: { keywords: string }
  relaetd_courses: { keywords: string }
  report_frm: { source_type?: string; source_id?: Id }
  robot_floating_window: { searchType?: string }
  search_disease_result: { keyWords: string; searchWord: string }
  search_result: { searchWord: string; quicklySearchIndex?: number }
  search_resourse_list: {
    threeTagId: Id
    /**
     * The value is `self_rescue` here but `selfRescue` in `classify_select`, so it can't be handed
     * from one key to the other unchanged.
     */
    resourseType:
      'encyclopedia' | 'information' | 'emergency' | 'self_rescue' | 'healthyCourse' | 'livingCourse'
  }
  /**
   * The date options stand beside `selectorType`, not nested in an object, so a record among them
   * would count in `RecordsOf` as well.
   */
  selector_pop: {
    selectorType: string
    customInfo?: { list?: { content: string }[]; defaultIndex?: number }
  } & DateOptions
  selfSave_emergency_home: { videoType: string }
  share_pop: { showShareType?: string; sourceData?: PosterData }
  share_poster: { sourceData?: PosterData }
  tag_classly_expand: { secondTopicList: ExpandedTag[] }
  test_by_myself: { id: Id; comeFromHome?: 'yes' }
  test_result: { id: Id; comeFromHome?: 'yes' }
  topic_content_detail: { topicId: Id }
  user_info: { userId: Id }
  verify_phone_center: { phone: string; email: string; verifyType: string }
  video_course_detail: { courseId: Id }
  video_detail: { videoId: Id; needOpenSharePop?: 'need'; needOpenGiftPop?: 'need' }
  voice_search: { searchType?: string }
}

/**
 * Only the title is sure to be there; code that uses `id` or `type` has to allow for their
 * absence.
 */
interface ExpandedTag {
  title: string
  id?: Id
  type?: Id
}

/**
 * Shared by `classly_selected_pop` and `course_classly_selected_pop`: a field added here as
 * required must be given by the callers of both.
 */
interface CourseFilter {
  classlyType: string
  headerType: string
  windowName?: string
}

/**
 * Maps each parameter to its own name or to `never`, then reads all the values as one union, from
 * which `never` drops out. For `my_order_detail` that leaves `orderData`, as `courseType` is a
 * text.
 */
type RecordNames<Params> = {
  /**
   * `-?` and `NonNullable` keep optional records in and `undefined` out of the union. Arrays are
   * objects too, so `couponsList` counts. A type that allows both a text and a record would not,
   * since the whole of it must extend `object`.
   */
  [Name in keyof Params]-?: NonNullable<Params[Name]> extends object ? Name : never
}[keyof Params]
/** The names of all parameters, and of a key's parameters that are records, which a link could only make texts. */
export type ParamName = { [Key in keyof RouteParams]: keyof RouteParams[Key] }[keyof RouteParams]
/**
 * Gives `never` for a key without an entry, so that routes which take nothing pass the check in
 * `tables.ts`. The common parameters are not looked at here.
 */
export type RecordsOf<Key> = Key extends keyof RouteParams ? RecordNames<RouteParams[Key]> : never
