import { defineRecord } from '@/packages/global-data'

/** Whether the last request for the record of the signed-in user brought nothing. Until it has ended, it has not failed. */
export const UserFailure = defineRecord('UserFailure', { hasFailed: false })
