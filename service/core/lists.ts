import type { Call } from './call.ts'
import { missing } from './refusal.ts'

export interface Listed<Item> {
  list: Item[]
  total: number
}

/** One page of the items, as `limit` and `page` ask; all of them when no limit is given. */
export function page<Item, Shown>(
  call: Call,
  items: readonly Item[],
  show: (item: Item) => Shown,
): Listed<Shown> {
  const limit = call.number('limit') || items.length
  const start = (Math.max(call.number('page'), 1) - 1) * limit
  return { list: items.slice(start, start + limit).map(show), total: items.length }
}

export function find<Item extends { id: number }>(items: readonly Item[], id: number): Item {
  return items.find((item) => item.id === id) ?? missing()
}

/** The item at the seed's place, counted round and round. */
export function pick<Item>(items: readonly Item[], seed: number): Item {
  const item = items[((seed % items.length) + items.length) % items.length]
  if (item === undefined) throw new Error('Nothing to pick from')
  return item
}

export function take<Item>(items: readonly Item[], count: number, seed: number): Item[] {
  return Array.from({ length: Math.min(count, items.length) }, (_, step) => pick(items, seed + step))
}

/** The newest first; of one second, what was written last. */
export const newest = <Item extends { id: number; time: number }>(items: readonly Item[]): Item[] =>
  items.toSorted((one, other) => other.time - one.time || other.id - one.id)
