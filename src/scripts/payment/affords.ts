import { UserStatus } from '@/globalData/UserStatus'
import { loadUser } from '@/scripts/account/reloadUser'

const holds = (price: number) => Number(UserStatus.val('info')?.wallet_balance) >= price

/**
 * Whether the user's gold beans pay a price. Nobody is refused by an old record, since they may have bought some
 * meanwhile. Absent when it could not be loaded; the user has then been told.
 */
export async function affords(price: number): Promise<boolean | undefined> {
  if (holds(price)) return true
  return (await loadUser()) ? holds(price) : undefined
}
