import { defineRecord } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'

/** The service sends numbers as text, too. */
type Count = number | string

/** The signed-in user as the service sends it, with the service's field names. */
export interface UserRecord {
  id: Id
  nickname?: string
  phone?: string
  email?: string
  gender?: string
  age?: Count | null
  birthday?: Count
  summary?: string
  avatar_url?: { s?: string; m?: string; b?: string; o?: string } | null
  province_name?: string
  city_name?: string
  county_name?: string
  pushid?: string
  push?: Count
  wallet_balance?: Count
  [field: string]: unknown
}

/** `info` is absent when nobody is logged in. */
export const UserStatus = defineRecord<{ info: UserRecord | null }>(
  'UserStatus',
  { info: null },
  { persistent: true },
)
