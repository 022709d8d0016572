import { defineRecord } from '@/packages/global-data'

/**
 * "Bearer " and the service's token, and the id of the user whose it is. Both are empty when nobody is logged in; the id
 * may also be missing for a login from before it was kept, until the user's record is there.
 */
export const UserToken = defineRecord(
  'UserToken',
  { token: '', userId: '' },
  { persistent: true, credential: true },
)
