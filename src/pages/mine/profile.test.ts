/*
 * Drives the profile form, the image crop and the settings with a stubbed service and stubbed
 * native modules. Before each test the shell is fresh, the user logged in and the record stored in
 * UserStatus; a test then replaces single answers, some of them held back until it releases them.
 * Results are read from the sent fields, the toasts, the closed windows and the visible controls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { UserStatus } from '@/globalData/UserStatus'
import type { NativeModules } from '@/packages/shell'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answering, carrying, type Modules } from '#tests/support/native'
import { answerOpened, asksForLogin, toasts } from '#tests/support/outcome'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import ImageClip from './image_clip_frm/index.vue'
import PersonalInfo from './personal_info_frm/index.vue'
import { UserToken } from '@/globalData/UserToken'
import Setting from './setting_frm/index.vue'

const shell = testShell()
let answers: ReturnType<typeof obey>
const user = {
  id: 7,
  nickname: '岚',
  gender: 'w',
  age: 30,
  province_name: '浙江省',
  summary: '早睡',
  push: 1,
}

beforeEach(() => {
  shell.restart({ fresh: true })
  logIn()
  answers = obey()
  UserStatus.val('info', user)
})
afterEach(() => vi.useRealTimers())

const tap = (name: string) => page.getByRole('button', { name }).click()
const closed = () => shell.calls('closeWindow').length
/**
 * The fields of a save in which nothing was chosen: gender and province go out empty although the
 * record has them, while nickname and summary go out with their text.
 */
const untouched = {
  nickname: '岚',
  gender: '',
  birthday: '',
  province: '',
  city: '',
  county: '',
  summary: '早睡',
}

test('a refused profile keeps the page with all that was typed, and an accepted one closes it', async () => {
  mount(PersonalInfo)
  answers['auth/user/update'] = { code: 400, message: '昵称已被使用' }
  await page.getByLabelText('昵称').fill('小岚')
  await tap('性别')
  await answerOpened('/choose_gender_pop', { gender: 'm', title: '男' })
  // An avatar that was uploaded meanwhile brings the record anew.
  UserStatus.val('info', { ...user, summary: '晚睡' })
  await tap('保存')
  await vi.waitFor(() => expect(toasts()).toEqual(['昵称已被使用']))
  await expect.element(page.getByLabelText('昵称')).toHaveValue('小岚')
  await expect.element(page.getByRole('button', { name: '性别' })).toHaveTextContent('男')
  // The button rests until the page has closed, if it does.
  await expect.element(page.getByRole('button', { name: '保存' })).toBeEnabled()
  expect(closed()).toBe(0)

  // Without an entry of its own the path falls back to the stub's default answer, which the page
  // takes as accepted.
  delete answers['auth/user/update']
  await tap('保存')
  await vi.waitFor(() => expect(closed()).toBe(1))
  // The summary is still 早睡, not the 晚睡 of the later record: the form keeps what it started with
  // when a new record arrives while it is open.
  expect(sent().at(-1)?.fields).toEqual({ ...untouched, nickname: '小岚', gender: 'm' })
})

test('what nobody touched goes out empty, and a nameless user goes by the phone number', async () => {
  UserStatus.val('info', { ...user, nickname: '', phone: '13800000000' })
  mount(PersonalInfo)
  await tap('保存')
  await vi.waitFor(() => expect(sent()).toHaveLength(1))
  expect(sent()[0]?.fields).toEqual({ ...untouched, nickname: '13800000000' })
})

// Codes run from province to county; from adcode 330106 come 330000 and 330100 as well. The shown
// text leaves out the middle name where it repeats the province, as with 上海市, or merely groups
// counties, as 县 and 省直辖县 do.
test.each([
  { chosen: undefined, shown: '浙江省杭州市西湖区', codes: ['330000', '330100', '330106'] },
  { chosen: ['上海市', '上海市', '黄浦区'], shown: '上海市黄浦区', codes: ['310000', '310100', '310101'] },
  { chosen: ['重庆市', '县', '城口县'], shown: '重庆市城口县', codes: ['500000', '500200', '500229'] },
  { chosen: ['海南省', '省直辖县', '琼海市'], shown: '海南省琼海市', codes: ['460000', '469000', '469002'] },
])(
  'the city is where the phone is, unless the user chose $chosen before',
  async ({ chosen, shown, codes }) => {
    const [province, city, county] = codes
    let locate = () => {}
    const aMapLBS: Modules['aMapLBS'] = {
      configManager: answering({ status: true }),
      // Holds the answer back in locate, so that the position arrives after the user has chosen
      // and must not replace the choice.
      singleAddress: (_params, callback) => {
        const address = { province: '浙江省', city: '杭州市', district: '西湖区', adcode: 330106 }
        locate = () => callback?.({ status: true, address })
      },
    }
    shell.use({ nativeModule: carrying({ aMapLBS }) })
    UserStatus.val('info', { ...user, province_name: '' })
    mount(PersonalInfo)
    await tap('所在城市')
    if (chosen) {
      const [first, second, third] = chosen
      const names = { province: first, city: second, county: third }
      await answerOpened('/selector_pop', { city: names, value: { province, city, county } })
    }
    locate()
    await expect.element(page.getByRole('button', { name: '所在城市' })).toHaveTextContent(`所在城市${shown}`)
    await tap('保存')
    await vi.waitFor(() => expect(sent()[0]?.fields).toEqual({ ...untouched, province, city, county }))
  },
)

