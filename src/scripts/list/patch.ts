import { getIndexFunc } from './getIndexFunc'

/** What changes in an element: the new fields, or a function that makes them of the old ones. */
export type Change<Item> = Partial<Item> | ((item: Readonly<Item>) => Partial<Item>)

export const changed = <Item>(item: Item, change: Change<Item>): Item => ({
  ...item,
  ...(typeof change === 'function' ? change(item) : change),
})

/** The list with a changed copy at this place; as it was where there is none. */
export const patchAt = <Item>(
  list: readonly Item[],
  place: number | undefined,
  change: Change<Item>,
): Item[] => list.map((item, index) => (index === place ? changed(item, change) : item))

/** The list with a changed copy of the first element that has this id, if one has it. */
export const patchById = <Item extends { id?: unknown }>(
  list: readonly Item[],
  id: unknown,
  change: Change<Item>,
): Item[] => patchAt(list, getIndexFunc.getIndexById(id, list), change)

/** Counts up or down, never below 0. A shortened count such as "1.2k" stays: one more does not show. */
export function stepCount<Count extends number | string>(count: Count, by: 1 | -1): Count {
  const value = Number(count)
  if (!Number.isInteger(value)) return count
  const stepped = Math.max(0, value + by)
  return (typeof count === 'string' ? String(stepped) : stepped) as Count
}
