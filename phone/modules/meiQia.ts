import { noted, type ModuleOperation, type ModuleTools, type PhoneModule, type Values } from './module'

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
export const meiQia = ({ cover }: ModuleTools): PhoneModule => {
  const known: Record<string, Values> = {}
  let close = () => {}
  const keep =
    (name: string): ModuleOperation =>
    (params) =>
      void (known[name] = params)

  function show({ showAvatar }: Values): void {
    close()
    const { visitor = {}, login = {}, bar = {}, title = {} } = known
    const { name, tel, address, gender, avatar } = visitor
    const view = document.createElement('section')
    view.className = 'chat'
    view.innerHTML = parts
    view.style.backgroundColor = String(bar.color ?? '#fff')
    view.querySelector('header')!.style.color = String(title.color ?? '#000')
    const facts = [name, gender, tel, address, login.id && `编号 ${String(login.id)}`]
    view.querySelector('.chat-visitor')!.textContent = facts.filter(Boolean).join(' · ')

    const talk = view.querySelector('.chat-talk')!
    const say = (text: string, own: boolean) => {
      const line = document.createElement('p')
      line.textContent = text
      line.className = own ? 'own' : ''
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
    close = cover(view, () => close())
    say(greeting(String(name ?? '访客')), false)
  }

  return {
    initMeiQia: noted,
    setTitleColor: keep('title'),
    setTitleBarColor: keep('bar'),
    setClientInfo: keep('visitor'),
    setLoginCustomizedId: keep('login'),
    show,
  }
}
