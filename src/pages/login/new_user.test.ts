import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { HttpOptions, PageParams, ShellCallback } from '@/packages/shell'
import { mount } from '#tests/support/mount'
import { toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import ChooseTags from './choose_tags_frm/index.vue'
import CompleteData from './complete_personal_data_frm/index.vue'

const shell = testShell()
let sent: Record<string, unknown>[]
let refused = ''

function http({ url, data }: HttpOptions, callback: ShellCallback<{ statusCode: number; body: unknown }>) {
  const list = [
    { id: 1, name: '饮食', is_attention: 1 },
    { id: 2, name: '运动', is_attention: 0 },
    { id: 3, name: '睡眠', is_attention: 1 },
  ]
  sent.push({ ...data?.values, ...(data?.body as object) })
  callback({ statusCode: 200, body: { code: refused && url.includes(refused) ? 500 : 200, data: { list } } })
}

beforeEach(() => {
  shell.restart({ fresh: true })
  shell.use({ http })
  sent = []
  refused = ''
})

const tap = (name: string) => page.getByRole('button', { name }).click()

/** Answers the page that was opened last as that page would. */
async function answerOpened(path: string, answer: unknown) {
  const opened = () =>
    shell
      .calls('sendEvent')
      .map(({ args }) => (args[1] as { args?: [string, PageParams] } | undefined)?.args)
      .findLast((args) => args?.[0] === path)
  await vi.waitFor(() => expect(opened()).toBeDefined())
  const { callback } = opened()![1].callback as { callback: string }
  ;(Reflect.get(globalThis, callback) as (value: unknown) => void)(answer)
}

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

  const birthday = Math.floor(Date.now() / 1000) - 30.5 * 365 * 86_400
  await answerOpened('/selector_pop', { value: String(birthday) })
  await expect.element(page.getByRole('button', { name: '年龄' })).toHaveTextContent('30')
  await tap('下一步')
  refused = 'topic-tag'
  await answerOpened('/choose_tags', { ids: [2] })
  await new Promise((resolve) => setTimeout(resolve, 1000))
  expect(shell.calls('closeToWindow')).toEqual([])
  refused = ''
  await answerOpened('/choose_tags', { ids: [2] })
  await vi.waitFor(() => expect(shell.calls('closeToWindow')).toHaveLength(1), 1500)
  expect(sent).toEqual([{ nickname: '岚', gender: 'w', birthday }, { id: [2] }, { id: [2] }])
})

test('the tags that are followed come selected, and the answer keeps their order', async () => {
  const callback = { name: 'opener_win', frameName: '', callback: 'receive' }
  shell.use({ pageParam: () => ({ callback }), runScript: () => undefined })
  mount(ChooseTags)
  await tap('运动')
  await tap('饮食')
  await tap('确定')
  expect(shell.calls('runScript')[0]?.args).toMatchObject([{ script: 'receive({"ids":[2,3]});' }])
})
