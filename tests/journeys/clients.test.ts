/*
 * Calls each method of each API client inside the driven page and compares what the service
 * received with the table below. The names come from the client files, the calls run in the page,
 * and the requests are read back from the service's record under the device name. Methods and
 * requests are paired by position alone, so the calls must run one after another and send one
 * request each. A second step asks the service directly whether it has each path, which also
 * covers methods that the table does not list.
 */
import { basename } from 'node:path'
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import type { SeenRequest } from '../../service/index.ts'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'
import { requestsOf } from '../support/service_control.ts'

declare global {
  // Put there by the page that the journeys drive.
  var clients: Record<string, Record<string, (params: object) => Promise<unknown>>>
}

/**
 * Method, how its fields travel, and the path below the service's root, as they must stay for what is in use. A method
 * that isn't here has only to reach what the service has.
 */
const expected: Record<string, string> = {
  loginClient: `
    userLogin form auth/token
    socialLogin json auth/socialite-login
    bindSocialByPhone json auth/socialite-bind
    getOneKeyLoginExtraParam form auth/quick-login
    getUserInfo get auth/user
    readUser get auth/user
    userLogout delete auth/token
    sendVerificatyCodeByType form auth/send-verify-code
    userRegister form auth/register
  `,
  publicClient: `
    getStartupInfo get app/start-up
    getUnreadMessageData get auth/user/message/unread
    uploadImage file upload/image
    getCustomFiledList get custom-field
    getUploadSaveInfo get upload/param
    statisticsBuriedPoint get log
    recordResourceFootprint form auth/user/course/study-record
  `,
  homeClient: `
    getAdSource get index-alert-adv
    getHomeData get app/home
    getHomeHealthyCircleList get app/home/index-dynamic
    getAppModuleDetail get app/app-module/detail
    getAppModuleData get app/app-module/data
    getAppModuleHealthyCircleList get app/app-module/dynamic
    getHealthyCourseHomeData get app/home/course
    getLiveCourseHomeData get app/home/live
    getHealthyCircleHomeData get app/dynamic
    getBannerList get banner
    getActivityData get activity
    getActivityDetail get activity/detail
    submitEnrollActivityData json activity/apply
    getVideoList get video
    getVideoDetail get video/detail
    storeVideoInfo form video/store
    cancelStoreVideoInfo delete video/store
    praiseVideoInfo form video/praise
    cancelPraiseVideoInfo delete video/praise
    getVideoCommonList get video/comment
    commentVideoInfo form video/comment
    getCommentDetailInfo get video/comment/detail
    praiseVideoComment form video/comment/praise
    cancelPraiseVideoComment delete video/comment/praise
    getPresentQuotaList get present-bean/config
    presentGoldBean form present-bean/order
    getCourseList get course
    getHotRankDataList get ranking-list/data
    getSubjectDataList get subject/data
    getCourseDetail get course/detail
    getRelatedCommendCourseList get course/rel-recommend
    getCourseSectionList get course/section
    getCourseSectionDetail get course/section/detail
    storeCourseInfo form course/store
    cancelStoreCourseInfo delete course/store
    getCourseSectionCommentList get course/section/comment
    commentCourseSectionInfo form course/section/comment
    getCourseSectionCommentDetailInfo get course/section/comment/detail
    getLivingList get live
    getLivingDetail get live/detail
    getRelCommendLivingList get live/rel-recommend
    storeLiveCourse form live/store
    cancelStoreLiveCourse delete live/store
    attentionLiveCourse form live/attention
    cancelAttentionLiveCourse delete live/attention
    confimLiveCourseOrder form live/order
    getInformationList get information
    getInformationDetail get information/detail
    storeInformation form information/store
    cancelStoreInformation delete information/store
    praiseInformation form information/praise
    cancelPraiseInformation delete information/praise
    getInformationCommentList get information/comment
    commentInformationInfo form information/comment
    getNewsCommentDetailInfo get information/comment/detail
    getDoctorInfo get doctor/detail
    attentionDoctor form doctor/sub
    cancelAttentionDoctor form doctor/un-sub
    getDoctorFansList get doctor/fans
    getLecturerInfo get lecturer/detail
    attentionLecturer form lecturer/sub
    cancelAttentionLecturer form lecturer/un-sub
    getHealthyTestList get test-activity
    getHealthyTestResultInfo get test-activity/answer-record/detail
    getHealthyCircleList get dynamic
    getHealthyCircleDetail get dynamic/detail
    releaseDynamic json dynamic
    praiseHealthyCircleInfo form dynamic/praise
    cancelPraiseHealthyCircleInfo delete dynamic/praise
    collectHealthyCircle form dynamic/store
    cancelCollectHealthyCircle delete dynamic/store
    getHealthyCircleCommentList get dynamic/comment
    commentHealthyCircleInfo form dynamic/comment
    getHealthyCircleCommentDetail get dynamic/comment/detail
    praiseHealthyCircleComment form dynamic/comment/praise
    cancelpPraiseHealthyCircleComment delete dynamic/comment/praise
    getSubCommentList get comment
    reportSource json report
    getUserInfoDetail get user/detail
    getUserSubList get user/sub-users
    getUserFansList get user/fans-users
    getDivisionTagList get division-tag
    getSelfRescueTagList get self-rescue-tag
    getEmergencyTagList get emergency-tag
    getTopicTagList get topic-tag
    getHotSearchList get search/hot-keywords
    getSearchResultList get search
    getDiscoverSearchList get search/discover
    getCMSSearchList get search/cms
    getShareData get public/share
  `,
  myClient: `
    uploadAvatar file upload/avatar
    updatePersonalInfo form auth/user/update
    getVerifyCode form auth/user/send-verify-code
    bindMyAccount form auth/user/bind-account
    bindSocialAccount form auth/user/socialite-bind
    cancelBindSocial form auth/user/socialite-unbind
    changePassword form auth/user/change-password
    cancellationAccount delete auth/user
    getFindPasswordVerifyCode form auth/send-verify-code
    resetPassword form auth/find-pwd
    checkAppVersion get version/check
    getAboutUs get about-us
    getDocumentDetail get document/detail
    getMyHealthyCircleList get auth/user/dynamic
    deleteMyHealthyCircle delete auth/user/dynamic
    getUserRelatedList get auth/user/fans-users
    subcribeUser form user/sub
    unsubcribeUser form user/un-sub
    subcribeTeacherOrDoctor form doctor/sub
    unsubcribeTeacherOrDoctor form doctor/un-sub
    getMyAttentionDetailList get auth/user/top-attention-topic-tag
    attentionTopic json topic-tag/attention
    deleteAttentionTopic delete topic-tag/attention
    getMyCollectList get auth/user/store
    cancelCollect delete auth/user/store
    getAllQuickSearchFollowList get attention/category/list
    getQuickSearchFollowList get attention/category
    deleteQuickSearchFollow delete attention/category
    getMyHealthyCourseList get auth/user/course
    getMyLivingCourseList get auth/user/live
    getMyTestActivityRecords get auth/user/test-activity
    getMyActivityRegisterList get auth/user/activity
    getUnreadMessageData get auth/user/message/unread
    getMessageList get auth/user/message
    getMessageDetail get auth/user/message/detail
    letMessageRead form auth/user/message/read
    readMessageList form auth/user/message/read2
    getFeedbackDetail get feedback/detail
    submitFeedbackInfo json feedback
    getMySendCommentList get auth/user/comment
    getOtherReplyCommentList get auth/user/reply-me-comment
    getMyPraiseList get auth/user/praise-me
    getStoreMyDynamicList get auth/user/store-me
    getVipPriceList get vip/vip-config
    getVipCourseList get course/vip-course-discount-config
    cancelUserVipRenew form auth/user/vip/cancle-auto-renew
    exchangeVip form redeem
    getCoupnosList get auth/user/coupon
    getCoupnosZoneList get coupon-group
    getCouponHealthyCourseList get coupon-group/limit-course
    getCouponLiveCourseList get coupon-group/limit-live
    getCoupon form coupon-group/receive-coupon
    exchangeCoupon form coupon/exchange
    getMyOrderList get auth/user/order
    getMyOrderDetail get auth/user/order/detail
    getTransactionRecord get auth/user/order
    getGoldenBeanConfigurationList get wallet/config
    goldenBeanPay form wallet/pay
    getPayOrderInfo form pay
  `,
  drugClient: `
    getSicknessTypeList get sickness/category
    getSicknessList get sickness/category/sickness
    getAllDrugInquireList get drug/category/all/rels
    getDrugInquireList get drug/category/rels
    getCommonCategoryList get common/category
    getCommonDetailList get base/detail
    getRelatedSicknessList get sickness
    getRelatedList get common/recommend/input
    getAllRelatedCourseLiveVideoList get common/recommend/recommend
    getRecommendList get common/recommend/by/user
    attentionCommonCategoryInfo form attention/category
    cancelAttentionCommonCategoryInfo delete attention/category
    getUserAttentionSickOrSymptomTagList get attention/category/list/all
    praiseCategoryInfo form praise/category
    cancelPraiseCategoryInfo delete praise/category
    storeCategoryInfo form store/category
    cancelStoreCategoryInfo delete store/category
    getCollectDiseaseList get store/category/list
    getCollectDiseaseListByType get store/category
  `,
  symptomClient: `
    getSymptomTypeList get symptom/category
    getSymptomList get symptom/category/rels
  `,
  attentionClient: `
    getAttentionList get app/attention
    getMySpecialAttentionTopicList get auth/user/special-attention-topic-tag
  `,
  healthCircleClient: `
    getTestQuestionDetail get test-activity/detail
    getTestQuestionList get test-activity/question
    submitTestAnswer form test-activity/answer-record
    getTopicContentInfo get topic-tag/page-detail
    attentionThisTopic form topic-tag/attention
    cancelAttentionThisTopic delete topic-tag/attention
  `,
  paymentClient: `
    confirmVideoCourseOrder form course/order
    confimLiveCourseOrder form live/order
    confimVipOrder form vip/order
    confimGoldenBeanOrder form wallet/order
    getPayParametersByPayType form pay
    checkPaymentResultStatus get pay/result
    applePayUpReceipt form pay/notify/iap
    alipayAutoRenew form vip/circle_agreement/param
  `,
}

