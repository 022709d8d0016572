/*
 * Runs the lists of followed and following people against a stubbed service that records its
 * requests. Before each test the shell, the record and the switch for refusals are reset; open()
 * then mounts a page and waits for its two rows. One table follows clicks on a row and its button,
 * the other checks the single request with which a list begins.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { doubleTapOver } from '#tests/support/double_tap'
import { mount } from '#tests/support/mount'
import { routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import AttentedList from './my_attented_list_frm/index.vue'
import AttentionList from './my_attention_list_frm/index.vue'
import FansList from './my_fans_list_frm/index.vue'

const person = {
  id: 5,
  name: '叶听澜',
  showname: '小满妈妈',
  hospital: '海棠湾康复医院',
  division: { name: '睡眠门诊' },
  position: '主任医师',
  is_sub: 1,
  is_fans: 1,
}

/**
 * Path with merged query and body of each request, in order of arrival; the first one after open()
 * is the list.
 */
let asked: [path: string, fields: Record<string, unknown>][]
let takesFollows: boolean

beforeEach(() => {
  testShell().restart({ fresh: true })
  asked = []
  takesFollows = true
  serve((path, query, { method, body }) => {
    asked.push([path, { ...Object.fromEntries(query), ...body }])
    // The second row is the user's own, marked by is_self, and must carry no follow button.
    if (method === 'get') return { total: 2, list: [person, { ...person, id: 6, is_self: 1 }] }
    // While takesFollows is false the answer is false in place of an object, which the page must
    // treat as a refusal.
    return takesFollows && {}
  })
})

async function open(page: Component, params: object) {
  testShell().use({ pageParam: () => ({ ...params }) })
  const place = mount(page)
  await vi.waitFor(() => expect(place.querySelectorAll('.person')).toHaveLength(2))
  return place
}

test.each([
  ['user', '/user_info', { userId: 5 }, '小满妈妈', '未知'],
  [
    'doctor',
    '/doctor_message_detail',
    { doctorId: 5 },
    '叶听澜',
    '海棠湾康复医院\u00a0·\u00a0睡眠门诊\u00a0·\u00a0主任医师',
  ],
  ['teacher', '/lecture_info_detail', { lecturerId: 5 }, '叶听澜', '未知'],
])('a followed %s opens %s, and is left and followed again in place', async (type, ...expected) => {
  const [page, params, name, about] = expected
  const place = await open(AttentedList, { type })
  const [row, ownRow] = place.querySelectorAll<HTMLElement>('.person')
  const button = row?.querySelector('button')
  expect(row?.innerText.split('\n').filter(Boolean)).toEqual([name, about, '互相关注'])
  expect(ownRow?.querySelector('button')).toBeNull()

  row?.querySelector('h3')?.click()
  row?.querySelector('img')?.click()
  expect(routes()).toEqual([[page, params]])

  takesFollows = false
  button?.click()
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  expect(button?.textContent.trim()).toBe('互相关注')

  takesFollows = true
  button?.click()
  await vi.waitFor(() => expect(button?.textContent.trim()).toBe('关注'))
  await doubleTapOver()
  button?.click()
  await vi.waitFor(() => expect(button?.textContent.trim()).toBe('互相关注'))
  const kind = type === 'teacher' ? 'lecturer' : type
  // The list request is sliced off. The refused un-sub and the accepted one look alike, then comes
  // the sub; a teacher goes out as lecturer/un-sub with lecturer_id 5.
  expect(asked.slice(1).map(([path, fields]) => [path, fields[`${kind}_id`]])).toEqual([
    [`${kind}/un-sub`, 5],
    [`${kind}/un-sub`, 5],
    [`${kind}/sub`, 5],
  ])
})

test.each([
  [AttentedList, { type: 'teacher' }, 'auth/user/sub-lecturers', {}],
  [AttentionList, { userId: 9, title: '她的关注' }, 'user/sub-users', { user_id: '9' }],
  [FansList, { userType: 'my', userId: 9 }, 'auth/user/fans-users', {}],
  [FansList, { userType: 'user', userId: 9, title: '她的粉丝' }, 'user/fans-users', { user_id: '9' }],
  [FansList, { userType: 'doctor', doctorId: 3 }, 'doctor/fans', { id: '3' }],
])('%o with %o lists %s', async (page, params, path, fields) => {
  await open(page, params)
  // Values are strings because they come out of the query, so userId 9 is expected as '9'. Exactly
  // one request may have gone out, though it may carry further fields.
  expect(asked).toEqual([[path, expect.objectContaining({ ...fields, page: '1', limit: '10' })]])
})
