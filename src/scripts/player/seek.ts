import { clamp, cut } from '@/packages/utils/cut'

/** One touch of a seek bar that is dragged by its handle. */
export interface SeekRecord {
  type:
    | 'dragButtonMouseDownSetProgress'
    | 'dragButtonMoveSetProgress'
    | 'dragButtonMouseUpSetProgress'
    | 'mouseleaveSetProgress'
    | 'clickSetProgress'
  /** The share of the track that the finger stands for, and half the handle's width as a share of the bar. */
  point: number
  dragHalfPoint: number
}

/** How a seek bar turns places into shares of the track, by the widths of the bar and its handle in pixels. */
export interface SeekGeometry {
  /** The share that a finger stands for, so far from the bar's left end. */
  share(x: number, bar: number, handle: number): number
  /** The handle's left edge when this share has been played. It stops at the bar's ends. */
  left(share: number, bar: number, handle: number): number
}

const half = (handle: number) => Math.trunc(handle / 2)

/** A knob that touches both ends of the bar. */
export const knobGeometry: SeekGeometry = {
  share: (x, bar, handle) => cut(x / (bar - half(handle)), 4),
  left: (share, bar, handle) => cut((bar - handle) * share),
}

/** A pill with the times in it, whose left edge marks the place. The bar's right end is not the end of the track. */
export const pillGeometry: SeekGeometry = {
  share: (x, bar, handle) => cut(x / (bar + handle), 4),
  left: (share, bar) => cut(bar * share),
}

/** A knob whose middle marks the place. */
export const centredGeometry: SeekGeometry = {
  share: (x, bar, handle) => Math.round((x / (bar - handle)) * 100) / 100,
  left: (share, bar, handle) => Math.round(bar * share) - half(handle),
}

interface Sizes {
  bar: number
  handle: number
}

export const shareAt = (geometry: SeekGeometry, x: number, { bar, handle }: Sizes): number =>
  clamp(geometry.share(x, bar, handle), 0, 1)

/** Half the handle's width as a share of the bar. */
export const halfHandle = ({ bar, handle }: Sizes): number => cut(half(handle) / bar, 2)

/** Where the handle lies when its left edge should be here, and how wide the played part is: to its middle. */
export const placeFrom = (left: number, { bar, handle }: Sizes) => ({
  handle: clamp(left, 0, bar - handle),
  played: clamp(left + half(handle), half(handle), bar),
})

export const placeUnderFinger = (x: number, sizes: Sizes) => placeFrom(x - half(sizes.handle), sizes)
