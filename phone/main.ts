import './phone.css'
import type { PhoneHost } from '@/packages/shell/phone_binding'
import { Phone } from './phone'
import { readSettings } from './settings'
import { rootWindow } from './windows'

declare global {
  interface Window extends PhoneHost {
    /** For tests and the console: the running phone. */
    phone: Phone
  }
}

const settings = readSettings(location.search, innerWidth <= 500)
const screen = document.querySelector<HTMLElement>('#screen')!
const phone = new Phone(screen, settings)
window.phone = phone
window.connectPage = (view) => phone.connect(view)

document.body.classList.toggle('bare', settings.bare)
document.querySelector('#back')?.addEventListener('click', () => phone.back())
addEventListener('online', () => phone.raise('online'))
addEventListener('offline', () => phone.raise('offline'))

const none = { type: 'none' }
if (settings.page) {
  const url = `widget://pages/${settings.page}.html`
  phone.windows.open({ name: 'page', url, pageParam: settings.params, animation: none })
} else {
  phone.windows.open({ name: rootWindow, url: 'widget://pages/index.html', animation: none })
}
