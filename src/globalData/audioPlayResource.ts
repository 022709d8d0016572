import { defineRecord } from '@/packages/global-data'

/** A film or track, as pages hand it to any player. Some players leave out what makes no sense for them. */
export interface VideoAudioData {
  /** The section's id, when study progress is reported. */
  id?: number | string
  title?: string
  playerType?: 'video' | 'audio'
  url?: string
  coverUrl?: string
  /** The user may work the controls. */
  allowHandle?: boolean
  /** It starts as soon as it can. */
  autoPlay?: boolean
  /** The controls lie in a bar below the picture, over it, or cannot be seen. */
  videoShowStyle?: 'fixedButton' | 'floatTop' | 'emptyControl'
  /** There is a full-screen button unless this is false. */
  showFullButton?: boolean
  playerLoopStatus?: boolean
  /** Offers other speeds. */
  showMultiple?: boolean
  /** The controls never hide by themselves. */
  keepShowBar?: boolean
  /** So many seconds may be watched; 0 or nothing sets no limit. */
  tryWatchDuration?: number
  /** Whether study progress is reported, and the `type` of the reports. */
  recordFootprint?: boolean
  recordFootprintType?: string
}

/** Each write of a track opens it, also when it is the same again; without a track the player closes. */
export const AudioPlayResource = defineRecord<{ resource: VideoAudioData | null }>('AudioPlayResource', {
  resource: null,
})
