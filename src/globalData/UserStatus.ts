import { defineRecord } from '@/packages/global-data'

/** The signed-in user as the service sends it, with the service's field names. */
export interface UserRecord {
  id: number
  nickname?: string
  phone?: string
  email?: string
  gender?: string
  age?: number | null
  birthday?: number
  summary?: string
  avatar_url?: { s?: string; m?: string; b?: string; o?: string } | null
  province_name?: string
  city_name?: string
  county_name?: string
  pushid?: string
  push?: number
  wallet_balance?: number
  [field: string]: unknown
}

/** `info` is absent when nobody is logged in. */
export const UserStatus = defineRecord<{ info: UserRecord | null }>(
  'UserStatus',
  { info: null },
  { persistent: true },
)
