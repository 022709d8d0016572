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

  remove(element: HTMLElement): void {
    element.remove()
    this.order = this.order.filter((each) => each !== element)
  }

  private arrange(order: HTMLElement[]): void {
    this.order = order
    order.forEach((element, index) => (element.style.zIndex = String(index + 1)))
  }
}
