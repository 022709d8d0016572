import { defineRecord } from '@/packages/global-data'

/**
 * Whether the last request for the record of the signed-in user brought nothing. Until it has ended, it has not failed.
 * `asked` counts these requests, since several may be on their way.
 */
export const UserFailure = defineRecord('UserFailure', { asked: 0, hasFailed: false })
