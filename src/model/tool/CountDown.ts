/** Counts seconds down by the clock: a tick that comes late skips seconds instead of stretching the time. */
export class CountDown {
  private readonly count: number
  private readonly callback: ((remaining: number) => void) | undefined
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(count?: number | string, callback?: (remaining: number) => void) {
    this.count = Number.parseInt(String(count), 10) || 60
    this.callback = typeof callback === 'function' ? callback : undefined
  }

  /** Reports the full count before it returns. A run under way goes on as it is. */
  start(): void {
    if (this.timer === undefined) this.tick(Date.now())
  }

  cancel(): void {
    clearTimeout(this.timer)
    this.timer = undefined
  }

  private tick(startTime: number): void {
    const elapsed = Math.floor((Date.now() - startTime) / 1000)
    // After the clock was set back, nobody knows how long the wait has lasted. It ends, or it could go on for hours.
    const remaining = elapsed < 0 ? 0 : Math.max(this.count - elapsed, 0)
    // Settled before the report, which may cancel this run or start the next one.
    this.timer = remaining > 0 ? setTimeout(() => this.tick(startTime), 1000) : undefined
    this.callback?.(remaining)
  }
}
