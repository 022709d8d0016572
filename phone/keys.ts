import { part } from './body'
import type { Phone } from './phone'

/** The keys beside the phone: for what otherwise happens to a phone by itself. */
export function addKeys(phone: Phone): void {
  const key = (text: string, press: () => void) => {
    const button = document.createElement('button')
    button.textContent = text
    button.addEventListener('click', press)
    part('keys').append(button)
    return button
  }

  let paused = false
  const pause = key('切到后台', () => {
    paused = !paused
    phone.raise(paused ? 'pause' : 'resume')
    pause.textContent = paused ? '回到前台' : '切到后台'
  })

  const connection = key('断开网络', () => {
    const connect = !phone.online
    phone.set({ connection: connect ? 'wifi' : 'none' })
    connection.textContent = connect ? '断开网络' : '恢复网络'
  })

  // Disabled while the app itself holds the screen upright or sideways.
  key('转动手机', () => phone.body.turn()).className = 'turn'

  key('从链接打开', async () => {
    const link = await phone.dialogs.enter({ title: '从链接打开应用', hint: 'lanwei://…' })
    if (link) phone.openLink(link)
  })

  key('点开通知', async () => {
    const href = await phone.dialogs.enter({ title: '通知里的链接', hint: 'lanwei://…' })
    if (href) phone.raise('noticeclicked', { value: { extra: { type: 'href', param: { href } } } })
  })
}
