import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { nextTick, type Component } from 'vue'
import { UserToken } from '@/globalData/UserToken'
import type { PageParams } from '@/packages/shell'
import { mount } from '#tests/support/mount'
import { answering, carrying, type Modules } from '#tests/support/native'
import { routes, toasts } from '#tests/support/outcome'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import BindPhone from './bind_phone_frm/index.vue'
import FindPassword from './find_password_frm/index.vue'
import Login from './login_frm/index.vue'
import OneKeyLogin from './onkey_login_frm/index.vue'
import Register from './register_frm/index.vue'

const shell = testShell()
let answers: ReturnType<typeof obey>
let modules: Modules

beforeEach(() => {
  shell.restart({ fresh: true })
  answers = obey()
  modules = {}
  shell.use({ nativeModule: carrying(modules) })
  UserToken.val('token', '')
})
afterEach(() => vi.useRealTimers())

const closedTo = () => shell.calls('closeToWindow').map(({ args }) => args[0])

function open(view: Component, params: PageParams = {}) {
  shell.use({ pageParam: () => params })
  return mount(view)
}
const fill = async (texts: Record<string, string>) => {
  for (const [label, text] of Object.entries(texts))
    await page.getByLabelText(label, { exact: true }).fill(text)
}
const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
const agree = () => (page.getByRole('checkbox').element() as HTMLElement).click()

const reminder = '请先勾选"隐私政策和用户协议"'

test('a login without the tick is reminded of it, with one shake at a time', async () => {
  const view = open(Login)
  const shakes = vi.fn()
  view.addEventListener('animationstart', shakes)
  await expect.element(page.getByRole('button', { name: '登录', exact: true })).toBeDisabled()
  await fill({ 手机号: '13800000000', 验证码: '123456' })
  const button = page.getByRole('button', { name: '登录', exact: true }).element() as HTMLElement
  button.click()
  await vi.waitFor(() => expect(shakes).toHaveBeenCalledOnce())
  button.click()
  expect(toasts()).toEqual([reminder, reminder])
  await new Promise((resolve) => view.addEventListener('animationend', resolve))
  expect(shakes).toHaveBeenCalledOnce()
  expect(sent()).toEqual([])
  button.click()
  await vi.waitFor(() => expect(shakes).toHaveBeenCalledTimes(2))
})

test.each(['\u202d+86 138-0000-0000\u202c', '008613800000000', '138 0000 00001', '１３８００００００００'])(
  'the number %j comes whole, typed or copied from a contact',
  async (text) => {
    open(Login)
    const field = page.getByLabelText('手机号')
    await field.fill(text)
    await expect.element(field).toHaveValue('13800000000')
    // A digit too many pushes none of these out, and the caret stays.
    await userEvent.keyboard('{Home}{ArrowRight}{ArrowRight}5{Backspace} 3')
    await expect.element(field).toHaveValue('13800000000')
  },
)

test('a number that the keyboard still composes is left alone until it is done', async () => {
  open(Login)
  const field = page.getByLabelText('手机号').element() as HTMLInputElement
  field.dispatchEvent(new CompositionEvent('compositionstart'))
  field.value = '１３８'
  field.dispatchEvent(new InputEvent('input', { isComposing: true }))
  await nextTick()
  expect(field.value).toBe('１３８')
  field.dispatchEvent(new CompositionEvent('compositionend'))
  expect(field.value).toBe('138')
})

test.each([' 123 456', '１２３４５６'])('the code %j is sent as it is meant', async (text) => {
  open(Login)
  await fill({ 手机号: '13800000000', 验证码: text })
  agree()
  await tap('登录')
  await vi.waitFor(() => expect(sent()[0]?.fields).toMatchObject({ password: '123456' }))
})

test('a new password that is cut says so once, and keeps the letters that were there', async () => {
  open(Register)
  const field = page.getByLabelText('密码', { exact: true })
  await field.click()
  await userEvent.keyboard('health123456')
  expect(toasts()).toEqual([])
  await userEvent.keyboard('789{Home}x')
  await expect.element(field).toHaveValue('health123456')
  expect(toasts()).toEqual(['密码最多12位，多出的没有输入'])

  await field.fill('another123456789')
  await expect.element(field).toHaveValue('another12345')
  expect(toasts()).toHaveLength(2)
})

