/** Ids cross pages and the service as numbers and as text alike; both name the same thing. */
const sameId = (one: unknown, other: unknown) => one != null && other != null && String(one) === String(other)

export const getIndexFunc = {
  /** The first element whose field holds the id, if there is one. */
  getIndexById<Item extends object>(
    id: unknown,
    list: readonly Item[],
    attribute: string = 'id',
  ): number | undefined {
    const index = list.findIndex((item) => sameId((item as Record<string, unknown>)[attribute], id))
    return index < 0 ? undefined : index
  },
}
