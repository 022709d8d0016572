import { defineSignal } from '@/packages/global-data'

/** A post was published, deleted, praised, collected, commented or shared. */
export const HealthyCircleInfo = defineSignal('HealthyCircleInfo')
