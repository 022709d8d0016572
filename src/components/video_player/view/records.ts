import type { SpeedTap } from '../child/multiplier_speed_float.vue'
import type { SeekTouch } from '../child/progress_normal_bar.vue'

/** What an overlay is told of its film. */
export interface ViewState {
  /** Nothing on it can be used. */
  bannedControl?: boolean
  poster?: string
  isPause?: boolean
  /** The time played, and the length, as texts. */
  times?: string
  duration?: string
  /** The share played, 0 to 1; absent until the first time is shown. */
  progressPoint?: number
  isFull?: boolean
  /** Leaves only the picture. */
  clearScreen?: boolean
}

/** What the user does at an overlay. */
export type ViewTap =
  | Exclude<SpeedTap, { buttonType: 'closeMultiple' }>
  | SeekTouch
  | {
      buttonType:
        'centerControl' | 'fullScreen' | 'goBack' | 'multiplier' | 'playPause' | 'switchAudio' | 'switchVideo'
    }
