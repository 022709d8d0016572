import { AjPushPermissionStatus } from '@/globalData/AjPushPermissionStatus'
import { UserStatus } from '@/globalData/UserStatus'
import { CallRemoteFunction } from '@/packages/remote-func'
import { routeLink } from '@/packages/route-func'
import { shell, type PhoneEvents, type PushMessage } from '@/packages/shell'
import { updateUserStatus } from '@/scripts/account/login'
import { notification, offerNotifications, permission } from '@/scripts/tool/permission'
import { publicClient } from '@/services/api/publicClient'

/** Takes the place of the user's own alias on a device where nobody is logged in. */
const nobodysAlias = 'abc1234567890'
const bindingTries = 2

const updateMessages = () => void publicClient.getUnreadMessageData().catch(() => undefined)

/** Carries out push messages, and tells the push module who uses the device. */
export class ajPushService {
  private readonly module = shell.nativeModule('ajpush')
  private alias = ''

  /** Whether notifications may be shown. The app asks by itself once; a refusal is remembered. */
  static async requestPermision(): Promise<boolean> {
    if (shell.permission('notification')?.granted) return true
    if (AjPushPermissionStatus.val('cancel')) return false
    return offerNotifications(() => AjPushPermissionStatus.val('cancel', true))
  }

  initJPush() {
    void permission.checkAndGetPermissions(notification, ['notification'])
    this.module?.setListener(undefined, (message) => this.onReceivedPushMsg(message))
    this.clearNotificationsAndBadges()
  }

  onReceivedPushMsg(message?: PushMessage) {
    if (!message?.extra) return
    const { type, param, data } = message.extra
    if (type === 'eliminate') void CallRemoteFunction('userLogout', { status: 'topBar' })
    else if (type === 'update' && param === 'user') updateUserStatus()
    else if (type === 'update' && param === 'message') updateMessages()
    else if (type === 'href' && typeof param === 'object' && param?.href) routeLink(param.href)

    for (const action of data?.actions ?? []) {
      if (action === 'userUpdate') updateUserStatus()
      else if (action === 'messageUpdate') updateMessages()
    }
  }

  /** The user has tapped a notification. */
  onNoticeClicked(event: PhoneEvents['noticeclicked']) {
    this.onReceivedPushMsg(event?.value)
  }

  /** The app may have been opened from a notification. */
  onAppIntent(event: PhoneEvents['appintent']) {
    this.onReceivedPushMsg(event?.appParam?.ajpush)
  }

  onAppResume() {
    this.clearNotificationsAndBadges()
    this.module?.onResume()
  }

  bindPushAlias() {
    const alias = UserStatus.val('info')?.pushid
    if (alias) this.bindAlias(alias, bindingTries)
  }

  unbindPushAlias() {
    this.bindAlias(nobodysAlias, bindingTries)
  }

  private clearNotificationsAndBadges() {
    this.module?.clearNotification({ id: -1 }, (answer) => {
      if (answer?.status && shell.device.systemType === 'ios') this.module?.setBadge({ badge: 0 })
    })
  }

  private bindAlias(alias: string, tries: number) {
    this.alias = alias
    this.module?.bindAliasAndTags({ alias }, (answer, error) => {
      if (answer?.statusCode === 0) return
      console.warn('push alias not bound', answer?.statusCode, error?.code)
      // By now another user may have logged in, whose alias a further try would replace.
      if (tries > 1 && this.alias === alias) this.bindAlias(alias, tries - 1)
    })
  }
}
