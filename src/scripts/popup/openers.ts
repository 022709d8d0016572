import { openForAnswer } from '@/packages/remote-callback'
import { route } from '@/packages/route-func'
import type { Condition } from '@/services/models/common/conditions'

export interface ChoiceOption {
  title: string
}

/** Lets the user pick one of a few options from a sheet. The option comes back as it was passed. */
export function chooseOption<Option extends ChoiceOption>(
  selectData: Option[],
  onChoice: (option: Option) => void,
): void {
  openForAnswer('/choose_gender_pop', { selectData }, onChoice)
}

/** Asks before something that cannot be taken back. Nothing is heard of a user who declines. */
export function confirmAction(remindMsg: string, onConfirm: () => void): void {
  openForAnswer('/phone_relation_pop', { type: 'one', remindMsg, remindTitle: '', tellphone: '' }, onConfirm)
}

/** Lets the user choose whether to take a new picture or pick one from the album. */
export const choosePictureSource = (onChoice: (source: 'camera' | 'album') => void): void =>
  chooseOption(
    [{ type: 'camera', title: '拍照' } as const, { type: 'album', title: '相册' } as const],
    ({ type }) => onChoice(type),
  )

/**
 * Lets the user write a comment, which comes as markup. It may begin with a draft: one that failed to be sent.
 */
export function askComment(onComment: (comment: string) => void, draft?: string): void {
  openForAnswer('/content_input_pop', { draft }, ({ sendInfo }: { sendInfo: string }) => onComment(sendInfo))
}

export interface PreviewItem {
  type: 'image' | 'video'
  url: string
}

/** Shows pictures, or one video, over the whole screen. */
export function openPreview(list: PreviewItem[], firstIndex = 0): void {
  route('/preview_pop', { resourseObj: { firstIndex, list } })
}

export type DocumentCode =
  | 'privacy_agreement'
  | 'user_agreement'
  | 'platform_explain'
  | 'close_account_notice'
  | 'vip_server_agreement'
  | 'vip_automatic_renewal_claus'
  | 'video_document'

/** What a document is called where a link opens it. */
export const documentTitles = new Map<string | undefined, string>([
  ['privacy_agreement', '隐私政策和用户协议'],
  ['user_agreement', '用户服务'],
  ['platform_explain', '平台说明'],
  ['close_account_notice', '用户注销须知'],
  ['vip_server_agreement', '会员服务协议'],
  ['vip_automatic_renewal_claus', '会员自动续费条款'],
  ['video_document', '岚维医生'],
] satisfies [DocumentCode, string][])

/** Opens one of the service's documents. The same document has different titles in different places. */
export function openDocument(title: string, code: DocumentCode): void {
  route('/document_protocol', { title, code })
}

export interface DateOptions {
  title?: string
  /** Columns to hide: without days, the first of the month comes back. */
  dateOption?: { year?: boolean; month?: boolean; day?: boolean }
  defaultDate?: { timestamp: number | string }
}

/** Lets the user pick a date up to today. It comes as local midnight, in seconds. */
export function chooseDate(onChoice: (value: string) => void, options: DateOptions = {}): void {
  openForAnswer('/selector_pop', { ...options, selectorType: 'date' }, (answer: { value: string } | null) => {
    if (answer) onChoice(answer.value)
  })
}

export type AreaLevels = Record<'province' | 'city' | 'county', string>

export interface AreaRecord {
  dataType: 'area'
  valueType: 'cityCode'
  /** The names, and all of them as one text. */
  city: AreaLevels
  showText: string
  /** The official codes. */
  value: AreaLevels
}

/** Lets the user pick a province, a city and a county. */
export function chooseArea(onChoice: (area: AreaRecord) => void): void {
  openForAnswer('/selector_pop', { selectorType: 'area' }, (answer: AreaRecord | null) => {
    if (answer) onChoice(answer)
  })
}

/** The lists of types that the service keeps, with the titles of the windows that show them. */
const conditionTitles = { topic: '话题类型', report: '举报类型', feedback: '反馈类型' }
export type ConditionType = keyof typeof conditionTitles

/** Lets the user pick the topic of a post, or the type of a report or a feedback. */
export function chooseCondition(conditionType: ConditionType, onChoice: (chosen: Condition) => void): void {
  const headerContent = { title: conditionTitles[conditionType] }
  openForAnswer('/condition_select_list', { headerContent, conditionType }, (answer: Condition | null) => {
    if (answer) onChoice(answer)
  })
}
