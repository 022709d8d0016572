import { getIndexFunc } from './getIndexFunc'

/** Replaces the first element with this id by a changed copy, if the list still has one. */
export function patchById<Item extends { id?: unknown }>(
  list: Item[],
  id: unknown,
  change: Partial<Item> | ((item: Item) => Partial<Item>),
): void {
  const index = getIndexFunc.getIndexById(id, list)
  const item = index === undefined ? undefined : list[index]
  if (index === undefined || !item) return
  list[index] = { ...item, ...(typeof change === 'function' ? change(item) : change) }
}

/** Counts up or down, never below 0. A shortened count such as "1.2k" stays: one more does not show. */
export function stepCount<Count extends number | string>(count: Count, by: 1 | -1): Count {
  const value = Number(count)
  if (!Number.isInteger(value)) return count
  const stepped = Math.max(0, value + by)
  return (typeof count === 'string' ? String(stepped) : stepped) as Count
}