/** How the service received the fields: a file alone, a form or JSON body with the id, or all in the query. */
function kindOf({ method, headers, query, body }: SeenRequest): string {
  // A header without any of the three words gives an empty array, so `type` stays undefined and
  // the last line decides. For `application/x-www-form-urlencoded` the match is `form-urlencoded`.
  const [, type] = /(json|form-urlencoded|multipart)/.exec(headers['content-type'] ?? '') ?? []
  if (type === 'multipart')
    return Object.keys(body).join() === 'file' && !('file' in query) ? 'file' : 'file and form'
  // The id is the 7 that the test passes in. A form delivers it as text and JSON as a number,
  // hence `Number`; a missing id becomes NaN and ends as `nothing`, as does an id that is in the
  // query as well. The replacement turns `form-urlencoded` into `form` and leaves `json` alone, to
  // fit the words of the table.
  if (type) return Number(body.id) === 7 && !('id' in query) ? type.replace('-urlencoded', '') : 'nothing'
  // Without a body type the method itself is the kind, such as `get` or `delete`; the query is not
  // examined here.
  return method.toLowerCase()
}

/**
 * The phone is opened under this name and `requestsOf` is asked for the same one, so both must use
 * this constant.
 */
const device = 'clients'
let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
  // One phone serves all the tests of this file, so the record of its requests grows from test to
  // test. No login is asked for, which is why refusals have to be expected from the calls.
  phone = await PhoneDriver.open(browser, address, {
    settings: { page: 'fixtures/driven_page', device },
  })
})
// If the launch itself failed there is no browser, and the question mark keeps that first error
// from being followed by a second.
afterAll(() => browser?.close())

