/*
 * Mounts the balance page in a real browser and checks who sells a top-up and when none is sold.
 * open prepares the packages the service answers with, the kind of device and the native store
 * before it mounts the page, so a test picks its platform there. The tests then tap by visible
 * name and compare toasts, routes and the calls that bought received.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { carrying } from '#tests/support/native'
import { mount } from '#tests/support/mount'
import { routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import Balance from './index.vue'

const bought = vi.fn()
/**
 * Only the first package has an appleid. The second lacks one, which is what makes the store
 * refuse it on iPhones while the order sheet still takes it.
 */
const list = [
  { id: 1, price: 6, appleid: 'beans.6' },
  { id: 2, price: 30, is_show_org_price: 1, org_price: 36 },
]

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  logIn()
  bought.mockClear()
})

function open(systemType: 'ios' | 'android', packages: object[] = list) {
  obey()['wallet/config'] = { data: { list: packages, total: packages.length } }
  testShell().use({
    device: { ...testShell().device, systemType },
    nativeModule: carrying({ iap: { purchase: bought, setTransactionListener: () => undefined } }),
  })
  return mount(Balance)
}
const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
const choose = (name: RegExp) => page.getByRole('radio', { name }).click()

test('elsewhere than on iPhones, the order sheet sells what is chosen', async () => {
  const place = open('android')
  await tap('确认充值')
  expect([toasts(), routes()]).toEqual([['请选择充值金额'], []])
  await choose(/30/)
  await tap('确认充值')
  expect(routes()).toEqual([['/order_information_pop', { type: 'goldenBean', configId: 2 }]])
  // However it was paid, the page shows the balance of the user's record.
  UserStatus.val('info', { id: 1, wallet_balance: 298 })
  await vi.waitFor(() => expect(place.textContent).toContain('298豆'))
})

test("Apple's store sells one package at a time, and none that it doesn't know", async () => {
  open('ios')
  await choose(/30/)
  await tap('确认充值')
  expect(toasts()).toEqual(['商品存在异常，请联系管理人员'])
  // Anchored, because a bare 6 would also match a name that contains 36, the second package's
  // org_price.
  await choose(/^¥6$/)
  // Bought without a login, the beans would go to the next user.
  UserToken.val('token', '')
  await tap('确认充值')
  expect(bought).not.toHaveBeenCalled()
  UserToken.val('token', 'Bearer test')
  await tap('确认充值')
  // The listener given in open never reports an outcome, so the first purchase is still under way
  // at this second tap.
  await tap('确认充值')
  expect(bought.mock.calls.map(([params]) => params)).toEqual([{ productId: 'beans.6' }])
})

test('where nothing is for sale, nothing can be confirmed', async () => {
  UserStatus.val('info', { id: 1 })
  const place = open('android', [])
  // While the page loads the button could be absent anyway, so the check below means something
  // only after this wait.
  await vi.waitFor(() => expect(place.textContent).not.toContain('加载中'))
  expect([place.textContent?.includes('确认充值'), place.textContent?.includes('充值记录')]).toEqual([
    false,
    true,
  ])
})
