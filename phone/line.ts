import type { PhoneLine, PhoneOperations } from '@/packages/shell/phone_binding'
import type { Page } from './page'
import type { Post } from './tasks'

/** What only reads is answered also to a page that is still seen leaving: its scripts run on, and would fail. */
const reads: readonly (keyof PhoneOperations)[] = [
  'pageParam',
  'getGlobalData',
  'getPreference',
  'getCredential',
  'windows',
  'windowHeight',
  'safeArea',
  'deviceFacts',
  'permission',
  'moduleOperations',
]

/** Gives a page its line to the phone's operations: everything crosses it as text. */
export function lineFor(page: Page, operations: PhoneOperations, post: Post): PhoneLine {
  const known = new Map<string, unknown>(Object.entries(operations))
  return {
    operations: [...known.keys()],
    run(name, text, receivers = []) {
      const operation = known.get(name)
      if (typeof operation !== 'function') return undefined
      if (page.state === 'ended' && !reads.some((read) => read === name)) return undefined
      const args: unknown[] = Object.assign([], JSON.parse(text))
      receivers.forEach((receive, position) => {
        if (!receive) return
        args[position] = (...values: unknown[]) => {
          const answer = JSON.stringify({ ...values })
          post(() => page.enter(() => receive(answer)))
        }
      })
      return JSON.stringify(Reflect.apply(operation, undefined, args))
    },
  }
}
