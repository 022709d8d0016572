import type { VideoAudioData } from '@/globalData/audioPlayResource'
import type { TopButton } from './controls'

/** Controls that may lie over a film. */
type ControlFlag =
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

/** How playing goes. */
export interface PlayConfig {
  /** False: nothing that the user does reaches the film. */
  allowHandle?: boolean
  videoType?: 'videoPlaying' | 'liveStream'
  keepShowBar?: boolean
}

/** What is played. */
export interface PlayInfo {
  url?: string
  autoplay?: boolean
  loop?: boolean
}

/** How the controls look, and which there are. */
export interface ViewConfig {
  showType?: 'video' | 'audio'
  showStyle?: VideoAudioData['videoShowStyle']
  /** In full screen the picture lies as the phone does, or is turned by the player. */
  fullType?: 'vertical' | 'rotate'
  /** The button of the speeds says "倍速", or the chosen one. */
  multipleShowStyle?: 'text' | 'currentName'
  /** False: the controls report taps, and do nothing themselves. */
  allowHandle?: boolean
  showControl?: Partial<Record<ControlFlag, boolean>>
  /** When the live began, in seconds since 1970. */
  liveStreamBasisTimeStamp?: number
  topLeft?: TopButton
  topRight?: TopButton
}

/** What the controls show of a film or track. */
export interface ViewInfo {
  showTitle?: string
  coverUrl?: string
  /** So many seconds may be watched. */
  tryWatchDuration?: number
  /** Seconds, shown in place of the real length. */
  virtualDuration?: number
  isCollect?: boolean
}

export interface PlayerConfig {
  player?: PlayConfig
  view?: ViewConfig
}

export interface PlayerInfo {
  player?: PlayInfo
  view?: ViewInfo
}

/** Turns a page's record of a film or track into those that the player in a page takes. */
export function recordsFor(media: VideoAudioData): { configinfo: PlayerConfig; videoinfo: PlayerInfo } {
  const isAudio = media.playerType === 'audio'
  const { allowHandle = false, autoPlay: autoplay = false, showFullButton = true, url, coverUrl } = media
  const showControl = {
    fullCover: true,
    barPlayPause: true,
    centerProgress: true,
    mergeTime: true,
    fullScreen: showFullButton,
  }
  if (isAudio) {
    return {
      configinfo: {
        player: { allowHandle },
        view: { allowHandle, showType: 'audio', fullType: 'vertical', showControl },
      },
      videoinfo: { player: { url, autoplay }, view: { coverUrl } },
    }
  }
  const { keepShowBar = false, playerLoopStatus: loop = false, tryWatchDuration = 0 } = media
  return {
    configinfo: {
      player: { allowHandle, keepShowBar },
      view: {
        allowHandle,
        showStyle: media.videoShowStyle,
        fullType: 'vertical',
        showControl: { ...showControl, multiple: media.showMultiple },
      },
    },
    videoinfo: { player: { url, autoplay, loop }, view: { coverUrl, tryWatchDuration } },
  }
}

/** Whether a page has handed over the same film again. `autoPlay` does not count: it only says how a film begins. */
export function isSameMedia(one: VideoAudioData, other: VideoAudioData): boolean {
  const names = Object.keys({ ...one, ...other }) as (keyof VideoAudioData)[]
  return names.every((name) => name === 'autoPlay' || one[name] === other[name])
}
