import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Component } from 'vue'
import { UserFailure } from '@/globalData/UserFailure'
import { UserStatus } from '@/globalData/UserStatus'
import type { PageParams } from '@/packages/shell'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answering, carrying } from '#tests/support/native'
import { routes, toasts } from '#tests/support/outcome'
import { obey, sent, type GivenAnswer } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import AccountSafety from './account_safety_frm/index.vue'
import ApplyCancel from './apply_cancel_account_frm/index.vue'
import BindEmail from './bind_email_frm/index.vue'
import BindPhone from './bind_new_phone_number_frm/index.vue'
import ChangeEmail from './change_email_frm/index.vue'
import ChangePassword from './change_password_frm/index.vue'
import ChangePhone from './change_phone_number_frm/index.vue'
import FinishCancel from './finish_cancel_account_frm/index.vue'
import VerifyCenter from './verify_phone_center_frm/index.vue'

const shell = testShell()
let answers: ReturnType<typeof obey>

beforeEach(() => {
  shell.restart({ fresh: true })
  logIn()
  answers = obey()
})
afterEach(() => vi.useRealTimers())

function open(view: Component, params: PageParams = {}) {
  shell.use({ pageParam: () => params })
  mount(view)
}
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const fill = (label: string, text: string) => page.getByLabelText(label, { exact: true }).fill(text)
const fields = () => sent().map((request) => request.fields)
const closedTo = () => shell.calls('closeToWindow').map(({ args }) => args[0])
const hasLoggedOut = () => shell.calls('sendEvent').some(({ args }) => args[0] === 'root__func$userLogout')

const phone = '13800000000'
const email = 'a@b.cn'

test.each([
  {
    view: ChangePhone,
    params: { phone },
    way: 'phone',
    label: '原手机号',
    account: phone,
    next: '/bind_new_phone_number',
  },
  {
    view: ChangeEmail,
    params: { oldEmail: email },
    way: 'email',
    label: '邮箱',
    account: email,
    next: '/bind_email',
  },
])(
  'the old $way is proved by a code, which the next page is given',
  async ({ view, params, way, label, account, next }) => {
    open(view, params)
    await expect.element(button('下一步')).toBeDisabled()
    await button('获取验证码').click()
    await fill('验证码', '654321')
    answers['auth/user/bind-account'] = { code: 422, message: '验证码错误' }
    await button('下一步').click()
    await vi.waitFor(() => expect(toasts()).toEqual(['验证码错误']))
    expect(routes()).toEqual([])

    delete answers['auth/user/bind-account']
    await fill('验证码', '123456')
    await button('下一步').click()
    await vi.waitFor(() => expect(routes()).toEqual([[next, { oldVerifyCode: '123456' }]]))
    const proof = { type: way, check_old_account_verify_code: 1 }
    expect(fields()).toEqual([
      { way, account, type: 'change_account' },
      { ...proof, old_account_verify_code: '654321' },
      { ...proof, old_account_verify_code: '123456' },
    ])
    await expect.element(page.getByLabelText('验证码', { exact: true })).toHaveValue('')
    shell.sendEvent('viewappear')
    await expect.element(page.getByLabelText(label, { exact: true })).toHaveValue(account)
  },
)

test.each([
  { old: '888888', proof: { old_account_verify_code: '888888' } },
  { old: '', proof: {} },
])('a new phone is bound after the old code $old, and ends the login', async ({ old, proof }) => {
  open(BindPhone, { oldVerifyCode: old })
  await button('获取验证码').click()
  await fill('手机号', '138')
  await button('获取验证码').click()
  expect([toasts(), fields()]).toEqual([['手机号不能为空', '手机号格式错误'], []])

  await fill('手机号', phone)
  await fill('验证码', '123456')
  answers['auth/user/bind-account'] = { code: 422, message: '验证码错误' }
  await button('完成').click()
  await vi.waitFor(() => expect(toasts().at(-1)).toBe('验证码错误'))
  expect([closedTo(), hasLoggedOut()]).toEqual([[], false])

  delete answers['auth/user/bind-account']
  await button('完成').click()
  await vi.waitFor(() => expect(closedTo()).toEqual([{ name: 'main' }]))
  expect(hasLoggedOut()).toBe(true)
  expect(fields().at(-1)).toEqual({ type: 'phone', account: phone, verify_code: '123456', ...proof })
})

