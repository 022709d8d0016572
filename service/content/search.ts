import { entryNames } from './knowledge/catalog.ts'
import type { Subject } from './subject.ts'

/** What the service offers to whoever has not typed anything yet. */
export const hotWords = ['健康', '儿童发热', '睡眠', '高血压', '运动', '过敏', '饮食', '急救']
export const hotKnowledge = ['高血压', '头痛', '感冒', '咳嗽', '过敏', '布洛芬', '糖尿病', '失眠']

/** What texts and people call each thing. */
export const names: readonly string[][] = [
  ...entryNames,
  ['糖尿病', '血糖高'],
  ['脑梗死', '脑梗', '中风', '卒中'],
  ['心肌梗死', '心梗', '心肌缺血'],
  ['胃炎', '胃痛', '胃不舒服'],
  ['退热药', '退烧', '解热镇痛', '退热止痛'],
  ['心肺复苏', 'CPR', '胸外按压'],
  ['食欲不振', '食欲差', '不吃饭', '不爱吃'],
  ['颈椎病', '脖子痛', '落枕'],
  ['睡眠呼吸暂停', '打呼噜', '打鼾'],
  ['牙周炎', '牙龈出血'],
  ['眼睛干', '干眼'],
  ['月经', '例假'],
  ['减重', '减肥'],
  ['动物咬伤', '狗咬', '猫咬', '猫抓'],
  ['超声', 'B 超', '彩超'],
  ['除颤器', 'AED'],
]

/** What tells what an article, a film, a course or a live is about. */
export const textOf = ({
  title,
  summary,
  subject: { name, division, why },
}: {
  title: string
  summary?: string
  subject: Subject
}): string => [title, summary, name, ...division, why].join()
