/** A list that arrives page by page, and whether there is more of it. */
export class Pageable<Item> {
  list: Item[] = []
  /** True once the last page has arrived. */
  noMore = false
  /** How many items all pages hold, as last reported. Nobody knows before the first page. */
  totalPage: number | undefined

  constructor(readonly NoP = 10) {}

  /** Takes a loaded page, in place of the list when `refresh` is true. An absent page is an empty one. */
  append(data: readonly Item[] | null | undefined, refresh: boolean, total?: number | null) {
    const loaded = data ?? []
    this.list = refresh ? [...loaded] : [...this.list, ...loaded]
    this.noMore = total ? this.list.length === total : loaded.length !== this.NoP
    this.totalPage = total ?? 0
  }
}
