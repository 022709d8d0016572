import { HistoryWordsInfo } from '@/globalData/HistoryWords'

/** Remembers a searched word, but no blank. One that is there already keeps its place. */
export function saveSearchWord(word: string) {
  const words = HistoryWordsInfo.val('historyWordsList')
  const isNew = word.trim() !== '' && words.every((entry) => entry.word !== word)
  HistoryWordsInfo.val('historyWordsList', isNew ? [...words, { word }] : words)
}
