import { UserStatus } from '@/globalData/UserStatus'
import { shell } from '@/packages/shell'
import { UserInfo } from '@/services/models/common/userInfo'

const genders: Record<string, string> = { m: '男', w: '女' }

/** Opens the chat with the customer service, which learns who is asking. */
export function openCustomerService() {
  const info = UserStatus.val('info')
  const chat = shell.nativeModule('meiQia')
  if (!info || !chat) return
  const { id, showname, nickname, provinceName, cityName, countyName, phone, gender } = UserInfo.map(info)
  chat.setTitleColor?.({ color: '#000' })
  chat.setTitleBarColor?.({ color: '#fff' })
  chat.setClientInfo?.({
    name: showname || nickname || '未完善',
    address: provinceName + cityName + countyName,
    avatar: info.avatar_url?.o ?? '',
    tel: phone,
    gender: genders[gender] ?? '未完善',
  })
  chat.setLoginCustomizedId?.({ id: String(id) })
  chat.show?.({ showAvatar: true })
}
