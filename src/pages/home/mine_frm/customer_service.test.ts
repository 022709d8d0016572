/*
 * Checks that a user whose record is not loaded yet still reaches the chat under the right id. A
 * fake chat module notes each id it gets in `asked`, and the first request for the user fails on
 * purpose.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answering, carrying } from '#tests/support/native'
import { toasts } from '#tests/support/outcome'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import { openCustomerService } from './customer_service'

const asked: unknown[] = []
beforeEach(() => {
  testShell().restart({ fresh: true })
  const noted = answering({ status: true })
  const meiQia = {
    setTitleColor: noted,
    setTitleBarColor: noted,
    setClientInfo: noted,
    setLoginCustomizedId: ({ id }: { id: string }) => void asked.push(id),
    show: noted,
  }
  testShell().use({ nativeModule: carrying({ meiQia }) })
  UserToken.reset({ token: 'Bearer 7', userId: '7' })
})

test('who asks the customer service without a record is known to it all the same, and asks once', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const answers = obey()
  answers['auth/user'] = { status: 500 }
  await openCustomerService()
  expect([toasts(), asked]).toEqual([['加载失败，请稍后重试'], []])

  answers['auth/user'] = { data: { id: 7, nickname: '小禾' } }
  // Three calls open two chats, as the two at the same time count as one. Two requests suffice:
  // the failed one, and the one whose record the last call finds in place.
  await Promise.all([openCustomerService(), openCustomerService()])
  await openCustomerService()
  expect([asked, sent().length]).toEqual([['7', '7'], 2])
})
