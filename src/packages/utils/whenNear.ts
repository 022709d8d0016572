import { onBeforeUnmount, onMounted, type Ref } from 'vue'

const waiting = new WeakMap<Element, () => void>()
const observer = new IntersectionObserver(
  (entries) => {
    for (const { isIntersecting, target } of entries) {
      if (!isIntersecting) continue
      observer.unobserve(target)
      waiting.get(target)?.()
    }
  },
  // Measured from the edges of the page, not of the screen: the phone may show the page in a part of it.
  { root: document, rootMargin: '100%' },
)

/** Calls back once, when the element is less than a screen away. */
export function whenNear(element: Readonly<Ref<Element | null>>, onNear: () => void): void {
  let observed: Element | null = null
  onMounted(() => {
    observed = element.value
    if (!observed) return
    waiting.set(observed, onNear)
    observer.observe(observed)
  })
  onBeforeUnmount(() => observed && observer.unobserve(observed))
}
