import { loadUser } from '@/scripts/account/reloadUser'
import { signedInUser } from '@/scripts/account/useUser'
import type { UserInfo } from '@/services/models/common/userInfo'

/**
 * Whether the user's gold beans pay a price. Nobody is refused by an old record, since they may have bought some
 * meanwhile. Absent when it could not be loaded; the user has then been told.
 */
export async function affords(price: number): Promise<boolean | undefined> {
  const pays = (user?: UserInfo) => user && Number(user.walletBalance) >= price
  return pays(signedInUser()) || pays(await loadUser())
}
