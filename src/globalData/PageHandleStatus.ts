import { defineRecord } from '@/packages/global-data'

/** "change" is written after the user followed or unfollowed a disease, symptom or drug. */
export const PageHandleStatus = defineRecord<Record<'subDiseaseStatus' | 'subDrugStatus', 'change' | null>>(
  'PageHandleStatus',
  { subDiseaseStatus: null, subDrugStatus: null },
)
