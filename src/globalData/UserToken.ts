import { defineRecord } from '@/packages/global-data'

/** "Bearer " and the service's token; empty when nobody is logged in. */
export const UserToken = defineRecord('UserToken', { token: '' }, { persistent: true, credential: true })
