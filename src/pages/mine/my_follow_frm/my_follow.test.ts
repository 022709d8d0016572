/*
 * Checks the page of everything a user follows and the list of a single kind: what they show for
 * empty, refused and failed answers, and how rows go. Answers are looked up by path and replaced
 * between steps. A deletion takes three steps, namely the user's consent, the request and, on the
 * page of all kinds, a new load that may bring other rows, so the answer for that load is set
 * before the row is removed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answering } from '#tests/support/native'
import { requests, routes, toasts } from '#tests/support/outcome'
import { obey, sent, type GivenAnswer } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import MyFollowList from '../my_follow_list_frm/index.vue'
import MyFollow from './index.vue'

const entry = {
  id: 7,
  name: '近视',
  type: '疾病',
  category: '视光门诊',
  field_data: { 概述: '眼轴<b>变长</b>' },
}
let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})

/**
 * Button 1 of the dialog consents and any test of a refusal uses 2. The choice holds for later
 * dialogs until it is set again.
 */
const agree = (buttonIndex: number) => testShell().use({ confirm: answering({ buttonIndex }) as never })

function open(page: Component, params: object = {}) {
  testShell().use({ pageParam: () => ({ ...params }) })
  const place = mount(page)
  // Category and name may stand apart by line breaks or several blanks, which become one: '视光门诊
  // 近视'.
  const names = () => [...place.querySelectorAll('h3')].map((name) => name.innerText.replace(/\s+/g, ' '))
  return { place, names, remove: () => place.querySelector<HTMLElement>('[aria-label="删除"]')?.click() }
}

// Null and an empty array in place of the lists both mean that nothing is followed. After a
// refusal or a failure the page must not claim that, and offers to load again instead.
test.each<[string, GivenAnswer, string, boolean]>([
  ['no data', { data: null }, '暂无关注', true],
  ['no lists', { data: [] }, '暂无关注', true],
  ['a refusal', { code: 500, message: '服务繁忙' }, '服务繁忙', false],
  ['a failure', { status: 502, message: '网关超时' }, '网关超时', false],
])('%s: the page says whether nothing is followed', async (_what, answer, text, isEmpty) => {
  answers['attention/category/list'] = answer
  const { place } = open(MyFollow)
  // Checked before the answer has come: a page that is still loading must not say that nothing is
  // followed.
  expect(place.textContent).not.toContain('暂无关注')
  await vi.waitFor(() => expect(place.textContent).toContain(text))
  expect(place.textContent.includes('去关注疾病')).toBe(isEmpty)
  expect(place.textContent.includes('重新加载')).toBe(!isEmpty)
})

test('a list that is empty keeps its title, one that is missing has none', async () => {
  answers['attention/category/list'] = { data: { sickness: [entry], drug: [] } }
  const { place, names } = open(MyFollow)
  await vi.waitFor(() => expect(names()).toEqual(['视光门诊 近视']))
  expect([...place.querySelectorAll('h2')].map(({ textContent }) => textContent)).toEqual(['疾病', '药品'])
  expect(place.querySelector('.summary')?.innerHTML).toContain('<b>变长</b>')
  const more = place.querySelectorAll<HTMLElement>('.more-link')
  // Two titles but one link: the empty list of drugs has no more to lead to.
  expect(more).toHaveLength(1)
  more[0]?.click()
  place.querySelector('h3')?.click()
  expect(routes()).toEqual([
    ['/my_follow_list', { type: 'sickness', headerContent: { title: '疾病' } }],
    ['/disease_detail', { id: 7, type: 'sickness' }],
  ])
})

// Both pages delete through attention/category, and the second also loads its list from there. The
// refusal below can therefore be set only once the rows are shown.
test.each([
  [MyFollow, 'attention/category/list', { sickness: [entry] }],
  [MyFollowList, 'attention/category', { list: [entry], total: 1 }],
])('a row goes when the user agrees and the service has deleted it', async (page, path, data) => {
  answers[path] = { data }
  const { names, remove } = open(page, { type: 'sickness' })
  await vi.waitFor(() => expect(names()).toHaveLength(1))
  const deletions = () => requests().filter(([call]) => String(call).startsWith('delete')).length

  agree(2)
  remove()
  agree(1)
  answers['attention/category'] = { code: 500, message: '服务繁忙' }
  // A request that never comes cannot be waited for, so this gives a wrong one time to appear
  // before the count.
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(deletions()).toBe(0)
  remove()
  await vi.waitFor(() => expect(toasts()).toEqual(['服务繁忙']))
  expect(names()).toHaveLength(1)

  answers['attention/category'] = {}
  answers['attention/category/list'] = { data: null }
  remove()
  await vi.waitFor(() => expect(toasts()).toEqual(['服务繁忙', '删除成功']))
  // The refused deletion and the one carried out make two; the one the user declined sent nothing.
  expect([names(), deletions()]).toEqual([[], 2])
})

test('others follow the last one shown of a kind, which keeps its title without any until nothing is left', async () => {
  const drug = [{ id: 9, name: '布洛芬' }]
  answers['attention/category/list'] = { data: { sickness: [entry], drug } }
  const { place, names, remove } = open(MyFollow)
  await vi.waitFor(() => expect(names()).toEqual(['视光门诊 近视', '布洛芬']))
  agree(1)
  // The service moves another entry up once the first is gone, and the page has to show it in the
  // same place.
  answers['attention/category/list'] = { data: { sickness: [{ ...entry, id: 8, name: '远视' }], drug } }
  remove()
  await vi.waitFor(() => expect(names()).toEqual(['视光门诊 远视', '布洛芬']))
  answers['attention/category/list'] = { data: { drug } }
  remove()
  // The first load, then a deletion and a new load, twice over.
  await vi.waitFor(() => expect(sent()).toHaveLength(5))
  await vi.waitFor(() => expect(names()).toEqual(['布洛芬']))
  // The last answer had no list of diseases at all, yet the title stays, because the kind was
  // shown before.
  expect([...place.querySelectorAll('h2')].map(({ textContent }) => textContent)).toEqual(['疾病', '药品'])
  // The drug is now the first row, so this removes it. Its deletion goes through but the load
  // after it fails, and the page gives way to the offer to load again.
  answers['attention/category/list'] = { status: 502, message: '网关超时' }
  remove()
  await vi.waitFor(() => expect(place.textContent).toContain('重新加载'))
  expect(place.querySelector('h2')).toBeNull()
  answers['attention/category/list'] = { data: null }
  place.querySelector<HTMLElement>('[role=alert] button')?.click()
  await vi.waitFor(() => expect(place.textContent).toContain('暂无关注'))
})
