import { defineRecord } from '@/packages/global-data'

/** The centre button chosen in a window's header, and the tab chosen under it. */
export interface ChosenTab {
  index: number
  classType: string
}

interface ChosenTags {
  /** The tag chosen in an expanded tag panel, and its position. */
  type: number | string
  selectedIndex: number | ''
  /** One entry per window. */
  [entry: `classType_${string}`]: ChosenTab | undefined
}

export const TagClasslyInfo = defineRecord<ChosenTags>('TagClasslyInfo', { type: '', selectedIndex: '' })
