import { defineRecord } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'

/** The health test that the user has taken last. */
export const TakenTest = defineRecord<{ id: Id }>('TakenTest', { id: '' })
