import type { PhoneHost } from '@/packages/shell/phone_binding'
import { part } from './body'
import { escapeAsBack } from './escape'
import { refuseMenus } from './fingers'
import { addKeys } from './keys'
import { Phone } from './phone'
import { readSettings } from './settings'
import { guardHistory } from './web_history'
import { rootWindow } from './windows'

declare global {
  interface Window extends PhoneHost {
    /** For tests and the console: the running phone. */
    phone: Phone
  }
}

// The shorter side tells a phone's browser, however the phone is held.
const settings = readSettings(location.search, Math.min(innerWidth, screen.width, screen.height) <= 500)
const phone = new Phone(settings)
window.phone = phone
const back = () => phone.back()
const watchers = [guardHistory(back), escapeAsBack(back), refuseMenus]
const watch = (view: Window) => watchers.forEach((start) => start(view))
watch(window)
window.connectPage = (view) => {
  // Before the phone makes the mouse a finger: from then on, pages don't see it any more.
  watch(view)
  return phone.connect(view)
}

part('back').addEventListener('click', back)
part('icon').addEventListener('click', () => phone.enterApp())
addKeys(phone)
document.addEventListener('visibilitychange', () => phone.followTab())
// At a reload, Firefox would keep the place of the strip of tabs, while the app starts at the first one. Said earlier, it
// would be forgotten with the next step back.
addEventListener('pagehide', () => (history.scrollRestoration = 'manual'))
addEventListener('online', () => phone.raise('online'))
addEventListener('offline', () => phone.raise('offline'))

const animation = { type: 'none' } as const
if (settings.page) {
  const url = `widget://pages/${settings.page}.html`
  phone.windows.open({ name: 'page', url, pageParam: settings.params, animation })
} else {
  phone.windows.open({ name: rootWindow, url: 'widget://pages/index.html', animation })
}