test('a crop that failed can be saved again, and one that is saved is answered once', async () => {
  // The first save hands over an error and no result, after which the page must accept another
  // confirm.
  const save = vi.fn<NativeModules['FNImageClip']['save']>(answering(undefined, { code: 2 }))
  const callback = { name: 'test_win', frameName: 'test_frm', callback: 'noted' }
  const noted = vi.fn()
  vi.stubGlobal('noted', noted)
  shell.use({
    nativeModule: carrying({ FNImageClip: { open: answering({ status: true }), save } }),
    pageParam: () => ({ imagePath: 'fs://1.jpg', callback }),
  })
  mount(ImageClip)
  // Starts a save through an event named after the window and frame, not through a button on the
  // page.
  const confirm = () =>
    shell.sendEvent('test_win_test_frm_func$saveClipedImage', { args: [], timestamp: Date.now() })
  confirm()
  await vi.waitFor(() => expect(save).toHaveBeenCalledOnce())
  save.mockImplementation(answering({ status: true, destPath: 'fs://1.jpg' }))
  confirm()
  confirm()
  await vi.waitFor(() => expect(noted).toHaveBeenCalled())
  await vi.waitFor(() => expect(closed()).toBeGreaterThan(0))
  expect(noted.mock.calls).toEqual([[{ status: true, destPath: 'fs://1.jpg', type: 'save' }]])
  // Three confirms lead to two saves, the failed one and the first of the pair; the last confirm
  // is dropped.
  expect(save).toHaveBeenCalledTimes(2)
})

test('a picture that the phone can not read sends its user back for another', async () => {
  shell.use({ nativeModule: carrying({ FNImageClip: { open: answering(undefined, { code: 1 }) } }) })
  mount(ImageClip)
  expect(toasts()).toEqual(['无法打开这张图片，请换一张'])
  await vi.waitFor(() => expect(closed()).toBe(1))
})

const push = () => page.getByRole('switch', { name: '消息推送' })

test('push is off without the permission, and goes on with it', async () => {
  let granted = false
  shell.use({
    permission: (name) => ({ name, granted }),
    confirm: (_question, callback) => callback?.({ buttonIndex: 1 }),
    // Granting also flips what permission() reports from then on, so the page sees the same state
    // whichever way it asks.
    requestPermission: (name, callback) => callback({ name, granted: (granted = true) }),
  })
  mount(Setting)
  await expect.element(push()).not.toBeChecked()
  await push().click()
  await expect.element(push()).toBeChecked()
  // The record says push is 1, yet the switch started off for lack of permission; turning it on
  // still sends the 1.
  expect(sent().map(({ fields }) => fields)).toEqual([{ push: 1 }])
})

test('who declines to log out stays logged in', async () => {
  let buttonIndex = 2
  shell.use({ confirm: (_question, callback) => callback?.({ buttonIndex }) })
  const logouts = () =>
    shell.calls('sendEvent').filter(({ args }) => args[0] === 'root__func$userLogout').length
  mount(Setting)
  await tap('退出登录')
  expect(logouts()).toBe(0)
  buttonIndex = 1
  await tap('退出登录')
  await vi.waitFor(() => expect(logouts()).toBe(1))
})

test('after two quick taps the switch shows what the service holds', async () => {
  mount(Setting)
  await expect.element(push()).toBeChecked()
  let accept = (_answer: object) => {}
  // Both taps get this one pending answer. While it is open both ask for 0, so the switch ends off
  // rather than on again.
  answers['auth/user/update'] = new Promise((resolve) => (accept = resolve))
  await push().click()
  await push().click()
  accept({})
  await expect.element(push()).not.toBeChecked()
  expect(sent().map(({ fields }) => fields)).toEqual([{ push: 0 }, { push: 0 }])

  answers['auth/user/update'] = { status: 403 }
  await push().click()
  await vi.waitFor(() => expect(sent()).toHaveLength(3))
  await expect.element(push()).not.toBeChecked()

  // The login has ended.
  UserToken.val('token', '')
  await push().click()
  await vi.waitFor(() => expect(asksForLogin()).toBe(true))
  // Still three requests: with an empty token the tap asks for a login, sends nothing and shows no
  // toast.
  expect([sent().length, toasts()]).toEqual([3, []])
})
