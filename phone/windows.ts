import type { Animation, WindowRequest } from '@/packages/shell/contract'
import { play } from './animation'
import { keepKeysFrom } from './focus'
import { Frames, type PageMaker } from './frames'
import { Page } from './page'
import type { Settings } from './settings'

const usualAnimation: Animation = { type: 'movein', subType: 'from_right' }

interface PhoneWindow {
  name: string
  element: HTMLElement
  page: Page
  frames: Frames
  animation: Animation
  /** The opening animation is over. */
  open: boolean
}

/** The start page's window: beneath all others, and open for the whole run. */
export const rootWindow = 'root'

/** The stack of open windows, from bottom to top. */
export class Windows {
  private stack: PhoneWindow[] = []

  constructor(
    private readonly host: HTMLElement,
    private readonly settings: Pick<Settings, 'motion'>,
    /** Told of every document that loads in a page's place. */
    private readonly onLoad: (page: Page) => void,
  ) {}

  get names(): string[] {
    return this.stack.map((window) => window.name)
  }

  get top(): PhoneWindow | undefined {
    return this.stack.at(-1)
  }

  find(name: string): PhoneWindow | undefined {
    return this.stack.find((window) => window.name === name)
  }

  pagesOf(window: PhoneWindow | undefined): Page[] {
    return window ? [window.page, ...window.frames.pages] : []
  }

  get pages(): Page[] {
    return this.stack.flatMap((window) => this.pagesOf(window))
  }

  open(request: WindowRequest): void {
    const { name, url, pageParam, animation = usualAnimation } = request
    if (this.find(name)) return
    const makePage: PageMaker = (frameName, frameUrl, params) => {
      const page = new Page(name, frameName, frameUrl, params)
      page.element.addEventListener('load', () => this.onLoad(page))
      return page
    }
    const element = document.createElement('section')
    element.className = 'window'
    element.dataset.name = name
    const page = makePage('', url, pageParam)
    page.load(element)
    const frames = new Frames(element, makePage, this.settings)
    const opened: PhoneWindow = { name, element, page, frames, animation, open: false }
    this.stack.push(opened)
    this.host.append(element)
    const duration = play(element, animation, 'in', this.settings.motion)
    setTimeout(() => {
      opened.open = true
      this.tellAppearance()
    }, duration)
  }

  close(name: string, animation?: Animation): void {
    const closing = this.find(name)
    if (closing && name !== rootWindow) this.remove([closing], animation)
  }

  /** Closes every window above the named one. */
  closeTo(name: string, animation?: Animation): void {
    const place = this.names.indexOf(name)
    if (place >= 0) this.remove(this.stack.slice(place + 1), animation)
  }

  closeAll(): void {
    this.remove(this.stack, { type: 'none' })
  }

  /**
   * Tells every page that came into sight or went out of it, and leads the keyboard along: only the top window is seen.
   */
  tellAppearance(): void {
    const seen = this.stack.findLast((window) => window.open)
    // While a window is coming, fingers still reach the one beneath, and so does the keyboard.
    if (seen === this.top) {
      const elements = this.stack.map((window) => window.element)
      keepKeysFrom(elements, (element) => element !== seen?.element)
    }
    for (const window of this.stack) {
      for (const page of this.pagesOf(window)) {
        const appears = window === seen
        if (!window.open || !page.loaded || page.appeared === appears) continue
        page.appeared = appears
        page.listeners.get(appears ? 'viewappear' : 'viewdisappear')?.()
      }
    }
  }

  private remove(closing: PhoneWindow[], animation?: Animation): void {
    const top = this.top
    this.stack = this.stack.filter((window) => !closing.includes(window))
    for (const window of closing) {
      // Only the top window is seen going; it leaves the way it came.
      const way = animation ?? window.animation
      const duration = window === top ? play(window.element, way, 'out', this.settings.motion) : 0
      if (duration === 0) window.element.style.visibility = 'hidden'
      for (const page of this.pagesOf(window)) page.leave(() => window.element.remove(), duration)
    }
    this.tellAppearance()
  }
}
