import { HistoryWordsInfo } from '@/globalData/HistoryWords'

/** Remembers a searched word. One that is there already keeps its place. */
export function saveSearchWord(word: string) {
  const words = HistoryWordsInfo.val('historyWordsList')
  const known = !word || words.some((entry) => entry.word === word)
  HistoryWordsInfo.val('historyWordsList', known ? words : [...words, { word }])
}
