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

  const change = () => (phone.online ? '断开网络' : '恢复网络')
  const connection = key(change(), () => {
    phone.set({ connection: phone.online ? 'none' : 'wifi' })
    connection.textContent = change()
  })

  const turn = key('转动手机', () => phone.body.turn())
  const follow = () => (turn.disabled = phone.body.isHeld)
  new MutationObserver(follow).observe(document.body, { attributeFilter: ['class'] })
  follow()

  const linkKey = (text: string, question: { title: string; msg?: string }, open: (link: string) => void) =>
    key(text, async () => {
      // A double click asks once.
      if (part('prompts').hasChildNodes()) return
      const link = await phone.prompts.enter({ ...question, hint, offer })
      if (link) open(link)
    })
  const msg = '没有登录时，应用会在登录后打开它'
  linkKey('从链接打开', { title: '从链接打开应用', msg }, (link) => phone.openLink(link))
  linkKey('点开通知', { title: '通知里的链接' }, (href) => phone.openNotice(href))
}
