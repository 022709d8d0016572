import type { PhoneLine, PhoneOperations } from '@/packages/shell/phone_binding'
import type { Page } from './page'
import type { Post } from './tasks'

/** Gives a page its line to the phone's operations: everything crosses it as text. */
export function lineFor(page: Page, operations: PhoneOperations, post: Post): PhoneLine {
  const known = new Map<string, unknown>(Object.entries(operations))
  return {
    operations: [...known.keys()],
    run(name, text, receivers = []) {
      const operation = known.get(name)
      if (page.state === 'ended' || typeof operation !== 'function') return undefined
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
