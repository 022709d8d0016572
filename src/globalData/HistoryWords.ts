import { defineRecord } from '@/packages/global-data'

/** The words searched on this device, oldest first, each once. */
export const HistoryWordsInfo = defineRecord<{ historyWordsList: { word: string }[] }>(
  'HistoryWordsInfo',
  { historyWordsList: [] },
  { persistent: true },
)
