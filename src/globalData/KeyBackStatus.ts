import { defineRecord } from '@/packages/global-data'

export interface BackKey {
  /** False: a page has taken the back key and handles it itself. */
  canBack: boolean
  /** The last press, in milliseconds. */
  clickTime: number
  /** The frame that the next press closes in place of the window. */
  closeFrameName?: string
}

export const KeyBackStatus = defineRecord<BackKey>('KeyBackStatus', { canBack: true, clickTime: 0 })
