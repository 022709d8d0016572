import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { HttpOptions, ShellCallback } from '@/packages/shell'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, routes, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { ActionHandleStatus } from '@/globalData/ActionHandleStatus'
import { pause } from '@/packages/utils'
import ChooseTags from './choose_tags_frm/index.vue'
import CompleteData from './complete_personal_data_frm/index.vue'

const shell = testShell()
let sent: Record<string, unknown>[]
let refused = ''
const portrait = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>'

function http({ url, data }: HttpOptions, callback: ShellCallback<{ statusCode: number; body: unknown }>) {
  const list = [
    { id: 1, name: '饮食', is_attention: 1 },
    { id: 2, name: '运动', is_attention: 0 },
    { id: 3, name: '睡眠', is_attention: 1 },
  ]
  sent.push({ ...data?.values, ...data?.files, ...(data?.body as object) })
  const code = refused && url.includes(refused) ? 500 : 200
  callback({ statusCode: 200, body: { code, data: { list, url: { o: portrait } } } })
}

beforeEach(() => {
  shell.restart({ fresh: true })
  logIn()
  shell.use({ http })
  sent = []
  refused = ''
})

afterEach(() => vi.useRealTimers())

const tap = (name: string) => page.getByRole('button', { name }).click()

test('a new user tells who they are, chooses tags and comes to the main window', async () => {
  mount(CompleteData)
  await tap('下一步')
  await page.getByLabelText('昵称').fill('岚')
  await tap('下一步')
  await page.getByLabelText('女').click()
  await tap('年龄')
  await answerOpened('/selector_pop', null)
  await tap('下一步')
  expect(toasts()).toEqual(['请填写您的昵称', '请选择您的性别', '请选择您的年龄'])

  const yearsAgo = (years: number) => Math.floor(Date.now() / 1000) - years * 365 * 86_400
  const birthday = yearsAgo(30.5)
  for (const [time, age] of [
    [yearsAgo(0.5), '1'],
    [birthday, '30'],
  ] as const) {
    await answerOpened('/selector_pop', { value: String(time) })
    await expect.element(page.getByRole('button', { name: '年龄' })).toHaveTextContent(`年龄${age}`)
  }
  refused = 'user/update'
  await tap('下一步')
  await vi.waitFor(() => expect(toasts()).toHaveLength(4))
  expect(routes().map(([path]) => path)).not.toContain('/choose_tags')
  refused = 'topic-tag'
  await tap('下一步')

  vi.useFakeTimers()
  await answerOpened('/choose_tags', { ids: [2] })
  await vi.advanceTimersByTimeAsync(1000)
  expect(shell.calls('closeToWindow')).toEqual([])
  refused = ''
  await tap('下一步')
  await vi.waitFor(() => expect(routes().at(-1)).toMatchObject(['/choose_tags', { chosen: [2] }]))
  await answerOpened('/choose_tags', { ids: [2] })
  await vi.advanceTimersByTimeAsync(1000)
  expect(shell.calls('closeToWindow')).toHaveLength(1)
  const record = { nickname: '岚', gender: 'w', birthday }
  expect(sent).toEqual([record, record, { id: [2] }, record, { id: [2] }])
})

test('a picture becomes the avatar once it is clipped', async () => {
  shell.use({ getPicture: (_options, callback) => callback({ data: 'fs://photo.png' }) })
  const place = mount(CompleteData)
  await tap('点击上传头像')
  await answerOpened('/image_clip', { type: 'cancel', destPath: 'fs://other.png' })
  await answerOpened('/image_clip', { type: 'save', destPath: 'fs://clip.png' })
  expect(routes().at(-1)).toMatchObject(['/model_loading', { title: '上传中' }])
  await vi.waitFor(() => expect(place.querySelector('img')?.getAttribute('src')).toBe(portrait))
  expect(ActionHandleStatus.val('closeLoadingPop')).toBeTruthy()
  expect(sent).toEqual([{ file: 'fs://clip.png' }])
  const called = shell.calls('sendEvent').map(({ args }) => args[0])
  expect(called.filter((name) => name === 'root__func$updateUserStatus')).toHaveLength(1)
})

test('of two pictures the last one chosen stays, however long the first takes', async () => {
  const uploads: (() => void)[] = []
  shell.use({
    getPicture: (_options, callback) => callback({ data: 'fs://photo.png' }),
    http: ({ data }, callback) => {
      const url = { o: `${portrait}#${String(data?.files?.file)}` }
      uploads.push(() => callback({ statusCode: 200, body: { code: 200, data: { url } } }))
    },
  })
  const place = mount(CompleteData)
  for (const destPath of ['first', 'second']) {
    const opened = routes().length
    await tap('头像')
    await vi.waitFor(() => expect(routes().slice(opened)).toMatchObject([['/image_clip', {}]]))
    await answerOpened('/image_clip', { type: 'save', destPath })
  }
  await vi.waitFor(() => expect(uploads).toHaveLength(1))
  uploads[0]?.()
  await vi.waitFor(() => expect(uploads).toHaveLength(2))
  expect(ActionHandleStatus.val('closeLoadingPop')).toBe('')
  uploads[1]?.()
  await vi.waitFor(() => expect(place.querySelector('img')?.getAttribute('src')).toContain('#second'))
})

test.each([
  { system: 'android', isAllowed: true, asked: ['camera', 'photos', 'storage'] },
  { system: 'ios', isAllowed: true, asked: ['camera', 'photos'] },
  { system: 'android', isAllowed: false, asked: ['camera'] },
] as const)(
  'a picture is chosen by whom $system has asked: $isAllowed',
  async ({ system, isAllowed, asked }) => {
    shell.use({
      device: { ...shell.device, systemType: system },
      permission: (name) => ({ name, granted: false, undetermined: true }),
      requestPermission: (name, callback) => callback({ name, granted: isAllowed }),
    })
    mount(CompleteData)
    await tap('点击上传头像')
    await vi.waitFor(() => expect(shell.calls('requestPermission')).toHaveLength(asked.length))
    await pause(0)
    expect(shell.calls('requestPermission').map(({ args }) => args[0])).toEqual(asked)
    expect(shell.calls('getPicture')).toHaveLength(isAllowed ? 1 : 0)
  },
)

test('the tags that are followed come selected, and the answer keeps their order', async () => {
  const callback = { name: 'opener_win', frameName: '', callback: 'receive' }
  shell.use({ pageParam: () => ({ callback }), runScript: () => undefined })
  mount(ChooseTags)
  await tap('运动')
  await tap('饮食')
  await tap('确定')
  await tap('确定')
  expect(shell.calls('runScript')).toMatchObject([{ args: [{ script: 'receive({"ids":[2,3]});' }] }])
})

test('a choice that was refused comes back in place of the tags that are followed', async () => {
  const callback = { name: 'opener_win', frameName: '', callback: 'hear' }
  shell.use({ pageParam: () => ({ callback, chosen: [2] }), runScript: () => undefined })
  mount(ChooseTags)
  await expect.element(page.getByRole('button', { name: '运动' })).toHaveAttribute('aria-pressed', 'true')
  await tap('确定')
  expect(shell.calls('runScript')).toMatchObject([{ args: [{ script: 'hear({"ids":[2]});' }] }])
})
