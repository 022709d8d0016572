/** The paging of one list: which page to ask for next, and whether there is one. */
export class Pageable<Item> {
  list: Item[] = []
  /** True once the last page has arrived. */
  noMore = false
  /** How many items all pages hold, as last reported. */
  totalPage = 0
  private page = 1

  constructor(readonly NoP = 10) {}

  nextPageIndex(): number {
    return Math.ceil(this.list.length / this.NoP) + 1
  }

  /** Takes a loaded page, in place of the list when `refresh` is true. An absent page is an empty one. */
  append(data: readonly Item[] | null | undefined, refresh: boolean, total?: number | null) {
    const loaded = data ?? []
    this.list = refresh ? [...loaded] : [...this.list, ...loaded]
    this.noMore = total ? this.list.length === total : loaded.length !== this.NoP
    this.totalPage = total ?? 0
  }

  /** For a list that merges several answers, so that its length does not tell the page. */
  nextPageIndexByTotal(refresh: boolean): number {
    if (refresh) this.page = 1
    else if (this.list.length < this.totalPage) this.page += 1
    return this.page
  }
}
