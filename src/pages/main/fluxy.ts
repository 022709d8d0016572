import { AdData } from '@/globalData/AdData'
import { ShowAdStatus } from '@/globalData/ShowAdStatus'
import { UserToken } from '@/globalData/UserToken'
import { route } from '@/packages/route-func'
import { updateUserStatus } from '@/scripts/account/login'
import { load } from '@/scripts/request/call'
import { homeClient } from '@/services/api/homeClient'
import { myClient } from '@/services/api/myClient'
import { AdSource } from '@/services/models/common/adSourceModel'

/** Shows the start-up advert, unless its picture is one that the user has had enough of. */
export async function showAdvert() {
  const advert = await load(homeClient.getAdSource(), AdSource)
  if (!Number(advert?.status)) return
  if (AdData.val('image') !== advert?.image) {
    ShowAdStatus.val('show', true)
    AdData.val('image', advert?.image ?? '')
  }
  if (ShowAdStatus.val('show')) route('/ad_pop', { ...advert })
}

export function refreshUnread() {
  if (!UserToken.val('token')) return
  updateUserStatus()
  void load(myClient.getUnreadMessageData())
}
