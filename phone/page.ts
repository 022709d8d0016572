import { addressOf, type PageAddress } from './addresses'
import { whenUntouched } from './fingers'
import { WebHistory } from './web_history'

/** Milliseconds that a closing page runs on, so that what it sends in its last step still goes out. */
const farewell = 50

export type Receive = (...args: unknown[]) => void
export type PageWindow = Window & typeof globalThis

/** A web page runs as it would in a browser, but can't reach the phone or take its place. */
const sandboxFor = ({ href }: PageAddress): string[] => [
  'allow-scripts',
  'allow-forms',
  'allow-popups',
  ...(new URL(href).origin === location.origin ? [] : ['allow-same-origin']),
]

/** One document of the app: a window's own page or a frame, with a script context of its own. */
export class Page {
  readonly element = document.createElement('iframe')
  /** Receivers of named events. */
  readonly listeners = new Map<string, Receive>()
  /** Nothing reaches a leaving page any more; an ended one can't change anything either. */
  state: 'live' | 'leaving' | 'ended' = 'live'
  loaded = false
  /** The app has no such page (yet). */
  missing = false
  /** Whether the page was last told that it is seen. One that loads beneath another window hears that it is not. */
  appeared?: boolean
  /** Only of a web page that is not the app's own. */
  readonly history?: WebHistory
  private readonly address: PageAddress
  private readonly params: string
  private readonly end = new AbortController()
  /** Aborts when the page leaves. */
  readonly gone = this.end.signal

  constructor(
    readonly windowName: string,
    readonly frameName: string,
    url: string,
    params: Record<string, unknown> | null | undefined,
  ) {
    this.params = JSON.stringify(params ?? {})
    this.address = addressOf(url)
    if (this.address.foreign) {
      this.history = new WebHistory()
      this.element.sandbox.add(...sandboxFor(this.address))
      this.element.allow = 'autoplay; fullscreen'
    }
    // No finger may rest on the empty document that the app's page replaces. Web pages load long, and are used meanwhile.
    this.element.inert = !this.address.foreign
    this.element.className = 'page'
    this.element.name = frameName ? `${windowName}/${frameName}` : windowName
  }

  /**
   * Puts the page into its place and loads it there, once, unless it has left. Until then it costs nothing: for an
   * iframe that waits in the phone's document, the browser makes an empty one.
   */
  load(place: Element): void {
    if (this.state !== 'live' || this.element.parentElement) return
    this.element.src = this.href
    place.append(this.element)
  }

  pageParam(): Record<string, unknown> {
    return JSON.parse(this.params)
  }

  get href(): string {
    return this.address.href
  }

  get view(): PageWindow | null {
    return this.element.contentWindow as PageWindow | null
  }

  /** Runs work that reaches into the app's page, unless it is gone; what it throws is the page's own error. */
  enter(work: (view: PageWindow) => void): void {
    const { view } = this
    if (this.state !== 'live' || this.history || !view) return
    try {
      work(view)
    } catch (error) {
      view.reportError(error)
    }
  }

  leave(remove: () => void, after = 0): void {
    if (this.state !== 'live') return
    this.state = 'leaving'
    this.end.abort()
    this.history?.leave()
    // Removed at once if its script has not begun yet: that would find no phone around it, and fail.
    if (this.element.inert) this.element.remove()
    setTimeout(() => (this.state = 'ended'), farewell)
    setTimeout(() => whenUntouched(remove), Math.max(after, farewell))
  }
}
