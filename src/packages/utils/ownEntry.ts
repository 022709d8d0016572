/** The entry of a table by a name from outside, which may be none of its names, or one that every object has. */
export const ownEntry = <Table extends object>(
  table: Table,
  name: unknown,
): Table[keyof Table] | undefined =>
  typeof name === 'string' && Object.hasOwn(table, name) ? table[name as keyof Table] : undefined
