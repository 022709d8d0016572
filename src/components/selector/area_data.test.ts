/*
 * Checks the tree of areas by flattening it into chains of province, city and county codes.
 */
import { expect, test } from 'vitest'
import { area_data } from './area_data'

/**
 * A province or city without `childs` throws here, before any test runs.
 */
const chains = area_data.flatMap((province) =>
  province.childs!.flatMap((city) =>
    city.childs!.map((county) => [province, city, county].map(({ id }) => id.code)),
  ),
)

test('there are three levels everywhere, and each code begins like those above it', () => {
  const other = chains.filter(
    ([province, city, county = '']) =>
      province !== `${county.slice(0, 2)}0000` || city !== `${county.slice(0, 4)}00`,
  )
  expect(other).toEqual([])
  expect(new Set(chains.map(([province]) => province)).size).toBe(34)
})

// Hong Kong and Macau repeat the region's code as the city: 810001 yields 810000 from its first
// two digits and from its first four.
test.each([
  ['东城区', '110000 110100 110101'],
  ['中西区', '810000 810000 810001'],
  ['花地玛堂区', '820000 820000 820001'],
])('%s has the codes that a location there has', (_name, codes) => {
  expect(chains.map((chain) => chain.join(' '))).toContain(codes)
})
