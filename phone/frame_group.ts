import type { FrameGroupReport, FrameGroupRequest } from '@/packages/shell/contract'
import { keepKeysFrom } from './focus'
import type { Page } from './page'

/** A swipe has come to rest when the strip has not moved for this long. */
const restAfter = 80

/**
 * Milliseconds after the load of the first frame until others load ahead. A browser runs pages in turn: they must
 * not hold up the one that the user waits for.
 */
const headStart = 600

/**
 * Frames side by side in one strip that scrolls from frame to frame. `preload` frames after the first one load
 * once that has had time to show, every other one when it first comes into sight; what was loaded stays.
 */
export class FrameGroup {
  readonly element = document.createElement('div')
  private readonly slots: HTMLElement[]
  private index = 0
  /** The frame that the strip is on its way to without a finger. */
  private heading: number | undefined
  private resting = 0
  private width = 0

  constructor(
    request: FrameGroupRequest,
    readonly pages: Page[],
    private readonly report: (report: FrameGroupReport) => void,
  ) {
    const { scrollEnabled = true, preload = 0, background = '', frames } = request
    this.element.className = 'group'
    this.element.style.background = background
    this.element.style.overflowX = scrollEnabled ? 'auto' : 'hidden'
    this.slots = frames.map(({ bgColor = '' }) => {
      const slot = document.createElement('div')
      slot.className = 'slot'
      slot.style.background = bgColor
      return slot
    })
    this.element.append(...this.slots)
    this.keepKeysAt(0)
    this.load(0)
    const loadAhead = () => {
      for (let index = 1; index <= preload; index++) this.load(index)
    }
    pages[0]?.element.addEventListener('load', () => setTimeout(loadAhead, headStart), { once: true })
    this.element.addEventListener('scroll', () => this.moved(), { passive: true })
    new ResizeObserver(() => this.keepPlace()).observe(this.element)
    report({ index: 0 })
  }

  show(index: number, scroll: boolean): void {
    if (!this.pages[index]) return
    this.load(index)
    clearTimeout(this.resting)
    const left = index * this.element.clientWidth
    this.heading = Math.round(this.element.scrollLeft) === left ? undefined : index
    this.element.scrollTo({ left, behavior: scroll ? 'smooth' : 'instant' })
    this.settle(index)
  }

  private load(index: number): void {
    const slot = this.slots[index]
    if (slot) this.pages[index]?.load(slot)
  }

  /** In a strip of another width, as on a turned phone, another frame lies at the same distance. */
  private keepPlace(): void {
    const { clientWidth } = this.element
    if (clientWidth === this.width) return
    this.width = clientWidth
    this.element.scrollTo({ left: this.index * clientWidth, behavior: 'instant' })
  }

  private moved(): void {
    const place = this.element.scrollLeft / (this.element.clientWidth || 1)
    this.keepKeysAt(place)
    if (this.heading === undefined) {
      this.load(Math.floor(place))
      this.load(Math.ceil(place))
    }
    clearTimeout(this.resting)
    this.resting = window.setTimeout(() => {
      this.heading = undefined
      this.settle(Math.round(place))
    }, restAfter)
  }

  /**
   * What is still half in sight takes fingers, as when one flick follows another. But Firefox lets a dragged strip rest
   * part of a pixel off its place.
   */
  private keepKeysAt(place: number): void {
    keepKeysFrom(this.slots, (_slot, index) => Math.abs(index - place) > 0.99)
  }

  private settle(index: number): void {
    if (index === this.index) return
    this.index = index
    this.report({ index })
  }
}
