import { defineRecord } from '@/packages/global-data'

/** The filter group that is open in a header's filter row. */
export const ClasslySelectedPop = defineRecord('ClasslySelectedPop', { chooseType: '' })
