import { UserStatus } from '@/globalData/UserStatus'
import { followRecord } from '@/packages/global-data'
import { UserInfo } from '@/services/models/common/userInfo'

/** The signed-in user as the record says now. */
export function signedInUser(): UserInfo | undefined {
  const info = UserStatus.val('info')
  return info ? UserInfo.map(info) : undefined
}

/** The signed-in user, followed through every change; absent while nobody is logged in. */
export const useUser = () => followRecord(UserStatus, signedInUser)
