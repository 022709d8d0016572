import type { BackKey } from '@/globalData/KeyBackStatus'

/** A button over the picture that the page configures. */
export interface TopButton {
  type: 'icon' | 'text'
  /** The word that the page acts on; it also chooses the icon. */
  contentType?: 'close' | 'report'
  content?: string
}

type Button =
  | 'barPlayPause'
  | 'centerPlayPause'
  | 'fastBack'
  | 'fastForward'
  | 'multiple'
  | 'fullScreen'
  | 'collect'
  | 'wxShare'
  | 'weiboShare'
  | 'qqShare'
  | 'tryWatchPayment'
  | 'centerEmptyArea'

/** What happened at a player's controls. Pages hear of everything, the players act on some. */
export type ControlInfo =
  | { buttonType: Button }
  | ({ buttonType: 'topLeft' | 'topRight' } & TopButton)
  | { buttonType: 'selectedMultiple'; multiple: number; name: string }
  /** The user goes to this share of the track, 0 to 1. */
  | { buttonType: 'progressBar'; point: number }
  /** Touches of the seek bar that choose nothing. */
  | { buttonType: 'dragButtonMouseDown' | 'dragButtonMouseUpSetProgress' | 'mouseleaveSetProgress' }
  /** The end of what may be watched. */
  | { buttonType: 'breakPause' | 'streamTryWatchOver' }
  /** The record of the back key changed. */
  | { buttonType: 'keyBack'; data: BackKey }
