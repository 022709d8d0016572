import type { PhoneModule } from './module'

let text = ''

/** Puts a text there as another app would. */
export const copyText = (copied: string): void => void (text = copied)

export const clipBoard = (): PhoneModule => ({
  get: (_params, answer) => answer({ value: text }),
  set: ({ value }, answer) => {
    text = String(value ?? '')
    answer({ status: true })
  },
})
