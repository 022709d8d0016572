/** Free watching up to a second: tells, update by update, where playback must stop. */
export class Trial {
  private readonly limit: number
  private stopped = false
  /** Playback lies beyond the limit, and may not go on there. */
  isOver = false

  constructor(seconds = 0) {
    this.limit = Math.trunc(seconds)
  }

  /**
   * Whether playback must stop now. It stops in the limit's own second, but only once there: if the user plays
   * on, it stops in the second behind it.
   */
  stopsAt(time: number): boolean {
    if (this.limit <= 0) return false
    const second = Math.trunc(time)
    this.isOver = second > this.limit
    if (second === this.limit) {
      if (this.stopped) return false
      return (this.stopped = true)
    }
    if (second === this.limit + 1) this.stopped = false
    return this.isOver
  }
}
