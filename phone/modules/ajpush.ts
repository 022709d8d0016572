import { noted, type Answer, type ModuleTools, type PhoneModule } from './module'

let listener: Answer = () => {}

/** Delivers a push message, as if the push service had sent it. */
export const deliverPush = (message: Record<string, unknown>): void => listener(message)

/** The push module's code for a phone that can't reach the push service. */
const timedOut = 6002

export const ajpush = ({ online }: ModuleTools): PhoneModule => ({
  setListener: (_params, answer) => {
    listener = answer
  },
  clearNotification: noted,
  setBadge: noted,
  onResume: noted,
  onPause: noted,
  bindAliasAndTags: (_params, answer) => answer({ statusCode: online() ? 0 : timedOut }),
})
