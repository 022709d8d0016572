import { shallowReactive } from 'vue'
import { cut } from '@/packages/utils/cut'
import { formatSeconds } from '@/packages/utils/format'
import type { ControlInfo } from './controls'
import type { SeekRecord } from './seek'

/** A time with the parts that the total has: "00:01:05" of "01:02:05". */
export function timeWithin(seconds: number, total: number): string {
  const { h = '00', m, s } = formatSeconds(seconds)
  return (formatSeconds(total).h ? [h, m, s] : [m, s]).join(':')
}

/** After a seek, the bar follows playback again once it is so near to the chosen place, as a share of the track. */
const near = 0.1

/** What the controls over a film or track show. Whoever plays it keeps this up to date, and the controls draw it. */
class Playback {
  state: 'paused' | 'playing' | 'waiting' | 'ended' = 'paused'
  /** Seconds; absent until it is known. */
  total?: number
  totalText = '00:00'
  currentText = '00:00'
  /** The share played, 0 to 1; absent while the place that the user chose stands. */
  share?: number = 0

  private chosen?: number
  private dragging = false

  /** Takes the length. Another one means another film or track, and none that one is on its way: both start anew. */
  setTotal(seconds?: number): void {
    if (seconds === this.total) return
    this.total = seconds
    this.totalText = timeWithin(seconds ?? 0, seconds ?? 0)
    this.restart()
  }

  /** Playback went back to the start: what the user chose is over. */
  restart(): void {
    this.chosen = undefined
    this.dragging = false
    this.share = 0
    this.showTime(0)
  }

  /** Playback has come this far. */
  follow(seconds: number): void {
    const share = this.total ? cut(seconds / this.total, 4) : undefined
    if (this.chosen === undefined) {
      if (share !== undefined) this.share = share
      this.showTime(seconds)
    } else if (share !== undefined && !this.dragging && cut(Math.abs(this.chosen - share), 4) <= near) {
      // What is shown moves on with the next report.
      this.chosen = undefined
    }
  }

  /** Takes a touch of the seek bar, and tells what it means to the player. */
  take({ type, point, dragHalfPoint }: SeekRecord): ControlInfo {
    this.dragging = type === 'dragButtonMoveSetProgress'
    if (type === 'dragButtonMouseDownSetProgress') return { buttonType: 'dragButtonMouseDown' }
    if (type !== 'dragButtonMoveSetProgress' && type !== 'clickSetProgress') return { buttonType: type }

    const chosen = this.dragging ? point : Math.max(0, cut(point - dragHalfPoint, 4))
    this.chosen = chosen
    this.share = undefined
    this.showTime(cut((this.total ?? 0) * chosen, 2))
    return { buttonType: 'progressBar', point: chosen }
  }

  private showTime(seconds: number): void {
    this.currentText = timeWithin(seconds, this.total ?? 0)
  }
}

export type { Playback }
export const createPlayback = (): Playback => shallowReactive(new Playback())
