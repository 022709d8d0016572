import mascot from '../src/assets/common/mascot.svg'
import type { Page } from './page'

interface Look {
  /** The server has no such page (yet). */
  missing: boolean
  title: string
}

/** Learns what can be known of a page's document from outside, once it has loaded. */
export async function lookAt({ element, href, history }: Page): Promise<Look> {
  const { contentDocument, contentWindow } = element
  if (contentDocument && contentWindow) {
    const [navigation] = contentWindow.performance.getEntriesByType('navigation')
    const status = (navigation as PerformanceNavigationTiming | undefined)?.responseStatus ?? 200
    return { missing: status >= 400, title: contentDocument.title }
  }
  // A web page runs in a sandbox, closed to the phone. But one of this very server can be loaded once more.
  if (new URL(href).origin !== location.origin || !history?.isAtStart) return { missing: false, title: '' }
  const answer = await fetch(href)
  const { title } = new DOMParser().parseFromString(await answer.text(), 'text/html')
  return { missing: !answer.ok, title }
}

/** The phone's own notice in place of a page that is not there; a tap closes it. */
export function missingNotice(close?: () => void): HTMLElement {
  const notice = document.createElement('button')
  notice.className = 'missing'
  notice.innerHTML = `<img src="${mascot}" alt="" /><b>这个页面还没有准备好</b>`
  if (!close) return notice
  notice.append('轻触返回')
  notice.addEventListener('click', close)
  return notice
}
