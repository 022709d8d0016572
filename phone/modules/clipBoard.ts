import type { PhoneModule } from './module'

let text = ''

export const clipBoard = (): PhoneModule => ({
  get: (_params, answer) => answer({ value: text }),
  set: ({ value }, answer) => {
    text = String(value ?? '')
    answer({ status: true })
  },
})
