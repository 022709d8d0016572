import { expect, test, vi } from 'vitest'
import { UserStatus } from '@/globalData/UserStatus'
import type { NativeModule } from '@/packages/shell'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { startPush } from './push'

test('messages arrive in all their ways, and the alias of the device goes with the login', async () => {
  type Listener = (message: object) => void
  let receive: Listener | undefined
  const bound: unknown[] = []
  const ajpush: NativeModule = {
    setListener: (_params, listener) => void (receive = listener as Listener | undefined),
    bindAliasAndTags: (params) => void bound.push(params?.alias),
  }
  testShell().use({ nativeModule: (name) => (name === 'ajpush' ? ajpush : undefined) })
  UserStatus.val('info', { id: 1, pushid: 'user-1' })
  await startPush()

  const message = (href: string) => ({ extra: { type: 'href', param: { href } } })
  receive?.(message('/while-open'))
  testShell().sendEvent('noticeclicked', { value: message('/notice') })
  testShell().sendEvent('appintent', { appParam: { ajpush: message('/opened-by') } })
  await vi.waitFor(() => expect(routes()).toEqual([['/while-open'], ['/notice'], ['/opened-by']]))

  expect(bound.at(-1)).toBe('user-1')
  UserStatus.val('info', null)
  await vi.waitFor(() => expect(bound.at(-1)).toBe('abc1234567890'))
})
