import { defineRecord } from '@/packages/global-data'

/** A video was collected, liked, rewarded or shared. */
export const VideoInfo = defineRecord<{ timestamp: number | '' }>('VideoInfo', { timestamp: '' })
