/**
 * Holds the fixed colour sets that pictures are drawn with and hands them out in two ways: by
 * name, or by a number that picks one of the daytime sets.
 */
export interface Palette {
  /** The ground's light and its deeper end. */
  light: string
  ground: string
  main: string
  deep: string
  accent: string
}

const palettes = {
  mint: { light: '#eefaec', ground: '#c5ebcf', main: '#5cc08c', deep: '#2c8a66', accent: '#ffb867' },
  sky: { light: '#edf7fe', ground: '#bfe0f6', main: '#5cabe4', deep: '#2c70b0', accent: '#ffc46b' },
  peach: { light: '#fff4ec', ground: '#ffd8c2', main: '#f78f6d', deep: '#c95c3c', accent: '#66c2a5' },
  rose: { light: '#fff1f3', ground: '#fbcfd6', main: '#ef7186', deep: '#c2435d', accent: '#ffbf66' },
  lilac: { light: '#f5f2fe', ground: '#d8cff6', main: '#9683de', deep: '#5f4cae', accent: '#ffb98a' },
  sand: { light: '#fffaec', ground: '#f8e4b4', main: '#ecb14d', deep: '#b0751d', accent: '#63b899' },
  teal: { light: '#ecfaf9', ground: '#b5e5e2', main: '#41b6b1', deep: '#1c807d', accent: '#ff9f7f' },
  night: { light: '#8793d6', ground: '#4a579f', main: '#ffe19a', deep: '#2f3a78', accent: '#ffb98a' },
} satisfies Record<string, Palette>

export type PaletteName = keyof typeof palettes

export const paletteOf = (name: PaletteName): Palette => palettes[name]

/**
 * Keeps the order of declaration, so adding or moving a palette changes which colours a seed gets.
 */
const byDay = Object.values(palettes).filter((palette) => palette !== palettes.night)
/**
 * With seven palettes left, seed 11 gives index 4, lilac. A negative or fractional seed can miss
 * the list and then falls back to mint.
 */
export const paletteFor = (seed: number): Palette => byDay[seed % byDay.length] ?? palettes.mint