const received = () => requestsOf(device)

/** Whether the service has anything at this path; what it answers to an empty request does not matter. */
async function isKnown({ method, path }: SeenRequest): Promise<boolean> {
  // Sends the recorded method without any fields, because a path may be there for one method and
  // not for another.
  const answer = await fetch(`${address}api/common/v1/${path}`, { method })
  // Only the service's words for an interface it does not have count as unknown. The status is not
  // looked at, so a refusal for a missing login or field still shows that the path is there.
  return !(await answer.text()).includes('服务没有这个接口')
}

/**
 * Only the keys of the glob are used, so the clients are not imported here.
 * `/src/services/api/homeClient.ts` gives `homeClient`, which must also be the key in
 * `globalThis.clients`. A new file in that folder gets its test without a change here.
 */
const names = Object.keys(import.meta.glob('/src/services/api/*.ts')).map((file) => basename(file, '.ts'))

test.each(names)('every method of %s reaches its path in its form', async (client) => {
  const page = await phone.page('page')
  // The count marks where this client's requests begin. With 40 recorded before and 9 methods
  // called, the slice below holds requests 41 to 49.
  const before = (await received()).length
  const methods = await page.evaluate(async (name) => {
    // A client that the page does not offer gives an empty table, which fails below at the check
    // for methods instead of throwing inside the page.
    const table = globalThis.clients[name] ?? {}
    const file = '/service/pictures/icon/disease/1.svg'
    // What the service answers does not matter here; much of it needs a login.
    for (const call of Object.values(table)) {
      // Each call is awaited before the next, so the requests arrive in the order of the methods;
      // started together, they could change places and be paired with the wrong names. A rejected
      // call is swallowed so that the loop goes on. All methods get the same fields, and `kindOf`
      // relies on the id being 7 and on the name `file`. The words `doctor` and `fans-users` also
      // occur in expected paths.
      await call({ id: 7, type: 'doctor', relatedType: 'fans-users', file }).catch(() => undefined)
    }
    // Keys and values of one object come in the same order, so the names match the calls made
    // above.
    return Object.keys(table)
  }, client)
  // Must be taken before `isKnown` runs, as its requests are not part of what the client sent.
  const requests = (await received()).slice(before)
  expect(methods).not.toEqual([])
  // Pairing by index holds only with one request for each method. A method that failed before it
  // sent anything was silenced in the page, and shows here as a missing request.
  expect(requests).toHaveLength(methods.length)
  // Builds lines in the form of the table, for example `userLogin form auth/token`.
  const reached = requests.map((request, index) => `${methods[index]} ${kindOf(request)} ${request.path}`)
  // Splitting at the line break with its indentation leaves bare lines, which are then compared as
  // whole strings, so the single spaces between the three parts matter. A client without an entry
  // has an empty list and passes the comparison below; for it, only the check against the service
  // counts.
  const listed = expected[client]?.trim().split(/\n\s*/) ?? []
  // Compares the first word, the method's name. `getUnreadMessageData` stands under two clients
  // without harm, because the list is that of one client.
  const isListed = (line: string) => listed.some((other) => other.split(' ')[0] === line.split(' ')[0])
  // Sorting both sides makes the order of the methods irrelevant. A listed method that is gone,
  // renamed, or sent in another form or to another path makes the two lists differ, while an
  // unlisted one is filtered out first.
  expect(reached.filter(isListed).toSorted()).toEqual(listed.toSorted())

  // The questions go out together, but `Promise.all` returns the answers in the order of the
  // requests, so `known[index]` belongs to `reached[index]`.
  const known = await Promise.all(requests.map(isKnown))
  // The kind stands between two spaces in the line, so the pattern finds it there and not within a
  // name or path. Both kinds mean that the fields did not travel in one of the expected ways,
  // whether or not the method is listed.
  const isLost = (line: string, index: number) => !known[index] || / (nothing|file and form) /.test(line)
  // Comparing the lines with an empty list, and not merely counting them, makes a failure name the
  // methods concerned.
  expect(reached.filter(isLost)).toEqual([])
})
