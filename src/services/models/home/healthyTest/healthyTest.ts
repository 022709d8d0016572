import placeholder from '@/assets/common/placeholder_icon.png'
import { id, Mappable, number, or, text, type Id, type ViewOf } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'

export const healthyTest = new Mappable({
  id,
  title: text,
  mode: text,
  type: or<unknown>(null),
  questionNum: number,
  status: number,
  /** 1, as a number or as text, when the user has taken the test. */
  isTest: or<number | string>(0),
  logo: text,
  logoUrl: imageOf('o', placeholder),
  summary: text,
  order: number,
  topicTagId: or<Id>(0),
  joinNum: number,
  virtualJoinNum: number,
  recommend: number,
  recommendIndex: number,
})
export type HealthyTest = ViewOf<typeof healthyTest>
