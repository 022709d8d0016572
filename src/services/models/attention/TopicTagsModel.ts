import { from, listOf, Mappable, number, text, type ViewOf } from '@/packages/mappable'
import { flag, imageOf } from '@/services/models/fields'

/** A topic tag in a picker: whether it is selected, and the colours that it then has. */
export const TopicTags = new Mappable({
  id: number,
  name: text,
  logoUrl: imageOf('o'),
  isAttention: number,
  isSelect: from('is_attention', flag),
  bgClassName: from('bgClassName', text),
})
export type TopicTags = ViewOf<typeof TopicTags>

export const TopicTagsList = new Mappable({ list: listOf(TopicTags) })
