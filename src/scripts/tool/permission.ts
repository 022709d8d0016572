import { type PhonePermission, shell } from '@/packages/shell'
import { promisifyApi } from '@/packages/utils'

interface Refusal {
  name: PhonePermission
  /** The user has just said no; otherwise an earlier no is remembered, and the system was not asked. */
  justNow: boolean
}

const memoryOf = (name: string) => `neverAsk${name.charAt(0).toUpperCase()}${name.slice(1)}`

/** Asks for one permission; nothing when it is granted. */
async function refusalOf(name: PhonePermission, force: boolean): Promise<Refusal | undefined> {
  const state = shell.permission(name)
  if (!state) {
    // Some permissions exist on one system only: where there is nothing to ask, nothing is refused.
    console.warn(`Unknown permission name: ${name}`)
    return undefined
  }
  if (state.granted) return undefined
  if (!force && !state.undetermined && shell.getPreference(memoryOf(name))) return { name, justNow: false }

  const answer = await new Promise<typeof state | undefined>((resolve) =>
    shell.requestPermission(name, resolve),
  )
  if (answer?.granted) return undefined
  if (!answer) console.warn('Unknown permission error!')
  else if (answer.never || shell.device.systemType === 'ios') shell.setPreference(memoryOf(name), 'yes')
  return { name, justNow: true }
}

async function firstRefusal(names: PhonePermission[], forced?: string): Promise<Refusal | undefined> {
  for (const name of names) {
    const refusal = await refusalOf(name, name === forced)
    if (refusal) return refusal
  }
  return undefined
}

export const permission = {
  /**
   * Asks for permissions, given with their titles, in their order. The system is asked for the first one even
   * after an earlier refusal, unless it is in `notForceData`. For others, a dialog asks the user first then.
   */
  async checkAndGetPermissions(
    pers: Partial<Record<PhonePermission, string>>,
    notForceData: string[] = [],
  ): Promise<{ status: boolean }> {
    const names = Object.keys(pers) as PhonePermission[]
    let forced = names.find((name, index) => index === 0 && !notForceData.includes(name))
    for (;;) {
      const refusal = await firstRefusal(names, forced)
      if (!refusal) return { status: true }
      if (refusal.justNow) return { status: false }

      const msg = `需要「${pers[refusal.name]}」权限才能继续，\n是否前往设置？`
      const question = { title: '提醒', msg, buttons: ['去获取', '取消'] }
      const answer = await promisifyApi(shell.confirm)(question).catch(() => undefined)
      if (answer?.buttonIndex !== 1) return { status: false }
      forced = refusal.name
    }
  },
}

export const notification = { notification: '状态栏通知' }

/** Offers to switch notifications on, and tells whether they now are. */
export async function offerNotifications(onDecline?: () => void): Promise<boolean> {
  const answer = await promisifyApi(shell.confirm)({
    title: '提醒',
    msg: '开启「通知」，第一时间收到最新推送',
    buttons: ['去开启', '取消'],
  }).catch(() => undefined)
  if (answer?.buttonIndex === 2) onDecline?.()
  return answer?.buttonIndex === 1 && (await permission.checkAndGetPermissions(notification)).status
}
