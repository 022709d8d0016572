/*
 * Maps the answer's list of followed topics, found under `specialAttentionTopicTags`, to views,
 * each row going through `attentionModel`.
 */
import { id, listOf, Mappable, number, or, text, type Id } from '@/packages/mappable'

/** A single topic that the user follows. */
export const attentionModel = new Mappable({
  id,
  name: text,
  order: number,
  pid: number,
  status: number,
  createdTime: or<Id>(0),
  updatedTime: or<Id>(0),
  level: number,
  isAttention: number,
})

export const attentionList = new Mappable({ specialAttentionTopicTags: listOf(attentionModel) })
