import { isTypedIn, keepKeysFrom } from './focus'

const bottomOf = ({ offsetTop, offsetHeight }: HTMLElement) => offsetTop + offsetHeight

/** Whether no finger reaches the layer beneath the one in front: that takes them itself, and is as wide as the window. */
const covers = (front: HTMLElement, layer: HTMLElement) =>
  front.querySelector('iframe:not([inert])') !== null &&
  front.offsetWidth === front.parentElement?.clientWidth &&
  front.offsetTop <= layer.offsetTop &&
  bottomOf(front) >= bottomOf(layer)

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
    const layers = [...this.host.querySelectorAll<HTMLElement>(':scope > .page'), ...this.order]
    const isCovered = (layer: HTMLElement, place: number) =>
      layers.slice(place + 1).some((front) => covers(front, layer))
    keepKeysFrom(layers, (layer, place) => isCovered(layer, place) && !isTypedIn(layer))
  }

  private arrange(order: HTMLElement[]): void {
    this.order = order
    order.forEach((element, index) => (element.style.zIndex = String(index + 1)))
    this.keepKeysInFront()
  }
}
