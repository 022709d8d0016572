/** Binary fractions miss decimal ones by far less than this many places show. */
const exactPlaces = 6

/** Cuts a number after so many decimals, as on paper: 0.29 × 100 gives 29, and not 28.99…. */
export const cut = (value: number, places = 0): number => {
  const scale = 10 ** places
  return Math.trunc(Number((value * scale).toFixed(exactPlaces))) / scale
}

export const within = (value: number, least: number, most: number): number =>
  Math.max(least, Math.min(value, most))
