import { defineRecord } from '@/packages/global-data'

/** A post was published, deleted, praised, collected, commented or shared. */
export const HealthyCircleInfo = defineRecord<{ timestamp: number | '' }>('HealthyCircleInfo', {
  timestamp: '',
})
