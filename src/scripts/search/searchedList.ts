import { ref } from 'vue'
import { PageHandleStatus } from '@/globalData/PageHandleStatus'
import { searchKeyWodsInfo } from '@/globalData/SearchWordInfo'
import { watchRecord } from '@/packages/global-data'
import { CallWindowFunction } from '@/packages/remote-func'
import { pagedList, type ListOptions, type PagedList } from '@/scripts/list/pagedList'

interface SearchOptions<Item extends object> extends ListOptions<Item> {
  /** An empty search counts, too, but loads nothing by itself: the next `reload` is for it. */
  takesEmpty?: boolean
}

/**
 * What a tab of a result window has found for the word in the window's header. It begins anew with every search, here
 * or elsewhere, and when the user has followed something that it may show.
 */
export function searchedList<Item extends object>({
  takesEmpty,
  query,
  ...options
}: SearchOptions<Item>): {
  hits: PagedList<Item>
  /** Loads the first page for the latest word. */
  reload: () => Promise<void>
  /** Loads the rows anew for their own word, since something in them may have changed. */
  renew: () => Promise<void>
  /** Begins anew with another word. */
  search: (word: string) => Promise<void>
} {
  /** The word that the rows were found for. Further pages are asked for it, too, whatever was searched since. */
  const keywords = ref('')
  let latest: string | undefined
  const hits = pagedList({ ...options, query: () => ({ keywords: keywords.value, ...query?.() }) })

  async function reload() {
    if (latest === undefined) {
      // The header knows the latest word: the one that opened the window may be old by now.
      const shown = await CallWindowFunction('searchedWord')
      latest ??= shown
    }
    keywords.value = latest
    await hits.refresh()
  }

  const renew = () => (hits.started ? hits.renew() : reload())
  const search = (word: string) => {
    latest = word
    return reload()
  }

  watchRecord(searchKeyWodsInfo, () => {
    const word = searchKeyWodsInfo.val('keyWords')
    if (word) void search(word)
    else if (takesEmpty) latest = word
  })
  watchRecord(PageHandleStatus, renew)

  return { hits, reload, renew, search }
}
