import type { Page, Receive } from './page'

/** Hands a named event to every given page that listens, each in a step of its own. */
export function sendEvent(pages: Page[], name: string, payload?: unknown): void {
  for (const page of pages) page.listeners.get(name)?.(payload)
}

/** Reports reaching the page's end, once for each time that it is reached. */
export function watchBottom(page: Page, threshold: number, report: Receive): void {
  page.enter((view) => {
    let reached = false
    view.addEventListener('scroll', () => {
      const { scrollTop, scrollHeight, clientHeight } = view.document.scrollingElement ?? view.document.body
      const near = scrollHeight - clientHeight - scrollTop <= threshold
      if (near && !reached) report()
      reached = near
    })
  })
}
