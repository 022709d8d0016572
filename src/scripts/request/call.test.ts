/*
 * Hands ready-made promises to the functions that wait for the service, so that each way a request
 * can end is played without a network. The tests check two things side by side: what the caller
 * gets back, and which toasts or logins the test shell has recorded. That record starts anew
 * before each test, so toasts can be compared as whole lists.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { asksForLogin, loginRequests, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import { Mappable, number, text } from '@/packages/mappable'
import { pause } from '@/packages/utils'
import { asUser } from '@/scripts/account/login'
import type { Envelope } from '@/services/envelope'
import { attempt, erase, load, loadPage, submit } from './call'

const course = new Mappable({ title: text, studyNum: number })
/**
 * Without an argument it resolves to undefined, which counts as a refusal for want of a login, not
 * as an empty success.
 */
const answer = async (envelope?: Envelope) => envelope
/**
 * There is no status code here, so the request counts as lost: the service may have done it all
 * the same.
 */
const failure = async () => {
  throw Object.assign(new Error(), { resp: { body: { message: '服务繁忙' } } })
}
/**
 * A 403 is thrown like a failure, yet it counts as refused, since the service has then surely done
 * nothing.
 */
const forbidden = async () => {
  throw Object.assign(new Error(), { resp: { statusCode: 403 } })
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  testShell().use({ toast: () => undefined })
})

test.each([
  ['done', () => answer({ code: 200, data: null }), true, []],
  ['done, with the code as text', () => answer({ code: '200' }), true, []],
  ['done, without a code', () => answer({ data: {} }), true, []],
  ['refused', () => answer({ code: 500, message: '金豆不足' }), false, ['金豆不足']],
  ['refused without a word', () => answer({ code: 500 }), false, ['操作失败']],
  ['forbidden to a visitor', forbidden, false, ['请先登录']],
  ['refused with what is no text', () => answer({ code: 500, message: {} as string }), false, ['操作失败']],
  ['failed', failure, false, ['服务繁忙']],
])('only what the service has done counts as done: %s', async (_case, request, done, told) => {
  // Success is told by an envelope being there, not by its data, which is null in the first case.
  expect((await submit(request())) !== undefined).toBe(done)
  expect(toasts()).toEqual(told)
})

// Several cases share a name, so the title adds their index.
test.each([
  ['done', () => answer({ code: 200 })],
  ['refused', () => answer({ code: 500, message: '金豆不足' })],
  ['refused', () => answer(undefined)],
  ['refused', forbidden],
  ['lost', failure],
  ['lost', () => Promise.reject({ code: 1, resp: {} })],
])('whoever pays can tell what was refused from what may be done: %s (%#)', async (state, request) => {
  expect(await attempt(request())).toMatchObject({ state })
})

// The check on the id runs after the answer has come but still inside the try block. With null,
// which is read as an empty record, the id is undefined, the check throws, and the ending is
// "lost" with a toast.
test('an answer without what its user needs to go on may mean that it is done, and they hear of it', async () => {
  const needs = ({ id }: { id?: number }) => id
  expect(await attempt(answer({ code: 200, data: { id: 1 } }), { needs })).toMatchObject({ state: 'done' })
  for (const data of [null, {}, []])
    expect(await attempt(answer({ code: 200, data }), { needs })).toMatchObject({ state: 'lost' })
  expect(toasts()).toEqual(['连接错误', '连接错误', '连接错误'])
})

test('a tap that finds the login ended leads to a new one; what pages send by themselves does not', async () => {
  UserToken.val('token', 'Bearer a')
  await submit(answer(undefined))
  // Leaves a login time to show up, or finding none would prove nothing.
  await pause(150)
  expect(asksForLogin()).toBe(false)
  await asUser(() => submit(answer(undefined)))
  await vi.waitFor(() => expect(asksForLogin()).toBe(true))
})

