import { defineRecord } from '@/packages/global-data'

interface ChosenTags {
  /** The tag chosen in an expanded tag panel, and its position. */
  type: number | string
  selectedIndex: number | ''
  /** One entry per window: the centre button chosen in its header, and the tab chosen under it. */
  [entry: `classType_${string}`]: { index: number; classType: string } | undefined
}

export const TagClasslyInfo = defineRecord<ChosenTags>('TagClasslyInfo', { type: '', selectedIndex: '' })
