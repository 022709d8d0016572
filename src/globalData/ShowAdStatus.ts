import { defineRecord } from '@/packages/global-data'

/** Whether the current start-up advert may still be shown. */
export const ShowAdStatus = defineRecord('ShowAdStatus', { show: true }, { persistent: true })
