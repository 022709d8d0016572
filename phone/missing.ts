import mascot from '../src/assets/common/mascot.svg'

/** Whether a page of the app turned out not to exist, once its document has loaded. */
export function isMissing(view: Window): boolean {
  const [navigation] = view.performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  return (navigation?.responseStatus ?? 200) >= 400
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
