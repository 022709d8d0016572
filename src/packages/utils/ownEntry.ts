/** Looks up a name that came from outside, which may be `constructor` or another name that every object has. */
export const ownEntry = <Table extends object>(
  table: Table,
  name: unknown,
): Table[keyof Table] | undefined =>
  typeof name === 'string' && Object.hasOwn(table, name) ? table[name as keyof Table] : undefined
