/**
 * Reads the final item by its index; an empty list gives undefined.
 */
export const lastOf = <Item>(list: readonly Item[]): Item | undefined => list[list.length - 1]
