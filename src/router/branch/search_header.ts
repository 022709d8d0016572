/*
 * Lists two windows by folder alone; names follow from the keys.
 */
import type { WindowTable } from '../entry'

export const searchHeader = {
  homepage_search_bar: { in: 'home_page' },
  recommend_search: { in: 'disease' },
} satisfies WindowTable
