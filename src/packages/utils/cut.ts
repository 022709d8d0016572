/** Rounding to so many places removes what a computer's fractions are off by, such as 28.999999999999996 for 29. */
const exactPlaces = 6

/** Cuts a number after so many decimals, as on paper: 0.29 × 100 gives 29. */
export const cut = (value: number, places = 0): number => {
  const scale = 10 ** places
  return Math.trunc(Number((value * scale).toFixed(exactPlaces))) / scale
}

export const clamp = (value: number, least: number, most: number): number =>
  Math.max(least, Math.min(value, most))
