import type { Dialogs } from './dialogs'

/** Opens a web address, such as a page of the store, in a tab of its own; nothing else is installed. */
export async function openApp(dialogs: Dialogs, url: string): Promise<void> {
  const isWeb = URL.canParse(url) && /^https?:$/.test(new URL(url).protocol)
  if (!isWeb) return void (await dialogs.ask({ title: '手机上没有能打开它的应用', buttons: ['确定'] }))
  const question = { title: '离开应用？', msg: '页面会在浏览器中打开', buttons: ['打开', '取消'] }
  const chosen = await dialogs.ask(question)
  if (chosen === 0) window.open(url, '_blank', 'noopener')
}

/** Nobody answers the calls of this phone. */
export async function call(dialogs: Dialogs, number: string): Promise<void> {
  const chosen = await dialogs.ask({ title: number, buttons: ['呼叫', '取消'] })
  if (chosen === 0) await dialogs.ask({ title: number, msg: '正在呼叫…', buttons: ['挂断'] })
}
