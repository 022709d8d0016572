import { defineRecord } from '@/packages/global-data'

/** A track for the background audio player. */
export interface AudioTrack {
  id: number | string
  url: string
  coverUrl?: string
  title?: string
  allowHandle?: boolean
  videoShowStyle?: string
  /** Whether study progress of this track is reported, and the `type` of those reports. */
  recordFootprint?: boolean
  recordFootprintType?: string
}

/** Each write of a track opens it, also when it is the same again; without a track the player closes. */
export const AudioPlayResource = defineRecord<{ resource: AudioTrack | null }>('AudioPlayResource', {
  resource: null,
})
