import type { PhonePermission, PermissionState } from '@/packages/shell/contract'
import type { Dialogs } from './dialogs'
import type { Settings } from './settings'

const titles: Record<PhonePermission, string> = {
  notification: '发送通知',
  location: '获取位置信息',
  camera: '使用相机',
  photos: '访问相册',
  storage: '访问存储空间',
  microphone: '使用麦克风',
}

/** The phone's own prompt for what an app may do, and what the user answered. */
export class Permissions {
  constructor(
    private readonly settings: Settings,
    private readonly dialogs: Dialogs,
  ) {}

  state(name: PhonePermission): PermissionState | undefined {
    if (!Object.hasOwn(titles, name)) return undefined
    const choice = this.settings.permissions[name] ?? 'granted'
    // iPhones ask only once.
    const never = choice === 'never' || (choice === 'refused' && this.settings.system === 'ios')
    return { name, granted: choice === 'granted', undetermined: choice === 'ask', never }
  }

  /** Prompts unless it is granted: after a refusal, too, where a real phone sends its user to the settings. */
  async request(name: PhonePermission): Promise<PermissionState | undefined> {
    const known = this.state(name)
    if (!known || known.granted) return known
    const choices = [
      { text: '允许', choice: 'granted' },
      { text: '拒绝', choice: 'refused' },
      { text: '拒绝且不再询问', choice: 'never' },
    ] as const
    const offered = this.settings.system === 'ios' ? choices.slice(0, 2) : choices
    const title = `允许应用${titles[name]}？`
    const chosen = await this.dialogs.ask({ title, buttons: offered.map(({ text }) => text) })
    this.settings.permissions[name] = offered[chosen]?.choice ?? 'refused'
    return this.state(name)
  }
}
