import type { ConnectionType, ShellError } from '@/packages/shell/contract'

export type PaymentOutcome = 'ask' | 'paid' | 'late' | 'failed' | 'cancelled'
export type PermissionChoice = 'granted' | 'ask' | 'refused' | 'never'

/** What may be set from the phone's address and, while it runs, by tests. */
export interface Settings {
  system: 'android' | 'ios'
  version: string
  channel: string
  device: string
  model: string
  connection: ConnectionType
  /** Safe-area insets in pixels. */
  top: number
  bottom: number
  /** "off" leaves out every animation of windows and frames. */
  motion: 'on' | 'off'
  /** "off" starts without the launch picture. */
  launch: 'on' | 'off'
  /** A page to open directly, by its path below "pages/", instead of starting the app. */
  page: string
  /** The record that the directly opened page receives. */
  params: Record<string, unknown>
  /** Shows the screen alone, without the phone's body. */
  bare: boolean
  /** What else the phone offers: "wx", "qq" and "weibo" are other apps, "carrier" logs in with one key. */
  apps: string[]
  /** What the user has chosen so far; everything else is granted. */
  permissions: Partial<Record<string, PermissionChoice>>
  /** What becomes of payments, where the user isn't asked. "late": nobody knows until some time afterwards. */
  payment: PaymentOutcome
  /** Fixed answers of native modules, by "module.operation". */
  answers: Record<string, ModuleAnswer>
}

export interface ModuleAnswer {
  result?: Record<string, unknown>
  error?: ShellError
}

const pairs = (text: string) =>
  text.split(',').flatMap((pair) => {
    const [name, value] = pair.split(':')
    return name && value ? [[name, value] as const] : []
  })

const record = (text: string | null): Record<string, unknown> => (text ? JSON.parse(text) : {})

/**
 * Reads the settings from an address such as `/?system=ios&connection=none&permissions=camera:refused` or
 * `/?ShanYan.checkEnvAvailable={"result":{"success":true}}`.
 */
export function readSettings(search: string, narrow: boolean): Settings {
  const query = new URLSearchParams(search)
  const text = (name: string, other: string) => query.get(name) ?? other
  const bare = query.has('bare') ? query.get('bare') !== '0' : narrow
  const chosen = pairs(text('permissions', '')) as [string, PermissionChoice][]
  return {
    system: query.get('system') === 'ios' ? 'ios' : 'android',
    version: text('version', '1.0.0'),
    channel: text('channel', 'web'),
    device: text('device', 'browser-phone'),
    model: text('model', 'Browser'),
    connection: text('connection', 'wifi') as ConnectionType,
    top: Number(text('top', bare ? '0' : '40')),
    bottom: Number(text('bottom', '0')),
    motion: query.get('motion') === 'off' ? 'off' : 'on',
    launch: query.get('launch') === 'off' ? 'off' : 'on',
    page: text('page', ''),
    params: record(query.get('params')),
    bare,
    apps: text('apps', 'wx,qq,weibo').split(',').filter(Boolean),
    permissions: Object.fromEntries(chosen),
    payment: text('payment', 'ask') as PaymentOutcome,
    answers: Object.fromEntries(
      [...query].flatMap(([name, value]) => (name.includes('.') ? [[name, record(value)]] : [])),
    ),
  }
}
