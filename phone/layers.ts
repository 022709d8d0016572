import { isTypedIn, keepKeysFrom } from './focus'

/**
 * What lies over a window's page, from back to front. The order is kept in styles, since an iframe that is
 * moved in its document loads anew.
 */
export class Layers {
  private order: HTMLElement[] = []

  constructor(private readonly host: HTMLElement) {}

  add(element: HTMLElement): void {
    this.host.append(element)
    this.raise(element)
  }

  raise(element: HTMLElement): void {
    this.arrange([...this.order.filter((each) => each !== element), element])
  }

  /** Lays the element directly behind another one. */
  lower(element: HTMLElement, behind: HTMLElement): void {
    if (element === behind || !this.order.includes(behind)) return
    const others = this.order.filter((each) => each !== element)
    others.splice(others.indexOf(behind), 0, element)
    this.arrange(others)
  }

  /** Takes the element out of sight. Its page may still run on for a while. */
  hide(element: HTMLElement): void {
    element.style.visibility = 'hidden'
    this.arrange(this.order.filter((each) => each !== element))
  }

  /**
   * Keeps the keyboard out of what a popup covers, once that takes fingers itself. Popups may also come by themselves:
   * none may keep its user from writing on.
   */
  keepKeysInFront(): void {
    const { clientWidth, clientHeight } = this.host
    const layers = [...this.host.querySelectorAll<HTMLElement>(':scope > .page'), ...this.order]
    const covering = this.order.findLast(
      (element) =>
        element.offsetWidth === clientWidth &&
        element.offsetHeight === clientHeight &&
        element.querySelector('iframe:not([inert])'),
    )
    const place = covering ? layers.indexOf(covering) : 0
    keepKeysFrom(layers, (layer, position) => position < place && !isTypedIn(layer))
  }

  private arrange(order: HTMLElement[]): void {
    this.order = order
    order.forEach((element, index) => (element.style.zIndex = String(index + 1)))
    this.keepKeysInFront()
  }
}