test('the Tab key leads from field to field, and Enter logs in even on the tick', async () => {
  open(Login)
  await page.getByLabelText('手机号').click()
  await userEvent.keyboard('13800000000{Tab}123456')
  await expect.element(page.getByLabelText('验证码')).toHaveValue('123456')
  await page.getByRole('checkbox').click()
  await userEvent.keyboard('{Enter}')
  await vi.waitFor(() => expect(sent()).toHaveLength(1))
  expect(sent()[0]?.fields).toMatchObject({ account: '13800000000', password: '123456' })
})

test('the other way to log in starts empty, while the countdown goes on', async () => {
  open(Login)
  await tap('获取验证码')
  expect([toasts(), sent()]).toEqual([['请输入手机号'], []])

  await fill({ 手机号: '138', 验证码: '1' })
  answers['auth/send-verify-code'] = { code: 400, message: '请输入正确的手机号' }
  await tap('获取验证码')
  await vi.waitFor(() => expect(toasts().at(-1)).toBe('请输入正确的手机号'))
  delete answers['auth/send-verify-code']
  await tap('获取验证码')
  await vi.waitFor(() => expect(toasts().at(-1)).toBe('验证码已发送'))
  agree()
  await tap('账号登录')
  await expect.element(page.getByLabelText('手机号')).toHaveValue('')
  await expect.element(page.getByLabelText('密码', { exact: true })).toHaveValue('')
  await expect.element(page.getByRole('checkbox')).not.toBeChecked()
  await tap('验证码登录')
  await expect.element(page.getByRole('button', { name: /^\d\ds$/ })).toBeDisabled()
})

test('a password login closes to the main window; without a token it stays', async () => {
  open(Login)
  await tap('账号登录')
  await fill({ 手机号: '13800000000', 密码: 'health123' })
  agree()
  answers['auth/token'] = { data: { user: { id: 7 } } }
  await tap('登录')
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  expect([UserToken.val('token'), closedTo()]).toEqual(['', []])

  answers['auth/token'] = { data: { token: 't', user: { id: 7 } } }
  await page.getByLabelText('密码', { exact: true }).click()
  await userEvent.keyboard('{Enter}')
  await vi.waitFor(() => expect(closedTo()).toEqual([{ name: 'main' }]))
  expect(UserToken.val('token')).toBe('Bearer t')
  expect(sent().at(-1)?.fields).toEqual({ account: '13800000000', type: 'password', password: 'health123' })
  // Still in sight while it closes, the page must not log in once more.
  expect(
    (page.getByRole('button', { name: '登录', exact: true }).element() as HTMLButtonElement).disabled,
  ).toBe(true)
})

test.each([
  ['login', Login, true],
  ['register', Register, true],
  ['bind_social', BindPhone, false],
  ['find_pwd', FindPassword, false],
])('a code for "%s" that was refused can be asked for again at once: %s', async (type, view, atOnce) => {
  answers['auth/send-verify-code'] = { code: 400, message: '过于频繁' }
  open(view)
  await fill({ 手机号: '13800000000' })
  await tap('获取验证码')
  await vi.waitFor(() => expect(toasts()).toEqual(['过于频繁']))
  expect(sent().map(({ fields }) => fields)).toEqual([{ account: '13800000000', type, way: 'phone' }])
  const button = page.getByRole('button', { name: atOnce ? '获取验证码' : /^\d\ds$/i })
  await (atOnce ? expect.element(button).toBeEnabled() : expect.element(button).toBeDisabled())
})

test('a new account needs a long password and the tick, and goes on to the personal data', async () => {
  open(Register)
  await fill({ 手机号: '13800000001', 验证码: '123456', 密码: 'healt' })
  await tap('注册')
  await fill({ 密码: 'health' })
  await tap('注册')
  expect(toasts()).toEqual(['密码的长度不能小于6位', reminder])
  expect(sent()).toEqual([])

  agree()
  answers['auth/register'] = { data: { token: 't' } }
  await tap('注册')
  await vi.waitFor(() => expect(routes()).toEqual([['/complete_personal_data']]))
  expect(UserToken.val('token')).toBe('Bearer t')
  const fields = { account: '13800000001', verify_code: '123456', password: 'health', account_type: 'phone' }
  expect(sent()).toEqual([{ path: 'auth/register', fields }])
})

