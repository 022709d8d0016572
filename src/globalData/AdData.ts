import { defineRecord } from '@/packages/global-data'

/** The picture of the last start-up advert that was shown. */
export const AdData = defineRecord('AdData', { image: '' }, { persistent: true })
