import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Component } from 'vue'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import LoadingModel from '@/pages/common/loading_model_frm/index.vue'
import { messagePop } from '@/scripts/tool/messagePop'
import ChooseGender from './choose_gender_pop_frm/index.vue'
import PhoneRelation from './phone_relation_pop_frm/index.vue'
import SharePop from './share_pop_frm/index.vue'

const onAnswer = vi.fn()
const handle = { name: 'test_win', frameName: 'test_frm', callback: 'hear' }

function open(popup: Component, pageParam: Record<string, unknown>) {
  testShell().use({ pageParam: () => pageParam })
  return mount(popup)
}
const button = (name: string) => page.getByRole('button', { name })
const tap = (name: string) => (button(name).element() as HTMLElement).click()
const settled = () => new Promise((done) => setTimeout(done, 400))
const closed = () => testShell().calls('closeFrame').length

beforeEach(() => {
  testShell().restart()
  onAnswer.mockClear()
  Reflect.set(globalThis, handle.callback, onAnswer)
})

const options = [{ title: '女', gender: 'w' }, { title: '男' }]

test('a double tap answers once, with the option as it was passed, and closes once', async () => {
  open(ChooseGender, { selectData: options, callback: handle })
  tap('女')
  tap('男')
  await settled()
  expect(onAnswer.mock.calls).toEqual([[options[0]]])
  expect(closed()).toBe(1)
})

test('without an opener that waits, a choice leaves the popup open', async () => {
  open(ChooseGender, { selectData: options })
  tap('女')
  await settled()
  expect(closed()).toBe(0)
})

test('who declines is not heard of, not even when a tap on the other button follows', async () => {
  open(PhoneRelation, { type: 'one', remindMsg: '确定删除该条动态吗?', callback: handle })
  tap('取消')
  tap('确定')
  await settled()
  expect(onAnswer).not.toHaveBeenCalled()
  expect(closed()).toBe(1)
})

test.each([
  [{ sourceData: { id: 1 } }, ['海报分享', '微信', '朋友圈', 'QQ好友', '关闭']],
  [{}, ['微信', '朋友圈', 'QQ好友', '关闭']],
])('the share sheet offers a poster only for what has one', (params, labels) => {
  const view = open(SharePop, params)
  expect([...view.querySelectorAll('button')].map((one) => one.textContent?.trim())).toEqual(labels)
})

test('the loading overlay goes when the work ended before it was there, and not for an earlier end', async () => {
  messagePop.closeLoading()
  await settled()
  messagePop.openLoading()
  open(LoadingModel, {})
  await settled()
  expect(closed()).toBe(0)

  messagePop.closeLoading()
  await settled()
  expect(closed()).toBe(1)
  open(LoadingModel, {})
  await settled()
  expect(closed()).toBe(2)
})
