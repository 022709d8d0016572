/*
 * Shows a chat over the whole screen and gives each question the same reply after a short wait.
 * The setters only store the visitor, the login and the colours; `show` reads them while it builds
 * the view, so they have to come first, and a chat that is already open doesn't change.
 */
import type { NativeModules } from '@/packages/shell/contract'
import { noted, type ModuleTools, type PhoneModule } from './module'

const greeting = (name: string) => `${name}，您好！请问有什么可以帮您？`
const reply = '收到，您的问题已经记下，我们会尽快回复。'
/** An agent needs a moment to read. */
const readingTime = 600

const parts = `
  <header>
    <button aria-label="关闭客服"><svg viewBox="0 0 24 24"><path d="m15 5-7 7 7 7" /></svg></button>
    <b>在线客服</b>
  </header>
  <p class="chat-visitor"></p>
  <div class="chat-talk"></div>
  <form>
    <input placeholder="请输入您的问题" aria-label="您的问题" />
    <button>发送</button>
  </form>`

/** The customer-service chat: one agent, who is always there and answers everything alike. */
export const meiQia = ({ cover }: ModuleTools): PhoneModule<'meiQia'> => {
  // Replaced whole by `setClientInfo`: a fact left out of a later call is gone.
  let visitor: Partial<Parameters<NativeModules['meiQia']['setClientInfo']>[0]> = {}
  let login = ''
  let [title, bar] = ['#000', '#fff']
  // Removes the open chat; there is none before the first `show`.
  let close = () => {}

  function show({ showAvatar }: { showAvatar: boolean }): void {
    close()
    const { name, tel, address, gender, avatar } = visitor
    const view = document.createElement('section')
    view.className = 'chat'
    // Only fixed markup is parsed as HTML. Facts and talk go in as `textContent`, so a `<` that
    // someone types stays a character.
    view.innerHTML = parts
    view.style.backgroundColor = bar
    view.querySelector('header')!.style.color = title
    const facts = [name, gender, tel, address, login && `编号 ${login}`]
    // Missing facts leave no separator behind: a name and an address alone give `name · address`.
    view.querySelector('.chat-visitor')!.textContent = facts.filter(Boolean).join(' · ')

    const talk = view.querySelector('.chat-talk')!
    const say = (text: string, own: boolean) => {
      const line = document.createElement('p')
      line.textContent = text
      line.className = own ? 'own' : ''
      // Quoted, so that a bracket or quote in the address doesn't end `url(…)` early.
      if (own && showAvatar && avatar) line.style.setProperty('--avatar', `url(${JSON.stringify(avatar)})`)
      talk.append(line)
      line.scrollIntoView({ block: 'end' })
    }
    const input = view.querySelector('input')!
    view.querySelector('form')!.addEventListener('submit', (event) => {
      event.preventDefault()
      const question = input.value.trim()
      if (!question) return
      input.value = ''
      say(question, true)
      setTimeout(() => say(reply, false), readingTime)
    })
    view.querySelector('header button')!.addEventListener('click', () => close())
    // Wrapped because `close` gets its new value only when `cover` returns; passed directly, it
    // would be the previous one.
    close = cover(view, () => close())
    say(greeting(name ?? '访客'), false)
  }

  return {
    initMeiQia: noted,
    setTitleColor: ({ color }) => void (title = color),
    setTitleBarColor: ({ color }) => void (bar = color),
    setClientInfo: (info) => void (visitor = info),
    setLoginCustomizedId: ({ id }) => void (login = id),
    show,
  }
}
