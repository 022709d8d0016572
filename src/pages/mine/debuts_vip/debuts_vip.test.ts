/*
 * Drives the membership page and the page that redeems a code, from the tap to the request, route
 * or store call that follows. Shared state is renewed before each test: answers holds what the
 * service replies and may be changed halfway through a test, while UserStatus decides between the
 * offer and the member's view. Most checks count effects, because the rule behind many of them is
 * that a membership must not be paid for twice.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { carrying } from '#tests/support/native'
import { mount } from '#tests/support/mount'
import { answerOpened, requests, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserFailure } from '@/globalData/UserFailure'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { defineCallback } from '@/packages/remote-callback'
import type { Shell } from '@/packages/shell'
import { pause } from '@/packages/utils'
import { isContractAddress } from '@/scripts/payment/isContractAddress'
import { notePayment } from '@/scripts/payment/openPayments'
import DebutsVip from './debuts_vip_frm/index.vue'
import RedemptionCode from './redemption_code_frm/index.vue'

const bought = vi.fn()
const opened = vi.fn()
let answers: ReturnType<typeof obey>

/**
 * The two packages differ in is_consecutive, which sends a purchase outside Apple's store either
 * to the order sheet (id 1) or to Alipay's contract (id 2).
 */
const once = { id: 1, name: '月卡', money: 25, org_price: 30, appleid: 'vip.month' }
const renewed = {
  id: 2,
  name: '连续包月',
  money: 15,
  org_price: '',
  appleid: 'vip.renewed',
  is_consecutive: 1,
}
const lists = (list: object[]) => ({ data: { list, total: list.length } })

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  // Only the address is passed on, so the expected calls hold one argument although sign also
  // gives a target and features.
  vi.spyOn(window, 'open').mockImplementation((url) => opened(url))
  testShell().restart({ fresh: true })
  logIn()
  bought.mockClear()
  opened.mockClear()
  answers = obey()
  answers['auth/user'] = { data: { id: 1 } }
  // The user is set both here and in the answer to auth/user: the page shows this record, while
  // buy loads the user again before it sells.
  UserStatus.val('info', { id: 1 })
  answers.banner = lists([])
  answers['vip/vip-config'] = lists([once, renewed])
  answers['course/vip-course-discount-config'] = { data: { config: { mode: 'free' }, list: [], total: 0 } }
})

async function open(systemType: 'android' | 'ios' = 'android') {
  testShell().use({
    device: { ...testShell().device, systemType },
    nativeModule: carrying({ iap: { purchase: bought, setTransactionListener: () => undefined } }),
  })
  return mount(DebutsVip)
}
const button = (name: string) => page.getByRole('button', { name, exact: true })
const tile = (name: string) => page.getByRole('radio', { name })
const sheets = () => routes().filter(([path]) => path === '/order_information_pop')
/**
 * Counts how often the rest of the app was asked to load the user again, which shows as an event
 * sent through the shell.
 */
const userReloads = () =>
  testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'root__func$updateUserStatus').length

test('the order sheet sells a membership that ends, and Alipay signs for one that renews itself', async () => {
  await open()
  // Nobody has tapped yet: loading the packages chooses the first of the list.
  await expect.element(tile('月卡')).toBeChecked()
  await button('立即开通').click()
  await vi.waitFor(() => expect(sheets()).toHaveLength(1))
  expect(sheets()[0]?.[1]).toMatchObject({ type: 'vip', configId: 1 })

  await tile('连续包月').click()
  const path = 'vip/circle_agreement/param'
  // The refusal carries a usable address on purpose, to show that the code decides and the address
  // is then ignored.
  answers[path] = { code: 400, message: '暂不可用', data: { param: 'https://pay.example.com/refused' } }
  await button('立即开通').click()
  // sign rests for its 1000 ms after a failure too, so the next tap has to wait until the button
  // is enabled again.
  await expect.element(button('立即开通')).toBeEnabled()
  // This answer succeeds but fails the check of isContractAddress, hence the second toast and
  // still no opened page.
  answers[path] = { data: { param: 'javascript:alert(1)' } }
  await button('立即开通').click()
  await expect.element(button('立即开通')).toBeEnabled()
  expect([opened.mock.calls, toasts()]).toEqual([[], ['暂不可用', '连接错误']])

  answers[path] = { data: { param: 'https://pay.example.com/sign' } }
  await button('立即开通').click()
  await vi.waitFor(() => expect(opened.mock.calls).toEqual([['https://pay.example.com/sign']]))
  expect(requests().at(-1)).toEqual([`post ${path}`, { vip_config_id: 2, pay_type: 'alipay' }])
  expect(sheets()).toHaveLength(1)

  // Alipay covers the page only a moment after the answer.
  await pause(300)
  ;(button('立即开通').element() as HTMLElement).click()
  // The tap above comes 300 ms into the 1000 ms rest. It uses the element's own click, since a
  // locator's click would wait for the button to be enabled and miss the moment being tested.
  await expect.element(button('立即开通')).toBeEnabled()
  expect(opened).toHaveBeenCalledTimes(1)
})

