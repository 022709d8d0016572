import { noted, type Answer, type PhoneModule } from './module'

let listener: Answer = () => {}

/** Delivers a push message, as if the push service had sent it. */
export const deliverPush = (message: Record<string, unknown>): void => listener(message)

export const ajpush = (): PhoneModule => ({
  setListener: (_params, answer) => {
    listener = answer
  },
  clearNotification: noted,
  setBadge: noted,
  onResume: noted,
  onPause: noted,
  bindAliasAndTags: (_params, answer) => answer({ statusCode: 0 }),
})
