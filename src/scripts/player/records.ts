import type { VideoAudioData } from '@/globalData/audioPlayResource'
import type { TopButton } from './controls'

/** Controls that may lie over a film. */
export type ControlFlag =
  | 'fullCover'
  | 'centerCover'
  | 'centerPlayPause'
  | 'topProgress'
  | 'singleCurrentTime'
  | 'barPlayPause'
  | 'centerProgress'
  | 'singleTotalTime'
  | 'placeholderWidth'
  | 'shareCollect'
  | 'mergeTime'
  | 'multiple'
  | 'fullScreen'
  | 'liveStreamCurrentTime'

/** How the controls look, and which there are. */
export interface ViewConfig {
  showType?: 'video' | 'audio'
  showStyle?: VideoAudioData['videoShowStyle']
  /** Full screen is "vertical", as the phone lies, or turned by the player itself. */
  fullType?: 'vertical' | 'rotate'
  /** The button of the speeds says "倍速", or the chosen one. */
  multipleShowStyle?: 'text' | 'currentName'
  /** Absent, the controls work. */
  allowHandle?: boolean
  showControl?: Partial<Record<ControlFlag, boolean>>
  /** When the live began, in seconds since 1970. */
  liveStreamBasisTimeStamp?: number
  topLeft?: TopButton
  topRight?: TopButton
}

/** What the controls show of one film or track. */
export interface ViewInfo {
  showTitle?: string
  coverUrl?: string
  tryWatchDuration?: number
  /** Seconds, shown in place of the real length. */
  virtualDuration?: number
  isCollect?: boolean
}
