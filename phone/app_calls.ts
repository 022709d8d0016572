/** An event by which something outside of the app has it open a page. */
export interface AppCall {
  name: 'appintent' | 'noticeclicked'
  payload: unknown
}

const place = 'call'

/** Keeps the call for an app that has yet to start. */
export const keepCall = (call: AppCall): void => sessionStorage.setItem(place, JSON.stringify(call))

/** What the app was started for, once. */
export function takeCall(): AppCall | undefined {
  const text = sessionStorage.getItem(place)
  sessionStorage.removeItem(place)
  return text ? JSON.parse(text) : undefined
}
