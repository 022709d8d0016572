import { defineRecord } from '@/packages/global-data'

/**
 * "Bearer " and the service's token, and the id of the user who has logged in with it. Both are empty when nobody
 * is logged in. A login from before the app kept the id has none until the user's record is loaded.
 */
export const UserToken = defineRecord(
  'UserToken',
  { token: '', userId: '' },
  { persistent: true, credential: true },
)
