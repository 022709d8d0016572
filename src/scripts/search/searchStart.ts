import { reactive, shallowRef } from 'vue'
import { HistoryWordsInfo } from '@/globalData/HistoryWords'
import { Mappable, text } from '@/packages/mappable'
import { saveSearchWord } from '@/scripts/func/saveSearchWord'
import { loadPage } from '@/scripts/request/call'
import { homeClient } from '@/services/api/homeClient'

interface SearchWord {
  word: string
}

export interface SearchStart {
  /** What many users look for. */
  readonly hotWords: readonly SearchWord[]
  /** What this user has looked for, the oldest first. */
  readonly history: readonly SearchWord[]
  loadHotWords(): Promise<void>
  /** Opens what there is for a word. */
  open(word: string): void
  /** Does the same for a word that was typed, and remembers it. */
  search(word: string): void
  clearHistory(): void
}

/** Milliseconds until the results cover the page. Saved earlier, the word would be seen to join the others. */
const savingDelay = 500

/** The words with which a user can begin a search. */
export function searchStart(options: {
  /** Narrows the hot words to what the search finds. */
  query?: { type: string }
  open: (word: string) => void
}): SearchStart {
  const { query = {}, open } = options
  const hotWords = shallowRef<SearchWord[]>([])
  const storedWords = () => HistoryWordsInfo.val('historyWordsList')
  const history = shallowRef(storedWords())

  return reactive({
    hotWords,
    history,
    open,
    async loadHotWords() {
      const page = await loadPage(homeClient.getHotSearchList(query), new Mappable({ word: text }))
      if (page) hotWords.value = page.list
    },
    search(word: string) {
      open(word)
      setTimeout(() => {
        saveSearchWord(word)
        history.value = storedWords()
      }, savingDelay)
    },
    clearHistory() {
      HistoryWordsInfo.val('historyWordsList', [])
      history.value = []
    },
  })
}
