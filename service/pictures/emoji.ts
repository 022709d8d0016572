import { createRequire } from 'node:module'

interface Icons {
  icons: Record<string, { body: string }>
}

/** Faces first, the ill ones among them, then what people send each other, by their code points. */
const blocks: [first: number, last?: number][] = [
  [0x1f600, 0x1f644],
  [0x1f910, 0x1f917],
  [0x1f920, 0x1f92f],
  [0x1f44d],
  [0x1f44f],
  [0x1f4aa],
  [0x1f64f],
  [0x1f339],
  [0x1f389],
  [0x2764],
]

let drawings: string[] | undefined

/** Reads the large collection only once somebody looks at an emoji. */
function load(): string[] {
  const require = createRequire(import.meta.url)
  const { icons } = require('@iconify-json/fluent-emoji-flat/icons.json') as Icons
  const names = require('@iconify-json/fluent-emoji-flat/chars.json') as Record<string, string>
  return blocks.flatMap(([first, last = first]) =>
    Array.from({ length: last - first + 1 }, (_, index) => {
      const name = names[(first + index).toString(16)] ?? ''
      return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 32 32">${icons[name]?.body}</svg>`
    }),
  )
}

/** The picture of an emoji that comments may hold; there are 100, from 0 on. */
export const drawEmoji = (index: number): string | undefined => (drawings ??= load())[index]
