import { expect, test, vi } from 'vitest'
import { UserStatus } from '@/globalData/UserStatus'
import type { PushMessage } from '@/packages/shell'
import { carrying, type Modules } from '#tests/support/native'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { followNotifications, startPush } from './push'

const nobodysAlias = 'abc1234567890'

test('a notification that opened the app waits for the permission, later ones for nothing', async () => {
  let receive: ((message: PushMessage) => void) | undefined
  const ajpush: Modules['ajpush'] = {
    setListener: (_params, listener) => void (receive = listener),
    clearNotification: () => undefined,
    bindAliasAndTags: () => undefined,
  }
  const message = (href: string) => ({ extra: { type: 'href', param: { href } } })
  testShell().use({
    nativeModule: carrying({ ajpush }),
    permission: (name) => ({ name, granted: false }),
    confirm: (_question, callback) => callback?.({ buttonIndex: 2 }),
  })

  followNotifications()
  testShell().sendEvent('appintent', { appParam: { ajpush: message('/opened-by') } })
  testShell().sendEvent('noticeclicked', { value: message('/notice') })
  await startPush()
  await new Promise((resolve) => setTimeout(resolve, 30))
  expect(routes()).toEqual([])

  testShell().use({ permission: (name) => ({ name, granted: true }) })
  await startPush()
  await vi.waitFor(() => expect(routes()).toEqual([['/opened-by'], ['/notice']]))
  receive?.(message('/while-open'))
  testShell().sendEvent('noticeclicked', { value: message('/later') })
  await vi.waitFor(() => expect(routes().slice(2)).toEqual([['/while-open'], ['/later']]))
})

test('the alias of the device is that of its user, also of one who logged out without a connection', async () => {
  let statusCode = 0
  let bound = ''
  const ajpush: Modules['ajpush'] = {
    setListener: () => undefined,
    clearNotification: () => undefined,
    bindAliasAndTags: ({ alias }, answer) => {
      if (statusCode === 0) bound = alias
      answer?.({ statusCode })
    },
  }
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().use({ nativeModule: carrying({ ajpush }) })
  await startPush()
  expect(bound).toBe(nobodysAlias)
  UserStatus.val('info', { id: 1, pushid: 'user-1' })
  await vi.waitFor(() => expect(bound).toBe('user-1'))

  statusCode = 6002
  UserStatus.val('info', null)
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled())
  statusCode = 0
  expect(bound).toBe('user-1')
  testShell().sendEvent('online')
  await vi.waitFor(() => expect(bound).toBe(nobodysAlias))
})
