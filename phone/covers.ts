import { keepKeysInFront } from './body'
import type { Settings } from './settings'

interface Cover {
  view: HTMLElement
  leave: () => void
}

/** Whole-screen views of the phone itself, such as its album, over the app. */
export class Covers {
  private open: Cover[] = []

  constructor(
    private readonly host: HTMLElement,
    private readonly settings: Pick<Settings, 'top' | 'bottom'>,
  ) {}

  /** Shows a view and gives what closes it; `leave` runs when the user goes back. */
  show(view: HTMLElement, leave: () => void): () => void {
    const cover = { view, leave }
    view.classList.add('cover')
    view.style.padding = `${this.settings.top}px 0 ${this.settings.bottom}px`
    this.open.push(cover)
    this.host.append(view)
    keepKeysInFront()
    return () => {
      view.remove()
      keepKeysInFront()
      this.open = this.open.filter((each) => each !== cover)
    }
  }

  /** Leaves the view in front; false when there is none. */
  back(): boolean {
    const front = this.open.at(-1)
    front?.leave()
    return front !== undefined
  }
}
