import { defineRecord } from '@/packages/global-data'

/** "Bearer " and the service's token, and the id of whose it is; both empty when nobody is logged in. */
export const UserToken = defineRecord(
  'UserToken',
  { token: '', userId: '' },
  { persistent: true, credential: true },
)