// The fourth address hides a line break in its scheme, which browsers drop when they parse it,
// leaving javascript: again. The last begins with a slash like the first, yet two slashes lead to
// another host.
test.each([
  ['/service/sign/1', true],
  ['alipays://platformapi/startapp?appId=1', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['//elsewhere.example.com', false],
])('a contract at "%s" is opened: %s', (address, isOpened) => {
  expect(isContractAddress(address)).toBe(isOpened)
})

test('no membership is sold to whom it may belong already', async () => {
  UserStatus.val('info', null)
  answers['auth/user'] = { status: 500 }
  await open()
  // Who is buying, the button asks by itself.
  await button('立即开通').click()
  await vi.waitFor(() => expect(toasts()).toEqual(['加载失败，请稍后重试']))
  await expect.element(button('立即开通')).not.toBeInTheDocument()

  answers['auth/user'] = { data: { id: 1 } }
  await button('重新加载').click()
  await expect.element(tile('月卡')).toBeChecked()
  // The page already knows its user here, but buy asks again at the tap, and without an answer it
  // stops before selling.
  answers['auth/user'] = { status: 500 }
  await button('立即开通').click()
  await vi.waitFor(() => expect(toasts()).toHaveLength(2))
  // Stands for a payment confirmed between loading the page and tapping: buy finds a member, sells
  // nothing, and the page turns to the member's view.
  answers['auth/user'] = { data: { id: 1, is_vip: 1, vip_mode: 'default' } }
  await button('立即开通').click()
  await expect.element(page.getByText('·VIP·')).toBeVisible()
  expect(sheets()).toEqual([])
})

test('while one membership may be paid, none is sold or signed for unasked', async () => {
  // Answers the question at once with the second button, after which no sale may follow.
  const confirm = vi.fn<Shell['confirm']>((_options, done) => done?.({ buttonIndex: 2 }))
  testShell().use({ confirm })
  answers['pay/result'] = { data: { status: 'init' } }
  UserToken.val('userId', '1')
  // The open payment is for package 3, neither of the two on offer, so the question must come
  // whichever membership is being bought.
  notePayment('vip', 3, 'a')
  await open()
  // place runs 0, 1, so the question must have been asked once after the first tile and twice
  // after the second.
  for (const [place, name] of ['月卡', '连续包月'].entries()) {
    await tile(name).click()
    await button('立即开通').click()
    await vi.waitFor(() => expect(confirm).toHaveBeenCalledTimes(place + 1))
  }
  await expect.element(button('立即开通')).toBeEnabled()
  expect(requests().map(([call]) => call)).not.toContain('post vip/circle_agreement/param')
  expect(sheets()).toEqual([])
})

test('one tap brings the user and the memberships, where both did not come', async () => {
  UserStatus.val('info', null)
  UserFailure.val('hasFailed', true)
  answers['vip/vip-config'] = { status: 500 }
  await open()
  await vi.waitFor(() => expect(toasts()).toHaveLength(1))
  // auth/user already answers properly from the setup, so the tap on reload below can bring both
  // parts.
  answers['vip/vip-config'] = lists([once])
  await button('重新加载').click()
  await expect.element(tile('月卡')).toBeChecked()
})

test("Apple's store sells every membership on iPhones, where no code is taken", async () => {
  const place = await open('ios')
  await tile('连续包月').click()
  await button('立即开通').click()
  await vi.waitFor(() =>
    expect(bought.mock.calls.map(([params]) => params)).toEqual([{ productId: 'vip.renewed' }]),
  )
  expect([place.textContent?.includes('兑换码'), opened.mock.calls]).toEqual([false, []])
})

test('who has used a code, or pays elsewhere, is shown as a member', async () => {
  const place = await open()
  // Choosing the second tile first makes the reload visible: once the code page answers, load
  // fetches the packages again and the choice falls back to the first.
  await tile('连续包月').click()
  await button('兑换码').click()
  await answerOpened('/redemption_code', undefined)
  await expect.element(tile('月卡')).toBeChecked()

  // Earlier steps may have asked for the user too, so only the difference after the resume counts.
  const asked = userReloads()
  testShell().sendEvent('resume')
  await vi.waitFor(() => expect(userReloads()).toBe(asked + 1))
  // vip_overtime is in seconds: 1,800,000,000 is 15 January 2027, 08:00 UTC, the date expected
  // below.
  UserStatus.val('info', {
    id: 1,
    is_vip: 1,
    vip_mode: 'default',
    showname: '小禾',
    vip_overtime: 1_800_000_000,
  })
  await vi.waitFor(() => expect(place.textContent).toBe('小禾·VIP·2027.01.15\u00a0到期'))
})

// The last kind is unknown to the page, which then leaves the level between the dots empty and
// falls back to the general wording.
test.each([
  ['default', '·VIP·', '已开通自动连续包'],
  ['quarter', '·季度卡·', '已开通自动连续包季'],
  ['decade', '··', '已开通自动连续包'],
])('a member of the kind "%s" can end the renewal, except on iPhones', async (vip_mode, level, state) => {
  UserStatus.val('info', { id: 1, is_vip: 1, is_vip_auto_renew: 1, vip_mode })
  // Comparing the whole text also proves that iPhones show no button to cancel.
  expect((await open('ios')).textContent).toBe(level + state)
  await open()
  await button('取消自动续费').click()
  await vi.waitFor(() => expect(userReloads()).toBe(1))
  expect(requests().at(-1)?.[0]).toBe('post auth/user/vip/cancle-auto-renew')
})

// redeem on the membership page passes isVipPage as yes and waits for the callback. Opened by a
// link, nobody waits, so the code page leads on to the memberships itself.
test.each([
  { opened: 'by the page of memberships', isVipPage: 'yes', leadsTo: [], heardBy: 1 },
  { opened: 'by a link', isVipPage: undefined, leadsTo: ['/debuts_vip'], heardBy: 0 },
])(
  'a code is exchanged once the service takes it: opened $opened',
  async ({ isVipPage, leadsTo, heardBy }) => {
    const heard = vi.fn()
    const pageParam = { isVipPage, callback: defineCallback(heard), redemptionCode: 'CODE ' }
    testShell().use({ pageParam: () => pageParam })
    answers.redeem = { code: 400, message: '该兑换码已被使用' }
    mount(RedemptionCode)
    await button('兑换').click()
    await vi.waitFor(() => expect(toasts()).toEqual(['该兑换码已被使用']))
    // A refused code must neither reload the user nor call back, and the form stays usable for the
    // second tap.
    expect([userReloads(), heard.mock.calls.length]).toEqual([0, 0])

    answers.redeem = { data: null }
    await button('兑换').click()
    await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))
    expect([toasts().at(-1), userReloads(), heard.mock.calls.length]).toEqual(['兑换成功', 1, heardBy])
    expect(routes().map(([path]) => path)).toEqual(leadsTo)
    // The code is sent as it was given, with its trailing space.
    expect(requests().at(-1)).toEqual(['post redeem', { type: 'vip_redeem', redeem_code: 'CODE ' }])
  },
)
