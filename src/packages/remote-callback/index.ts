import { routeForAnswer, type ParamsOf, type RoutePath } from '@/packages/route-func'
import { shell } from '@/packages/shell'
import { isObject, isValidFuncName, nextStamp } from '@/packages/utils'
import { lastOf } from '@/packages/utils/lastOf'

/** Names a function of the page that waits for an answer. It travels in page parameters. */
export interface CallbackHandle {
  name: string
  frameName: string
  callback: string
}

/** Without a frame name, the window's own page is meant. */
export interface WindowRecord {
  name: string
  frameName?: string
}

/** Makes a function callable by name from scripts that other pages run in this one. */
export function defineGlobalFunc<Args extends unknown[]>(
  name: string,
  func: (...args: Args) => unknown,
): string {
  if (!isValidFuncName(name)) throw new SyntaxError(`Invalid function name: '${String(name)}'.`)
  if (typeof func !== 'function') throw new TypeError('No function defined.')
  Reflect.set(globalThis, name, func)
  return name
}

export function defineCallback<Args extends unknown[]>(func: (...args: Args) => unknown): CallbackHandle {
  const callback = defineGlobalFunc(`_cb$${nextStamp()}`, func)
  return { name: shell.windowName, frameName: shell.frameName, callback }
}

/** JSON text that is also a valid script: in older web views U+2028 and U+2029 end a line, even in a text. */
const scriptText = (value: unknown) =>
  JSON.stringify(value)?.replace(/[\u2028\u2029]/g, (end) => (end === '\u2028' ? '\\u2028' : '\\u2029'))

/**
 * Answers the page that made the handle; nobody learns whether it is still open. Handles arrive in page
 * parameters, where a link can put anything: what names no function is never made a script.
 */
export function applyCallback(handle: unknown, remove: boolean, ...args: unknown[]): void {
  if (!isObject(handle)) return
  const { name, frameName, callback } = handle as Partial<CallbackHandle>
  if (!isValidFuncName(callback) || typeof name !== 'string') return
  const call = `${callback}(${args.map(scriptText).join(', ')});`
  shell.runScript({ name, frameName, script: remove ? `${call}\ndelete window.${callback};` : call })
}

export function callGlobalFunc(win: WindowRecord, name: string, ...args: unknown[]): void {
  applyCallback({ ...win, callback: name }, false, ...args)
}

export const topWin = (): WindowRecord => ({ name: lastOf(shell.windows())?.name ?? shell.windowName })

export function callTopWinFunc(name: string, ...args: unknown[]): void {
  callGlobalFunc(topWin(), name, ...args)
}

/** Opens a page that may answer: never, once, or as often as its user likes. */
export function openForAnswer<Path extends RoutePath, Answer extends unknown[]>(
  path: Path,
  params: ParamsOf<Path>,
  onAnswer: (...answer: Answer) => unknown,
): void {
  routeForAnswer(path, params, defineCallback(onAnswer))
}

/** The callback that has had its last answer from this page, which is about to close. */
let answered: string | undefined

/**
 * Answers the page that opened this one. With `closeAfter`, the own frame (a popup) or the own window closes so
 * many milliseconds later, and a second tap until then answers nothing. Returns whether an answer was given:
 * without an opener that waits for one, none is.
 */
export function answerOpener(answer?: unknown, closeAfter?: { frame: number } | { window: number }): boolean {
  const { callback } = shell.pageParam()
  if (!isObject(callback)) return false
  const waiting = (callback as Partial<CallbackHandle>).callback
  if (waiting === answered) return false
  applyCallback(callback, false, ...(answer === undefined ? [] : [answer]))
  if (!closeAfter) return true
  answered = waiting
  if ('frame' in closeAfter) setTimeout(() => shell.closeFrame(), closeAfter.frame)
  else setTimeout(() => shell.closeWindow(), closeAfter.window)
  return true
}
