import { defineRecord } from '@/packages/global-data'

interface FrameGroupState {
  /** Position of the frame shown. */
  index: number
  frameGroupName: string
}

/** One entry per window, under the window's name. */
export const GroupInfo = defineRecord<{
  [entry: `framegroupChange_${string}`]: FrameGroupState | undefined
}>('GroupInfo', {})
