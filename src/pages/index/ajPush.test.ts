import { beforeEach, expect, test } from 'vitest'
import { UserStatus } from '@/globalData/UserStatus'
import { carrying, type Modules } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'
import { ajPushService } from './ajPush'

const shell = testShell()
let bound: unknown[] = []
let called: string[] = []
let unanswered: ((answer: { statusCode: number }) => void)[] = []

beforeEach(() => {
  shell.restart({ fresh: true })
  bound = []
  called = []
  unanswered = []
  const ajpush: Modules['ajpush'] = {
    bindAliasAndTags: ({ alias }, callback) => {
      bound.push(alias)
      unanswered.push(callback!)
    },
  }
  shell.use({
    nativeModule: carrying({ ajpush }),
    http: ({ url }) => void called.push(new URL(url).pathname),
  })
  for (const name of ['userLogout', 'updateUserStatus', 'routeLink']) {
    shell.addEventListener(`root__func$${name}`, (call) => {
      const [first] = (call as { args: unknown[] }).args
      called.push(typeof first === 'string' ? first : name)
    })
  }
})

const unread = '/api/common/v1/auth/user/message/unread'

test.for([
  [{ type: 'eliminate' }, ['userLogout']],
  [{ type: 'update', param: 'user' }, ['updateUserStatus']],
  [{ type: 'update', param: 'message' }, [unread]],
  [{ type: 'href', param: { href: 'lanwei://login' } }, ['lanwei://login']],
  [{ type: 'href', param: null, data: { actions: ['userUpdate'] } }, ['updateUserStatus']],
  [{ type: 'other', data: { actions: ['userUpdate', 'messageUpdate', 'x'] } }, ['updateUserStatus', unread]],
  [undefined, []],
])('the message %j does %j', async ([extra, expected]) => {
  new ajPushService().onReceivedPushMsg({ extra } as Parameters<ajPushService['onReceivedPushMsg']>[0])
  await new Promise((resolve) => setTimeout(resolve, 30))
  expect(called.toSorted()).toEqual((expected as string[]).toSorted())
})

test("the device takes the user's alias, trying twice, and gives it up at the logout", () => {
  const service = new ajPushService()
  service.bindPushAlias()
  UserStatus.val('info', { id: 1, pushid: 'user-1' })
  const refuse = () => unanswered.shift()?.({ statusCode: 6002 })
  service.bindPushAlias()
  refuse()
  refuse()
  expect(bound).toEqual(['user-1', 'user-1'])

  service.bindPushAlias()
  service.unbindPushAlias()
  // The user's alias is refused only after the logout, so it is not tried again.
  refuse()
  refuse()
  expect(bound.slice(2)).toEqual(['user-1', 'abc1234567890', 'abc1234567890'])
})

test('a refused prompt is not shown again', async () => {
  shell.use({
    permission: (name) => ({ name, granted: false }),
    confirm: (_question, callback) => callback?.({ buttonIndex: 2 }),
  })
  expect(await ajPushService.requestPermision()).toBe(false)
  expect(await ajPushService.requestPermision()).toBe(false)
  expect(shell.calls('confirm')).toHaveLength(1)
})
