import { expect, test } from 'vitest'
import { readable } from './contrast'

const white = 'rgb(255, 255, 255)'
const dark = 'rgb(51, 51, 51)'
const black = 'rgb(0, 0, 0)'

test.each([
  // Dark enough on white as it is.
  ['#000000', black, white, black],
  ['#1f5fa8', 'rgb(31, 95, 168)', white, 'rgb(31, 95, 168)'],
  ['#767676', 'rgb(118, 118, 118)', white, 'rgb(118, 118, 118)'],
  // White on it can't be read, nor it on white.
  ['#fff', white, dark, 'rgb(118, 118, 118)'],
  ['#FFF3B0', 'rgb(255, 243, 176)', dark, 'rgb(125, 119, 84)'],
  // White stands out from it, but it is too light for small text on white.
  ['#ff0000', 'rgb(255, 0, 0)', white, 'rgb(238, 0, 0)'],
  ['#f4784a', 'rgb(244, 120, 74)', white, 'rgb(187, 90, 54)'],
  // As an editor may also write it.
  ['white', white, dark, 'rgb(118, 118, 118)'],
  [' rgb(31 95 168) ', 'rgb(31, 95, 168)', white, 'rgb(31, 95, 168)'],
  ['transparent', white, dark, 'rgb(118, 118, 118)'],
  ['#ffffff00', white, dark, 'rgb(118, 118, 118)'],
  // No colour at all.
  ['', black, white, black],
  ['ff7a45', black, white, black],
  ['#12', black, white, black],
  ['url(/picture.png)', black, white, black],
  ['red;background:blue', black, white, black],
])('%j is drawn as %s under text in %s, and is %s on white', (colour, ground, textOnIt, textOnWhite) => {
  expect(readable(colour)).toEqual({ ground, textOnIt, textOnWhite })
})
