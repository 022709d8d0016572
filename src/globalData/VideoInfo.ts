import { defineSignal } from '@/packages/global-data'

/** A video was collected, liked, rewarded or shared. */
export const VideoInfo = defineSignal('VideoInfo')
