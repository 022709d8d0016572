import { defineRecord } from '@/packages/global-data'

export interface BackKey {
  /** False: a page has taken the back key and handles it itself. */
  canBack: boolean
  /** The last press, in milliseconds. */
  clickTime: number
  /** The frame that the next press closes in place of the window. */
  closeFrameName?: string
  /** When that frame opened, in milliseconds: one that opened later lies above it. */
  closeFrameOpenedAt?: number
}

export const KeyBackStatus = defineRecord<BackKey>('KeyBackStatus', { canBack: true, clickTime: 0 })
