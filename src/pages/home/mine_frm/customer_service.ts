/*
 * Opens the native chat and hands it the user's name, address, picture, phone and gender before it
 * is shown. A missing user record is loaded first, and simultaneous taps share one run through
 * `once`.
 */
import { UserStatus, type UserRecord } from '@/globalData/UserStatus'
import { shell } from '@/packages/shell'
import { loadUser } from '@/scripts/account/reloadUser'
import { once } from '@/scripts/request/once'
import { withOverlay } from '@/scripts/request/overlay'
import { UserInfo } from '@/services/models/common/userInfo'

const genders: Record<string, string> = { m: '男', w: '女' }

/** Opens the chat with the customer service, which learns who is asking. */
export const openCustomerService = () =>
  once(openChat, '', async () => {
    if (!UserStatus.val('info')) await withOverlay(loadUser)
    // Read again, since loading may have filled it. If it is still empty, the chat stays closed.
    const info = UserStatus.val('info')
    if (info) openChat(info)
  })

function openChat(info: UserRecord) {
  const chat = shell.nativeModule('meiQia')
  // Without the native module nothing opens.
  if (!chat) return
  const { id, showname, nickname, provinceName, cityName, countyName, phone, gender } = UserInfo.map(info)
  chat.setTitleColor({ color: '#000' })
  chat.setTitleBarColor({ color: '#fff' })
  chat.setClientInfo({
    name: showname || nickname || '未完善',
    address: provinceName + cityName + countyName,
    avatar: info.avatar_url?.o ?? '',
    tel: phone,
    gender: genders[gender] ?? '未完善',
  })
  chat.setLoginCustomizedId({ id: String(id) })
  chat.show({ showAvatar: true })
}
