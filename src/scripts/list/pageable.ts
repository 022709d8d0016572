/** A list that arrives page by page, and whether there is more of it. */
export class Pageable<Item> {
  list: Item[] = []
  /** True once the last page has arrived. */
  noMore = false
  /** How many items all pages hold, as last reported. Nobody knows before the first page. */
  totalPage: number | undefined

  constructor(readonly NoP = 10) {}

  /**
   * Takes a loaded page, in place of the list when `refresh` is true. An absent page is an empty one. `limit`: how many
   * items were asked for, if they were those of several pages.
   */
  append(
    data: readonly Item[] | null | undefined,
    refresh: boolean,
    total?: number | null,
    limit = this.NoP,
  ) {
    const loaded = data ?? []
    // Of several pages, the service may send fewer items than asked for though it has more. They are all there are if
    // the list was whole before and has not shrunk; otherwise the next page tells.
    const isLast =
      limit > this.NoP
        ? this.noMore && loaded.length >= this.list.length && loaded.length < limit
        : loaded.length !== this.NoP
    this.list = refresh ? [...loaded] : [...this.list, ...loaded]
    this.noMore = total ? this.list.length === total : isLast
    this.totalPage = total ?? 0
  }
}
