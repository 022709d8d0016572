import type { PhoneModule } from './module'

/** Outlives the app. */
const place = 'clipboard'

/** Puts a text there as another app would. */
export const copyText = (text: string): void => sessionStorage.setItem(place, text)

export const clipBoard = (): PhoneModule<'clipBoard'> => ({
  get: (_params, answer) => answer({ value: sessionStorage.getItem(place) ?? '' }),
  set: ({ value }, answer) => {
    copyText(value)
    answer({ status: true })
  },
})
