import { defineRecord } from '@/packages/global-data'

export interface AudioControl {
  from: '' | 'audioView' | 'floatModule'
  /** The last button pressed in an audio view; `point` is the share of the track to go to. */
  controlInfo: { buttonType: string; point?: number } | null
  isPlay: boolean
  playStatusType: '' | 'waiting' | 'ended' | 'buffer' | 'pause' | 'play'
}

export const AudioPlayControl = defineRecord<AudioControl>('AudioPlayControl', {
  from: '',
  controlInfo: null,
  isPlay: true,
  playStatusType: '',
})