test('a new e-mail keeps the login, and only a code that was sent counts down', async () => {
  open(BindEmail)
  await fill('邮箱', email)
  answers['auth/user/send-verify-code'] = { code: 400, message: '过于频繁' }
  await button('获取验证码').click()
  await vi.waitFor(() => expect(toasts()).toEqual(['过于频繁']))
  await expect.element(button('获取验证码')).toBeEnabled()
  await fill('验证码', '123456')
  await button('完成').click()
  await vi.waitFor(() => expect(closedTo()).toEqual([{ name: 'main' }]))
  expect([toasts().at(-1), hasLoggedOut()]).toEqual(['绑定成功', false])
})

test.each([
  { answer: { status: 403 }, closes: [] },
  { answer: {}, closes: [{ name: 'main' }] },
])('a new password that is answered by $answer closes to $closes', async ({ answer, closes }) => {
  answers['auth/user/change-password'] = answer
  open(ChangePassword, { phone })
  await fill('验证码', '123456')
  await fill('新密码', 'a')
  vi.useFakeTimers()
  await button('完成').click()
  await vi.advanceTimersByTimeAsync(1000)
  expect(fields()).toEqual([{ way: 'phone', verify_code: '123456', password: 'a' }])
  expect(closedTo()).toEqual(closes)
})

test.each([
  { data: { status: 1, message: '' }, says: '您的账号注销完成', logsOut: true },
  { data: { status: 0, message: '还有未使用的金豆' }, says: '还有未使用的金豆', logsOut: false },
])('a cancellation says "$says" before it leads back', async ({ data, says, logsOut }) => {
  answers['auth/user'] = { data }
  open(VerifyCenter, { phone, email: '', verifyType: 'phone' })
  await fill('验证码', '123456')
  await button('验证').click()
  const [path, params] = await vi.waitUntil(() => routes()[0])
  expect(path).toBe('/finish_cancel_account')

  open(FinishCancel, params)
  await expect.element(page.getByText(says)).toBeVisible()
  await button('确定').click()
  await vi.waitFor(() => expect(closedTo()).toEqual([{ name: 'main' }]))
  expect(hasLoggedOut()).toBe(logsOut)
})

const newEmail = { view: BindEmail, label: '邮箱', account: email }
test.each([
  { ...newEmail, user: { data: { id: 7, email } }, ends: true },
  { ...newEmail, user: { data: { id: 7 } }, ends: false },
  { ...newEmail, user: { status: 403 }, ends: false },
  { view: BindPhone, label: '手机号', account: phone, user: { status: 403 }, ends: true },
])(
  'where the answer to a new $label got lost, the next one tells whether it is bound: $user',
  async ({ view, label, account, user, ends }) => {
    answers['auth/user/bind-account'] = { status: 502, message: '网关超时' }
    answers['auth/user'] = user
    open(view)
    await fill(label, account)
    await fill('验证码', '123456')
    await button('完成').click()
    await vi.waitFor(() =>
      expect([closedTo().length, toasts().includes('网关超时')]).toEqual([ends ? 1 : 0, !ends]),
    )
  },
)

test('an account that is gone after a lost answer has been closed', async () => {
  let lose: (answer: GivenAnswer) => void = () => undefined
  answers['auth/user'] = new Promise((resolve) => (lose = resolve))
  open(VerifyCenter, { phone })
  await fill('验证码', '123456')
  await button('验证').click()
  await vi.waitFor(() => expect(sent()).toHaveLength(1))
  answers['auth/user'] = { status: 403 }
  lose({ status: 502 })
  await vi.waitFor(() =>
    expect(routes()).toMatchObject([['/finish_cancel_account', { applyStatus: 'success' }]]),
  )
  expect(toasts()).toEqual([])
})

