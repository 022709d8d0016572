/** Whether the table has this name, which came from outside and may be `constructor` or another that every object has. */
export const isOwnName = <Table extends object>(table: Table, name: unknown): name is keyof Table & string =>
  typeof name === 'string' && Object.prototype.hasOwnProperty.call(table, name)

export const ownEntry = <Table extends object>(
  table: Table,
  name: unknown,
): Table[keyof Table] | undefined => (isOwnName(table, name) ? table[name] : undefined)
