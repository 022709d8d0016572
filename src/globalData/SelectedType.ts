/*
 * Shares a request to clear a selected type; empty means none.
 */
import { defineRecord } from '@/packages/global-data'

export const SelectedType = defineRecord<{
  selectedType: '' | 'clearSelectedType' | 'clearSelectedType-course' | 'clearSelectedType-living'
}>('SelectedType', { selectedType: '' })