test.each([
  { view: BindEmail, fills: { 邮箱: email }, submit: '完成', user: { data: { id: 7, email } } },
  { view: BindPhone, fills: { 手机号: phone }, submit: '完成', user: { status: 403 } },
  { view: VerifyCenter, fills: {}, submit: '验证', user: { status: 403 } },
])('what was done while the connection was gone is no refusal for a later code: $fills', async (row) => {
  const path = row.submit === '验证' ? 'auth/user' : 'auth/user/bind-account'
  const confirm = async (code: string) => {
    await fill('验证码', code)
    await button(row.submit).click()
  }
  answers['auth/user'] = answers[path] = { status: 502, message: '网关超时' }
  open(row.view, { phone })
  for (const [label, text] of Object.entries(row.fills)) await fill(label, text)
  await confirm('123456')
  await vi.waitFor(() => expect(toasts()).toEqual(['网关超时']))

  answers[path] = { code: 422, message: '验证码错误' }
  answers['auth/user'] = row.user
  await confirm('654321')
  await vi.waitFor(() => expect(closedTo().length + routes().length).toBe(1))
  expect(toasts()).not.toContain('验证码错误')
})

test('a user whose record did not come loads it by a tap, and hears if that fails', async () => {
  answers['auth/user'] = { status: 500 }
  mount(AccountSafety)
  await expect.element(page.getByText('加载中…')).toBeVisible()
  UserFailure.val('hasFailed', true)
  await button('重新加载').click()
  await vi.waitFor(() => expect(toasts()).toEqual(['加载失败，请稍后重试']))
  answers['auth/user'] = { data: { id: 7, phone } }
  await button('重新加载').click()
  await expect.element(button('更换手机号')).toBeVisible()
})

test('a page that lacks the record of its user asks for it, also when its user comes back', async () => {
  const asks = () =>
    shell.calls('sendEvent').filter(({ args }) => args[0] === 'root__func$updateUserStatus').length
  mount(AccountSafety)
  expect(asks()).toBe(1)
  shell.sendEvent('viewappear')
  await vi.waitFor(() => expect(asks()).toBe(2))
  UserStatus.val('info', { id: 7, phone })
  shell.sendEvent('viewappear')
  await expect.element(button('更换手机号')).toBeVisible()
  expect(asks()).toBe(2)
})

test('nobody is said to have no phone number while their record is missing', async () => {
  answers['custom-field'] = { data: { list: [{ id: 1, name: '没有未完成的订单' }] } }
  answers['auth/user'] = { status: 500 }
  open(ApplyCancel)
  await page.getByText('我已阅读并知晓了').click()
  await button('确认申请').click()
  await vi.waitFor(() => expect(toasts()).toEqual(['加载失败，请稍后重试']))
  answers['auth/user'] = { data: { id: 7, phone } }
  await button('确认申请').click()
  await vi.waitFor(() => expect(routes().map(([path]) => path)).toEqual(['/verify_phone_center']))
})

test('without a phone number a password waits for one, and social accounts for their apps', async () => {
  UserStatus.val('info', { id: 7, phone: '', is_bind_qq: 0, is_bind_weixin: 1 })
  shell.use({
    nativeModule: carrying({ QQPlus: { installed: answering({ status: false }) } }),
    confirm: (_question, callback) => callback?.({ buttonIndex: 2 }),
  })
  open(AccountSafety)
  await button('登录密码').click()
  expect(routes()).toEqual([['/bind_new_phone_number', { oldVerifyCode: '' }]])
  await button('去绑定').click()
  await vi.waitFor(() => expect(toasts()).toEqual(['您还没有安装QQ']))
  await button('解绑').click()
  expect(sent()).toEqual([])

  // What the service refuses is not called done.
  shell.use({
    nativeModule: carrying({
      QQPlus: {
        installed: answering({ status: true }),
        login: answering({ status: true, openId: 'o', accessToken: 't' }),
      },
    }),
    confirm: (_question, callback) => callback?.({ buttonIndex: 1 }),
  })
  for (const [name, path] of [
    ['去绑定', 'auth/user/socialite-bind'],
    ['解绑', 'auth/user/socialite-unbind'],
  ] as const) {
    answers[path] = { code: 400, message: `${name}失败` }
    await button(name).click()
    await vi.waitFor(() => expect(toasts().at(-1)).toBe(`${name}失败`))
  }
})