// Each request notes how many logins had been opened when it was sent. The three sent together
// hold the same count, so the one answered after 300 ms still belongs to the first login. The last
// one is sent later, holds a higher count and may open another.
test('requests that find the login ended open one login, however late they are answered, and later ones another', async () => {
  const refusal = (delay: number) => pause(delay).then(() => undefined)
  const send = (...delays: number[]) =>
    Promise.all(delays.map((delay) => submit(refusal(delay), { opensLogin: true })))
  await send(0, 10, 300)
  await pause(150)
  expect(loginRequests()).toBe(1)
  await send(0)
  await vi.waitFor(() => expect(loginRequests()).toBe(2))
})

const gone = async () => {
  throw Object.assign(new Error(), { resp: { statusCode: 404, body: { message: '内容不存在' } } })
}
// The third case goes through both attempts: the first is lost, so the deletion is sent again, and
// the 404 that comes back proves the thing gone. When both fail, only the first is told, as the
// second runs silently. A 403 opens the login in place of a toast.
test.each([
  ['deleted', [() => answer({ code: 200 })], true, []],
  ['gone before', [() => answer({ code: 404, message: '内容不存在' })], true, []],
  ['deleted by a request whose answer got lost', [failure, gone], true, []],
  ['not reached', [failure, failure], false, ['服务繁忙']],
  ['refused', [() => answer({ code: 500, message: '无权删除' })], false, ['无权删除']],
  ['forbidden', [forbidden], false, []],
])('what is %s is gone, or still there', async (_case, answers, isGone, told) => {
  // A call is recorded before its function runs, so the first one finds a length of 1 and takes
  // answer 0.
  const send = vi.fn(() => answers[send.mock.calls.length - 1]!())
  expect(await erase(send)).toBe(isGone)
  expect([send.mock.calls.length, toasts()]).toEqual([answers.length, told])
})

test('nobody hears of a failure in the background', async () => {
  expect(await submit(answer({ code: 500, message: '金豆不足' }), { silent: true })).toBeUndefined()
  expect(await load(failure(), course, { silent: true })).toBeUndefined()
  expect(toasts()).toEqual([])
})

test('a read gives a view record, or nothing when it has failed', async () => {
  const data = { title: '高血压', study_num: 3 }
  expect(await load(answer({ code: 200, data }), course)).toEqual({ title: '高血压', studyNum: 3 })
  expect(await load(answer({ code: 200, data }))).toEqual(data)
  // Some reads are answered in full under another code.
  expect(await load(answer({ code: 401, data }))).toEqual(data)
  // With a mapper, missing data becomes a record of default values, not undefined.
  for (const nothing of [null, []]) {
    expect(await load(answer({ code: 200, data: nothing }), course)).toEqual({ title: '', studyNum: 0 })
  }
  expect(await load(answer(undefined), course)).toBeUndefined()
  expect(toasts()).toEqual([])

  // An empty list stands for a missing record.
  for (const data of [null, [], {}]) {
    const refusal = { code: 404, message: '内容不存在', data }
    expect(await load(answer(refusal), course)).toBeUndefined()
    expect(await loadPage(answer(refusal), course)).toBeUndefined()
  }
  // Three kinds of empty data, each read in two ways, give six toasts.
  expect(toasts()).toEqual(Array(6).fill('内容不存在'))
})

test('a mapper that fails is reported like a failed request', async () => {
  // Reading a field of undefined throws while the answer is being mapped, which the same catch
  // handles as a lost request.
  const broken = { map: () => (undefined as unknown as { id: number }).id }
  expect(await load(answer({ data: {} }), broken)).toBeUndefined()
  expect(toasts()).toEqual(['连接错误'])
})

test('a page of a list comes with its total, and a missing list is an empty one', async () => {
  // Null and the empty list are dropped from the items, while the total stays the service's own
  // 25.
  const data = { list: [{ title: '一' }, null, [], { title: '二' }], total: 25 }
  const page = await loadPage(answer({ data }), course)
  expect([page?.list.map(({ title }) => title), page?.total]).toEqual([['一', '二'], 25])
  const courses = [{ title: '一' }]
  expect((await loadPage(answer({ data: { total: 1, courses } }), course))?.list).toHaveLength(1)
  // A bare array serves as the list itself.
  expect((await loadPage(answer({ data: courses }), course))?.list).toHaveLength(1)
  for (const nothing of [null, []])
    expect(await loadPage(answer({ data: nothing }), course)).toEqual({ list: [], total: 0 })
})