test('a social account that is not known goes on to the phone, a known one is logged in', async () => {
  modules.wxPlus = {
    isInstalled: answering({ installed: true }),
    auth: answering({ status: true, code: 'wx' }),
  }
  open(Login)
  await expect.element(page.getByText('第三方登录')).toBeVisible()
  await tap('微信登录')
  expect([toasts(), sent()]).toEqual([[reminder], []])

  agree()
  const authUserInfo = { unionid: 'u', type: 'weixin' }
  answers['auth/socialite-login'] = { data: { authUserInfo } }
  await tap('微信登录')
  await vi.waitFor(() => expect(routes()).toEqual([['/bind_phone', authUserInfo]]))
  expect(sent()).toEqual([{ path: 'auth/socialite-login', fields: { type: 'weixin', code: 'wx' } }])

  answers['auth/socialite-login'] = { data: { token: 't', user: { id: 7 } } }
  vi.useFakeTimers()
  await tap('微信登录')
  await vi.advanceTimersByTimeAsync(700)
  expect([UserToken.val('token'), closedTo()]).toEqual(['Bearer t', []])
  await vi.advanceTimersByTimeAsync(200)
  expect(closedTo()).toEqual([{ name: 'main' }])
})

test('binding and skipping sign nobody in without a token', async () => {
  const account = { unionid: 'u', type: 'qq' }
  open(BindPhone, account)
  await fill({ 手机号: '13800000001' })
  await tap('登录')
  await fill({ 验证码: '123456' })
  await tap('登录')
  expect(toasts()).toEqual(['请输入验证码', '您还没有同意"隐私政策和用户协议"'])
  expect(sent()).toEqual([])

  await tap('跳过')
  agree()
  await tap('登录')
  await vi.waitFor(() => expect(toasts().slice(2)).toEqual(['连接错误', '连接错误']))
  expect(sent().map(({ fields }) => fields)).toEqual([
    account,
    { ...account, phone: '13800000001', verify_code: '123456' },
  ])
  expect([UserToken.val('token'), closedTo()]).toEqual(['', []])
})

test.for([
  { case: 'is not done after a 403', answer: { status: 403 }, says: ['请先登录'] },
  {
    case: 'is not done when it is refused',
    answer: { code: 422, message: '验证码错误' },
    says: ['验证码错误'],
  },
  { case: 'closes the page when it is done', answer: {}, says: ['重置密码成功'], closes: 1 },
])('a new password $case', async ({ answer, says, closes = 0 }) => {
  answers['auth/find-pwd'] = answer
  open(FindPassword)
  await fill({ 手机号: '13800000000', 验证码: '123456', 新密码: 'health' })
  vi.useFakeTimers()
  await tap('重置密码')
  await vi.advanceTimersByTimeAsync(600)
  expect(sent()).toHaveLength(1)
  expect([toasts(), shell.calls('closeWindow').length]).toEqual([says, closes])
})

test('a short password keeps the code, and a doubled tap uses it once', async () => {
  open(FindPassword)
  await fill({ 手机号: '13800000000', 验证码: '123456', 新密码: 'healt' })
  const button = page.getByRole('button', { name: '重置密码' }).element() as HTMLElement
  button.click()
  await fill({ 新密码: 'health' })
  button.click()
  await vi.waitFor(() => expect(toasts()).toEqual(['密码长度不能小于6位', '重置密码成功']))
  button.click()
  await vi.waitFor(() => expect(shell.calls('closeWindow')).toHaveLength(1))
  expect(sent()).toHaveLength(1)
})

test.each([
  { error: { msg: '网络异常' }, says: ['网络异常'], opens: [] },
  { error: { type: 'other' }, says: [], opens: ['/login'] },
])('a one-key login that ends with $error leaves a way on and a way back', async ({ error, says, opens }) => {
  modules.ShanYan = {
    checkEnvAvailable: answering({ success: true }),
    getLoginToken: answering(undefined, error),
  }
  open(OneKeyLogin)
  const opened = () => routes().map(([path]) => path)
  await vi.waitFor(() => expect([toasts(), opened()]).toEqual([says, opens]))
  await tap('其他登录方式')
  expect(opened()).toEqual([...opens, '/login'])
  await tap('关闭')
  expect(shell.calls('closeWindow')).toHaveLength(1)
})
