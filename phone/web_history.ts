/**
 * How far web pages have gone. Their addresses can't be read from here, but they share the phone's own session
 * history. Its length grows with every step, but for one that follows a way back: that replaces the steps ahead.
 */
let length = history.length
let ahead = 0

/** So many milliseconds after a step back, a load counts as its own. Within one document none comes. */
const longestReturn = 1000

export class WebHistory {
  private steps = 0
  private returning = 0
  private started = false
  /** The browser's own back key may have led back here, how far nobody knows. */
  private strayed = false

  get isAtStart(): boolean {
    return this.steps === 0
  }

  /** To be told of every document that loads in the frame. */
  loaded(): void {
    const returned = Date.now() < this.returning
    this.returning = 0
    if (this.started && !returned) {
      if (history.length !== length || ahead > 0) this.advance(1)
      else this.strayed = true
    }
    this.started = true
    length = history.length
  }

  /** Goes one step back; false when the frame shows its first page. */
  back(): boolean {
    if (history.length > length) this.advance(history.length - length)
    length = history.length
    if (this.steps === 0) return false
    this.returning = Date.now() + longestReturn
    this.rewind(1)
    return true
  }

  /**
   * Leaves the shared history as it was before the frame, for the web pages beneath it: but not where a step too far
   * could leave the phone.
   */
  leave(): void {
    if (this.steps > 0 && !this.strayed) this.rewind(this.steps)
  }

  private advance(steps: number): void {
    this.steps += steps
    ahead = 0
  }

  private rewind(steps: number): void {
    this.steps -= steps
    ahead += steps
    history.go(-steps)
  }
}

/**
 * Turns the browser's own back key into the phone's, so that it never leaves the phone. Browsers pass over steps that
 * a page has added before its user did anything in it. So the step to go back by is added at the first press, in any
 * document that the result is called with.
 */
export function guardHistory(back: () => void): (view: Window) => void {
  const addStep = () => {
    if (history.state === 'phone') return
    history.pushState('phone', '')
    length = history.length
    ahead = 0
  }
  addEventListener('popstate', () => {
    if (history.state === 'phone') return
    // A step added here would again be one without its user.
    history.forward()
    back()
  })
  return (view) => {
    for (const press of ['pointerup', 'keydown']) view.addEventListener(press, addStep, { capture: true })
  }
}
