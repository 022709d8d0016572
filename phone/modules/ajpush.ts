import type { PushMessage, ShellCallback } from '@/packages/shell/contract'
import { noted, type ModuleTools, type PhoneModule } from './module'

let listener: ShellCallback<PushMessage> = () => {}

/** Delivers a push message, as if the push service had sent it. */
export const deliverPush = (message: PushMessage): void => listener(message)

/** The push module's code for a phone that can't reach the push service. */
const timedOut = 6002

export const ajpush = ({ online }: ModuleTools): PhoneModule<'ajpush'> => ({
  setListener: (_params, answer) => {
    listener = answer
  },
  clearNotification: noted,
  setBadge: noted,
  onResume: noted,
  bindAliasAndTags: (_params, answer) => answer({ statusCode: online() ? 0 : timedOut }),
})
