/**
 * Looks up a name that came from outside. There is no entry for names that every object has, such as
 * `constructor`.
 */
export const ownEntry = <Table extends object>(
  table: Table,
  name: unknown,
): Table[keyof Table] | undefined =>
  typeof name === 'string' && Object.hasOwn(table, name) ? table[name as keyof Table] : undefined
