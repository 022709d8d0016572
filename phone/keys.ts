import { part } from './body'
import type { Phone } from './phone'

const hint = 'lanwei://…'
/** A page that the app opens anew each time. */
const offer = 'lanwei://video_detail?videoId=2001'

/** The keys beside the phone: for what otherwise happens to a phone by itself. */
export function addKeys(phone: Phone): void {
  const key = (text: string, press: () => void) => {
    const button = document.createElement('button')
    button.textContent = text
    button.addEventListener('click', press)
    part('keys').append(button)
    return button
  }

  const leave = key('切到后台', () => (phone.body.isAtHome ? phone.enterApp() : phone.leaveApp()))
  // The app's picture on the home screen leads back, too, and the app may close by itself.
  new MutationObserver(() => {
    leave.textContent = phone.body.isAtHome ? '回到前台' : '切到后台'
  }).observe(part('home'), { attributeFilter: ['hidden'] })

  const connection = key('断开网络', () => {
    const connect = !phone.online
    phone.set({ connection: connect ? 'wifi' : 'none' })
    connection.textContent = connect ? '断开网络' : '恢复网络'
  })

  // Disabled while the app itself holds the screen upright or sideways.
  key('转动手机', () => phone.body.turn()).className = 'turn'

  key('从链接打开', async () => {
    const msg = '没有登录时，应用会在登录后打开它'
    const link = await phone.prompts.enter({ title: '从链接打开应用', msg, hint, offer })
    if (link) phone.openLink(link)
  })

  key('点开通知', async () => {
    const href = await phone.prompts.enter({ title: '通知里的链接', hint, offer })
    if (href) phone.openNotice(href)
  })
}
