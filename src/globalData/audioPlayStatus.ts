import { defineRecord } from '@/packages/global-data'

export interface AudioProgress {
  /** 0 to 100, and the same as a share of 1. */
  progressPercent: number
  progressPoint: number
  /** Seconds. */
  duration: number
  currentTime: number
  /** Playback is stalled. */
  bufferStatus: boolean
}

/** Written by the background audio player alone. */
export const AudioPlayStatus = defineRecord<{ duration: number; playStatus: AudioProgress | null }>(
  'AudioPlayStatus',
  { duration: 0, playStatus: null },
)
