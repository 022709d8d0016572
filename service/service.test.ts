/*
 * Runs the service behind a real HTTP server and checks it from outside, with fetch, the way an
 * app talks to it. One service and one server are shared by all tests, and the state is reset
 * before each, so a test can rely on the initial content but not on what another test did. Most
 * tests sign in, send requests through ask, and compare the JSON that comes back. They name ids
 * and titles of the initial content, so a change there may have to be followed here.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest'
import { createService } from './index.ts'

/**
 * Two results side by side: status is that of HTTP, code comes from the body. They can differ, as
 * a refused sign-in has status 200 and another code.
 */
interface Answer {
  status: number
  code: number
  message: string
  // Only what tests go on with has a type, such as the token; what else comes, each test compares itself.
  data: Record<string, unknown> & { list?: Record<string, unknown>[]; total?: number; token?: string }
}

const service = createService()
/**
 * What handle doesn't take has to be answered here, or the request would stay open until the test
 * times out.
 */
const server = createServer((request, response) => {
  if (!service.handle(request, response)) response.writeHead(404).end()
})
/**
 * Known only after the server listens, so it must be read within tests and not while they are
 * being declared.
 */
let origin = ''

beforeAll(async () => {
  // Port 0 lets the system choose a free one. The callback has to be awaited, as address() has no
  // port to tell before.
  await new Promise<void>((done) => server.listen(0, done))
  origin = `http://localhost:${(server.address() as AddressInfo).port}`
})
afterAll(() => new Promise((done) => server.close(done)))
// Undoes posts, marks and closed accounts of the test before; without it the order of the tests
// would matter.
beforeEach(() => service.reset())

/**
 * Sends one request and joins the HTTP status with the body. Only POST carries its fields in the
 * body; GET and DELETE have them in the query. The body of a POST goes out as a form, for which
 * fetch sets the content type itself. An answer that isn't JSON makes it throw.
 */
async function ask(
  method: string,
  path: string,
  fields: Record<string, string> = {},
  token?: string,
): Promise<Answer> {
  const sent = new URLSearchParams(fields)
  const response = await fetch(`${origin}/api/common/v1/${path}${method === 'POST' ? '' : `?${sent}`}`, {
    method,
    body: method === 'POST' ? sent : null,
    headers: token ? { authorization: `Bearer ${token}` } : {},
  })
  return { status: response.status, ...((await response.json()) as Omit<Answer, 'status'>) }
}

/**
 * Signs in by code, which also registers a phone that has no account yet. Tests use the default
 * for the account that has a history, and other numbers for users who start with nothing. A failed
 * sign-in gives an empty token, which ask treats as none.
 */
async function signIn(account = '13800000000'): Promise<string> {
  const { data } = await ask('POST', 'auth/token', { account, type: 'verify_code', password: '123456' })
  return data.token ?? ''
}

describe('signing in', () => {
  it('takes the password or the code, and refuses others with a message', async () => {
    const account = '13800000000'
    const withPassword = { account, type: 'password', password: 'health123' }
    expect(await ask('POST', 'auth/token', withPassword)).toMatchObject({
      code: 200,
      data: { is_new: false },
    })
    // One wrong password and one wrong code, each with the rest as it should be, so that each way
    // of signing in must refuse by itself.
    for (const wrong of [
      { ...withPassword, password: 'wrong' },
      { account, type: 'verify_code', password: '000000' },
    ]) {
      const answer = await ask('POST', 'auth/token', wrong)
      // A refusal is still an HTTP success: clients have to look at the code and the message.
      expect(answer).toMatchObject({ status: 200, data: null })
      expect(answer.code).not.toBe(200)
      expect(answer.message).toMatch(/错误/)
    }
  })

  it('ends with the token: afterwards, as without one, the answer is 403', async () => {
    const token = await signIn()
    // Shows that the token works at first; otherwise the 403 after signing out would prove
    // nothing.
    expect(await ask('GET', 'auth/user', {}, token)).toMatchObject({ data: { phone: '13800000000' } })
    await ask('DELETE', 'auth/token', {}, token)
    expect(await ask('GET', 'auth/user', {}, token)).toMatchObject({ status: 403, code: 403 })
    expect(await ask('GET', 'auth/user')).toMatchObject({ status: 403 })
  })

  it('binds an unknown social account to a phone and knows it from then on', async () => {
    const identity = { type: 'weixin', unionid: 'someone-new' }
    const unknown = await ask('POST', 'auth/socialite-login', identity)
    // toEqual allows no more fields than these, so the answer must not carry a token. The identity
    // comes back with an empty nickname, ready to be sent on to the binding.
    expect(unknown.data).toEqual({ authUserInfo: { ...identity, nickname: '' } })
    await ask('POST', 'auth/socialite-bind', { ...identity, phone: '13911112222', verify_code: '123456' })
    // The same request as before now leads to a token, and that token to the user with the phone.
    const known = await ask('POST', 'auth/socialite-login', identity)
    expect(await ask('GET', 'auth/user', {}, known.data.token)).toMatchObject({
      data: { phone: '13911112222' },
    })
  })
})

describe('an account', () => {
  it('closes with beans left, but not while its membership renews itself', async () => {
    // Gives the data of the answer, where status 1 means closed and 0 refused, the latter with a
    // message.
    const close = async (token: string) =>
      (await ask('DELETE', 'auth/user', { verify_code: '123456' }, token)).data
    const token = await signIn()
    // Has to be checked before closing, since it is the beans left over that must not stand in the
    // way.
    expect((await ask('GET', 'auth/user', {}, token)).data.wallet_balance).toBeGreaterThan(0)
    expect(await close(token)).toMatchObject({ status: 1 })
    expect(await ask('GET', 'auth/user', {}, token)).toMatchObject({ status: 403 })

    // Another account of the initial content, one whose membership renews itself. The same token
    // serves for the refusal, for ending the renewal and for closing.
    const member = await signIn('13800000008')
    expect(await close(member)).toMatchObject({ status: 0, message: expect.stringContaining('自动续费') })
    await ask('POST', 'auth/user/vip/cancle-auto-renew', {}, member)
    expect(await close(member)).toMatchObject({ status: 1 })
  })

  it('keeps what arrives empty but for the introduction, and names regions by their codes', async () => {
    const token = await signIn()
    // The whole record is kept, to be compared field by field after the update: whatever an empty
    // value overwrote would show as a difference.
    const before = (await ask('GET', 'auth/user', {}, token)).data
    expect(before).toMatchObject({ province_name: '浙江省', city_name: '杭州市', county_name: '西湖区' })
    // Five fields that arrive empty and must stay as they are, unlike the summary, which an empty
    // value clears.
    const untouched = { gender: '', birthday: '', province: '', city: '', county: '' }
    await ask('POST', 'auth/user/update', { ...untouched, nickname: '小禾', summary: '' }, token)
    const after = (await ask('GET', 'auth/user', {}, token)).data
    expect(after).toEqual({ ...before, nickname: '小禾', showname: '小禾', summary: '' })

    // Province and city share one code here, and the county still has to be found by its own.
    const central = { province: '810000', city: '810000', county: '810001' }
    await ask('POST', 'auth/user/update', central, token)
    expect((await ask('GET', 'auth/user', {}, token)).data).toMatchObject({ county_name: '中西区' })
    // Names in place of codes would come back as they are, and look right.
    const byName = await ask('POST', 'auth/user/update', { province: '浙江省' }, token)
    expect(byName).toMatchObject({ code: 400, data: null })
  })

  it('moves to a new phone only with the code of the old one, which a user without a phone has not', async () => {
    const token = await signIn()
    // Gives only the code of the answer. The token of the first user is the default; the last
    // calls pass that of a user without a phone.
    const bind = async (fields: object, by = token) =>
      (await ask('POST', 'auth/user/bind-account', { type: 'phone', ...fields }, by)).code
    const old = { old_account_verify_code: '123456' }
    const account = { account: '13911112222', verify_code: '123456' }
    // With the check flag and no new account, only the old phone's code is tested. The next line
    // shows that this isn't remembered: binding without the old code is still refused with 422.
    expect(await bind({ ...old, check_old_account_verify_code: '1' })).toBe(200)
    expect(await bind(account)).toBe(422)
    expect(await bind({ ...account, ...old })).toBe(200)
    // Signing in with the new phone must lead to the same person, which the nickname shows; a
    // newly registered user would have another.
    expect((await ask('GET', 'auth/user', {}, await signIn('13911112222'))).data.nickname).toBe('林晓禾')
    const again = { ...account, ...old, type: 'phone' }
    expect((await ask('POST', 'auth/user/bind-account', again, token)).message).toBe('您已绑定该账号')

    const identity = { type: 'weixin', unionid: 'only-way' }
    // Binding without a phone makes a user whose one way in is the social account.
    const { data } = await ask('POST', 'auth/socialite-bind', identity)
    const unbind = async () => (await ask('POST', 'auth/user/socialite-unbind', identity, data.token)).code
    // Refused, as the user could not sign in any more. Once a phone is bound, for which no old
    // code is asked here, the same request succeeds.
    expect(await unbind()).toBe(400)
    expect(await bind({ account: '13933334444', verify_code: '123456' }, data.token)).toBe(200)
    expect(await unbind()).toBe(200)
  })

  it('leaves its posts behind when it is closed, without an author', async () => {
    const token = await signIn('13911112222')
    // The author's id is kept for the last check, where the same phone signs in again.
    const { id, user_id: author } = (await ask('POST', 'dynamic', { content: '再见' }, token)).data
    expect((await ask('DELETE', 'auth/user', { verify_code: '123456' }, token)).data).toMatchObject({
      status: 1,
    })
    // Read without a token, after the account is gone: the post is still there and its user is
    // null.
    expect((await ask('GET', 'dynamic/detail', { id: String(id) })).data).toMatchObject({ user: null })
    expect(await ask('GET', 'auth/user', {}, token)).toMatchObject({ status: 403 })
    // The phone gets a new account with another id, so the posts left behind don't come back to
    // it.
    expect((await ask('GET', 'auth/user', {}, await signIn('13911112222'))).data.id).not.toBe(author)
  })
})

it('pages through the news to the end, each item once', async () => {
  const seen: unknown[] = []
  // Any number above 0 gets the loop started; the first answer puts the real total in its place.
  let total = 1
  for (let page = 1; seen.length < total; page++) {
    const { data } = await ask('GET', 'information', { limit: '10', page: String(page) })
    // An empty page before the total is reached would keep the loop going for ever, so it fails
    // the test instead.
    expect(data.list).not.toHaveLength(0)
    seen.push(...(data.list ?? []).map(({ id }) => id))
    total = data.total ?? 0
  }
  // More than 25 items with 10 to a page means at least three pages, so that the paging is really
  // put to use.
  expect(total).toBeGreaterThan(25)
  // As many different ids as the total: no item came twice, and none was left out.
  expect(new Set(seen).size).toBe(total)
  // A page past the end is no error: the list is empty and the total stays true.
  const beyond = await ask('GET', 'information', { limit: '10', page: '99' })
  expect(beyond.data).toEqual({ list: [], total })
})

it('shows a booking to the one who made it, and takes it back', async () => {
  const token = await signIn()
  // Without a token it shows the live as a guest sees it, which tells the shared number from the
  // visitor's own flag.
  const live = async (by?: string) => (await ask('GET', 'live/detail', { id: '4001' }, by)).data
  const before = Number((await live()).show_reservation_num)

  await ask('POST', 'live/attention', { id: '4001' }, token)
  // The number rises for everybody, the flag only for the one who booked; taking the booking back
  // must undo both.
  expect(await live(token)).toMatchObject({ appoint_status: 1, show_reservation_num: before + 1 })
  expect(await live()).toMatchObject({ appoint_status: 0, show_reservation_num: before + 1 })

  await ask('DELETE', 'live/attention', { id: '4001' }, token)
  expect(await live(token)).toMatchObject({ appoint_status: 0, show_reservation_num: before })
  expect(await ask('POST', 'live/attention', { id: '4001' })).toMatchObject({ status: 403 })
})

it.each([
  ['video', 2001],
  ['dynamic', 7001],
])('counts a shared %s, so that a raised number stands after a reload', async (type, id) => {
  // Read from the detail page each time, so the test sees what is stored and not what the sharing
  // answered.
  const count = async () => Number((await ask('GET', `${type}/detail`, { id: String(id) })).data.share_num)
  const before = await count()
  await ask('GET', 'public/share', { data_type: type, data_id: String(id) })
  expect(await count()).toBe(before + 1)
})

it.each(['course', 'live'])(
  'names the same people with a %s in lists, on its page and on theirs',
  async (kind) => {
    interface Taught {
      id: number
      lecturer: { id: number; name: string }
      doctors: { id: number; name: string }[]
    }
    // The fields filter the list; without them it gives the items that the loop below goes
    // through.
    const listOf = async (fields = {}) => (await ask('GET', kind, fields)).data.list as unknown as Taught[]
    const all = await listOf()
    // How many items each lecturer leads, by name, for the check on variety at the end.
    const led = new Map<string, number>()
    for (const { id, lecturer, doctors } of all) {
      led.set(lecturer.name, (led.get(lecturer.name) ?? 0) + 1)
      // The detail page must repeat the people of the list as they are, with all fields that the
      // list gave.
      expect((await ask('GET', `${kind}/detail`, { id: String(id) })).data).toMatchObject({
        lecturer,
        doctors,
      })
      const person = await ask('GET', 'lecturer/detail', { id: String(lecturer.id) })
      expect(person.data.name).toBe(lecturer.name)
      // Some items have a lecturer and no doctors; the checks that follow need at least one.
      if (doctors.length === 0) continue
      // The leader stands first among the doctors. Ids aren't compared, only the name, which both
      // roles share.
      expect(doctors[0]?.name).toBe(lecturer.name)
      for (const doctor of doctors)
        expect((await listOf({ doctor_id: doctor.id })).map((one) => one.id)).toContain(id)
    }
    // No lecturer may lead a fifth of the items or more: of 30, at most 5.
    expect(Math.max(...led.values())).toBeLessThan(all.length / 5)
  },
)

it('tells in each lesson something that no other says, and as many lessons as lists promise', async () => {
  const texts: unknown[] = []
  for (const course of (await ask('GET', 'course')).data.list ?? []) {
    const { list = [] } = (await ask('GET', 'course/section', { course_id: String(course.id) })).data
    // The course promises a number of lessons in lists, and its section list must hold exactly
    // that many.
    expect(list).toHaveLength(Number(course.course_section_num))
    for (const { id, summary } of list) {
      const { data } = await ask('GET', 'course/section/detail', { id: String(id) })
      // At least three paragraphs with a blank line between them. A dot doesn't match a line
      // break, so none of the paragraphs can be empty.
      expect(data).toMatchObject({ id, summary: expect.stringMatching(/^.+(\n\n.+){2,}$/) })
      // The list shows a piece of the text, and that piece must be found word for word in the full
      // one.
      expect(data.summary).toContain(summary)
      texts.push(data.summary)
    }
  }
  // Without a lower bound, empty lists would pass all checks above.
  expect(texts.length).toBeGreaterThan(100)
  expect(new Set(texts).size).toBe(texts.length)
})

it('says in short what each film tells, and nothing twice', async () => {
  const { list = [] } = (await ask('GET', 'video', { limit: '500' })).data
  // Films without a summary are left out, or several empty ones would count as repeats.
  const texts = list.map(({ summary }) => summary).filter(Boolean)
  expect(texts.length).toBeGreaterThan(100)
  expect(new Set(texts).size).toBe(texts.length)
})

// Each row has a person for the test's name, the title of the test, the option chosen for each
// question, and a piece of the expected advice. Questions are left out where the answers before
// lead past them: in the first row 3 isn't asked. A piece that begins with a colon matches only
// right after one, where the verdict stands.
it.each([
  ['has a headache like a band, after short nights', '头痛该怎么办', { 1: 1, 2: 1, 4: 3 }, '紧张性头痛'],
  ['has one in no place that could be named', '头痛该怎么办', { 1: 1, 2: 3, 5: 2, 4: 1 }, '：先休息'],
  ['has a throbbing one, with nausea', '头痛该怎么办', { 1: 1, 2: 2, 3: 2 }, '偏头痛'],
  ['has a sudden one as never before', '头痛该怎么办', { 1: 2 }, '：立刻拨打 120'],
  ['shares one with all in a room with a coal fire', '头痛该怎么办', { 1: 4 }, '离开屋子'],
  ['had a hanging face with it, which has passed', '头痛该怎么办', { 1: 5 }, '：立刻拨打 120'],
  ['has a tight chest, but good habits', '心脏年龄测一测', { 1: 1, 2: 1, 3: 1, 4: 1, 5: 3 }, '：建议就医'],
  ['is out of breath at times', '心脏年龄测一测', { 1: 1, 2: 2, 3: 1, 4: 1, 5: 1 }, '：需要留意'],
  ['has good habits but for one', '心脏年龄测一测', { 1: 1, 2: 1, 3: 3, 4: 1, 5: 1 }, '：状态良好'],
  [
    'often weeps, but has little else to bear',
    '压力指数测评',
    { 1: 1, 2: 3, 3: 1, 4: 1, 5: 1 },
    '：建议就医',
  ],
  ['feels a little low', '中医体质速测', { 1: 1, 2: 1, 3: 1, 4: 1, 5: 2 }, '：需要留意'],
  ['knows no first aid', '家庭急救能力测试', { 1: 4, 2: 4, 3: 4, 4: 4, 5: 4 }, '：该学急救了'],
])('tells who %s what to do', async (_who, name, chosen, advice) => {
  const { list = [] } = (await ask('GET', 'test-activity')).data
  const test = Number(list.find(({ title }) => title === name)?.id)
  // Questions are sent by their full id, made of the test's and the number: in a test with id 7,
  // question 2 is 702.
  const answer = Object.fromEntries(
    Object.entries(chosen).map(([question, option]) => [test * 100 + Number(question), option]),
  )
  // The answers travel as JSON text within one form field.
  const sent = { test_activity_id: String(test), answer: JSON.stringify(answer) }
  const { data } = await ask('POST', 'test-activity/answer-record', sent, await signIn())
  expect(data.result).toContain(advice)
})

it('ends an activity of several days on its last one', async () => {
  const { list = [] } = (await ask('GET', 'activity')).data
  const camp = list.find(({ summary }) => String(summary).startsWith('二十一天'))
  // Twenty-one days hold twenty nights: from the start to the same hour of the last day are 480
  // hours, and one more for the meeting itself, 1,731,600 seconds in all.
  expect(Number(camp?.over_time) - Number(camp?.start_time)).toBe((20 * 24 + 1) * 3600)
})

it('remembers how far a lesson was played at most', async () => {
  const token = await signIn()
  // Lesson 1 of course 3001, as sectionId joins them.
  const id = '300101'
  // Sent one after another, because the order is the point: the 0 that comes last must not lower
  // the 1 before it.
  for (const progress of ['0.4', '1', '0'])
    await ask('POST', 'auth/user/course/study-record', { course_section_id: id, progress }, token)
  expect((await ask('GET', 'course/section/detail', { id }, token)).data.current_user_progress).toBe(1)
})

it('enrols a user once for an activity, under the same code, and nobody when it is full', async () => {
  const token = await signIn('13911112222')
  const { data } = await ask('GET', 'activity')
  // The numbers are compared as the list shows them, so full means full to whoever looks at it.
  const isFull = ({ joined_num: joined, can_join_num: places }: Record<string, unknown>) =>
    Number(joined) >= Number(places)
  const [free, full] = [data.list?.find((one) => !isFull(one)), data.list?.find(isFull)]
  const enrol = (activity: unknown) =>
    ask(
      'POST',
      'activity/apply',
      { activity_id: String(activity), name: '小禾', phone: '13911112222' },
      token,
    )

  // The first answer is kept: a second try must give its code again instead of a new one or an
  // error.
  const { data: first } = await enrol(free?.id)
  expect((await enrol(free?.id)).data.apply_code).toBe(first.apply_code)
  // After two tries the number of those who joined has risen by one, counted from the list that
  // was read before the first.
  expect((await ask('GET', 'auth/user/activity', {}, token)).data).toMatchObject({
    list: [{ id: free?.id, apply_code: first.apply_code, joined_num: Number(free?.joined_num) + 1 }],
    total: 1,
  })
  expect(await enrol(full?.id)).toMatchObject({ code: 400, data: null, message: '报名人数已满' })
})

describe('the knowledge base', () => {
  // A user with no marks of their own, so that each flag seen later was set within the test.
  const newUser = () => signIn('13911112222')
  // An empty object stands for an empty list, so a comparison fails with a clear difference
  // instead of an exception.
  const first = async (path: string, fields: Record<string, string>, token?: string) =>
    (await ask('GET', path, fields, token)).data.list?.[0] ?? {}

  it('shows what a user did to an item in every answer that holds it, and to that user alone', async () => {
    const token = await newUser()
    const { source_id: id, name } = await first('common/category', { type: 'common_sickness' })
    const item = { source_id: String(id), source_type: 'sickness' }
    await ask('POST', 'attention/category', { ...item, name: String(name) }, token)
    await ask('POST', 'praise/category', item, token)

    const { data: categories } = await ask('GET', 'sickness/category')
    // The first category within the first group; the disease that is marked has to lead its list,
    // too.
    const [{ id: category } = {}] = (categories.list?.[0]?.children ?? []) as { id?: number }[]
    // is_store stays 0, which shows that the three kinds of marks aren't mixed up.
    const marked = { is_attention: 1, is_praise: 1, is_store: 0 }
    for (const [path, fields] of [
      ['common/category', { type: 'common_sickness' }],
      ['sickness/category/sickness', { sickness_category_id: String(category) }],
      ['attention/category/list/all', {}],
    ] as const) {
      // The path goes along as a message, to tell which of the three answers failed.
      expect(await first(path, fields, token), path).toMatchObject({ name, ...marked })
      // The same request without a token must not show the marks. The list of followed items has
      // nothing to show a guest, and that passes as well.
      expect(await first(path, fields), path).not.toMatchObject({ name, ...marked })
    }
    expect((await ask('GET', 'base/detail', { id: String(id) }, token)).data).toMatchObject({
      name,
      ...marked,
    })

    // Taking back the follow empties the list of followed items, though the praise still stands.
    await ask('DELETE', 'attention/category', item, token)
    expect((await ask('GET', 'attention/category/list/all', {}, token)).data.total).toBe(0)
  })

  it.each([
    ['sickness', '脑梗死 冠心病 心房颤动 哮喘 流行性感冒 胃溃疡 热性惊厥 中暑 一氧化碳中毒 抑郁症'],
    ['symptom', '胸痛 呼吸困难 晕厥 抽搐 头痛 乏力 情绪低落'],
  ])('says when to call 120 before the page of a %s folds its text', async (type, names) => {
    for (const name of names.split(' ')) {
      const { list = [] } = (await ask('GET', 'search', { keywords: name, type })).data
      // The search also finds related entries, so the one with exactly this name is picked.
      const id = list.find((entry) => entry.name === name)?.id
      const { field_data: sections } = (await ask('GET', 'base/detail', { id: String(id) })).data
      // Tags are taken out first, since the fold is counted in characters that a reader sees.
      const text = (sections as { 概述: string }).概述.replace(/<[^>]+>/g, '')
      expect(text.slice(0, 80), name).toContain('120')
    }
  })

  // The id exists, but as a symptom. The kind that is sent has to fit the entry, or the answer is
  // 404.
  it('refuses to follow a symptom as a disease', async () => {
    const { source_id: id } = await first('common/category', { type: 'common_symptom' })
    const wrong = { source_id: String(id), source_type: 'sickness' }
    expect(await ask('POST', 'attention/category', wrong, await newUser())).toMatchObject({ status: 404 })
  })

  it('goes on with the drugs of a category where its card ends', async () => {
    const { data } = await ask('GET', 'drug/category/all/rels')
    const cards = data as unknown as { model: { id: number }; list: { id: number }[]; total: number }[]
    // A card with more than eight drugs is wanted, so that the page after it can be full.
    const { model, list, total } = cards.find((card) => card.total > 8) ?? cards[0]!
    // With the card's own length as the page size, page 2 starts right behind the card: after four
    // drugs on the card it brings the fifth to the eighth.
    const more = { drug_category_id: String(model.id), limit: String(list.length), page: '2' }
    const next = (await ask('GET', 'drug/category/rels', more)).data
    expect(next).toMatchObject({ model, total })
    const seen = [...list, ...(next.list ?? [])].map(({ id }) => id)
    // Eight different ids: a drug repeated at the seam would leave fewer.
    expect(new Set(seen).size).toBe(8)
  })

  it.each([
    ['live', 2],
    ['video', 2],
    ['course', Infinity],
  ])(
    'offers more of each %s that goes with a disease where its page has no room: it has %d places',
    async (type, places) => {
      for (const keywords of ['心血管内科', '皮肤科']) {
        const { result } = (await ask('GET', 'common/recommend/recommend', { keywords })).data
        // The flag for more has the name of the kind with _more added, and stands beside the list
        // that was sent.
        const { [type]: sent, [`${type}_more`]: hasMore } = result as Record<string, unknown>
        const { total = 0 } = (await ask('GET', 'common/recommend/input', { keywords, type })).data
        // More is offered exactly when something exists beyond what the page can show. With 5
        // found and 2 places it is true; with 2 found it is false. Courses have no limit on
        // places, so there the number sent decides.
        expect(hasMore, keywords).toBe(total > Math.min((sent as unknown[]).length, places))
      }
    },
  )

  it('gives a still of a film to the address that asks for one', async () => {
    const { data } = await ask('GET', 'base/detail', { id: '21001' })
    const [film] = data.media_urls as { file_url: string }[]
    // Only the content type is of interest; the film itself isn't read.
    const typeOf = async (address = '') => (await fetch(address)).headers.get('content-type')
    expect(await typeOf(film?.file_url)).toBe('video/mp4')
    // The same address with a query for a snapshot must give a picture, as a player asks for a
    // cover that way.
    expect(await typeOf(`${film?.file_url}?x-oss-process=video/snapshot,t_10000,m_fast`)).toMatch(/^image/)
  })
})

it('keeps an uploaded avatar and serves it again', async () => {
  const token = await signIn()
  // A file needs multipart, which ask can't send. The content type is left to fetch, because it
  // has to name the boundary that fetch chooses.
  const body = new FormData()
  body.set('file', new Blob(['a picture'], { type: 'image/png' }), 'me.png')
  const headers = { authorization: `Bearer ${token}` }
  // With is_save=1 the upload itself puts the picture into the account; no update of the user
  // follows.
  await fetch(`${origin}/api/common/v1/upload/avatar?is_save=1`, { method: 'POST', body, headers })
  const { data } = await ask('GET', 'auth/user', {}, token)
  const picture = await fetch((data.avatar_url as { o: string }).o)
  expect(picture.headers.get('content-type')).toBe('image/png')
  expect(await picture.text()).toBe('a picture')
})

it('misbehaves as it is told, and tells what it was asked', async () => {
  // Disturbs a single request, as times is 1: the second one to the same path is answered
  // normally.
  service.disturb({ path: 'banner', status: 500, message: '维护中', times: 1 })
  expect(await ask('GET', 'banner', { code: 'home' })).toMatchObject({ status: 500, message: '维护中' })
  expect(await ask('GET', 'banner', { code: 'home' })).toMatchObject({ status: 200 })
  // A code alone leaves the HTTP status at 200 and empties the data.
  service.disturb({ path: 'app/home', code: 501 })
  expect(await ask('GET', 'app/home')).toMatchObject({ status: 200, code: 501, data: null })
  // Both requests are on record, the disturbed one as well, in the order in which they came.
  expect(service.requests('banner')).toHaveLength(2)
  expect(service.requests('banner')[0]).toMatchObject({ method: 'GET', query: { code: 'home' } })
  expect(await ask('GET', 'nobody/built/this')).toMatchObject({ status: 404, data: null })
})

// The client sees the same failure in both cases, while the service differs: lost before the work,
// the booking doesn't exist; lost after it, it does.
it.each(['before', 'after'] as const)('loses an answer %s the work is done', async (loseAnswer) => {
  const token = await signIn()
  const path = 'live/attention'
  service.disturb({ path, loseAnswer, times: 1 })
  // The connection ends without an answer, so fetch itself throws and no status can be compared.
  await expect(ask('POST', path, { id: '4001' }, token)).rejects.toThrow()
  expect(service.requests(path)).toHaveLength(1)
  const { data } = await ask('GET', 'live/detail', { id: '4001' }, token)
  expect(data.appoint_status).toBe(loseAnswer === 'after' ? 1 : 0)
})

it('refuses what it cannot read, and goes on', async () => {
  const authorization = `Bearer ${await signIn()}`
  // Sends a body as it is, with any content type, which ask would not do. Gives the code of the
  // answer, or the HTTP status where the body has none.
  const send = async (path: string, type: string, body: string) => {
    const headers = { authorization, 'content-type': type }
    const response = await fetch(`${origin}${path}`, { method: 'POST', headers, body })
    return ((await response.json()) as { code?: number }).code ?? response.status
  }
  // A path of slashes alone has to be answered as well, without stopping the server for the
  // requests that follow.
  expect((await fetch(`${origin}//`)).status).toBe(404)
  expect(await send('/api/common/v1/upload/image', 'multipart/form-data; boundary=x', 'no form')).toBe(400)
  expect(await send('/api/common/v1/dynamic', 'application/json', '{"content":')).toBe(400)
  // Readable JSON, but without an id there is no live to book, hence 404 and not 400.
  expect(await send('/api/common/v1/live/attention', 'application/json', '{}')).toBe(404)
  // Every plain object inherits these names, so a lookup by type in one would find something that
  // nobody put there. They must be refused like any unknown type.
  for (const type of ['constructor', '__proto__']) {
    const fields = { way: 'phone', account: '13911112222', type }
    expect(await ask('POST', 'auth/send-verify-code', fields)).toMatchObject({ status: 200, code: 400 })
  }

  const control = '/service/control'
  const disturbance = '{"disturb":{"path":"banner","code":501}}'
  // The very text that works as JSON below is refused here for its content type alone.
  expect(await send(control, 'application/x-www-form-urlencoded', disturbance)).toBe(400)
  // The form is right, but 42 can't be sent as an HTTP status; it has to be refused on arrival and
  // not when the disturbance is due.
  expect(await send(control, 'application/json', '{"disturb":{"path":"banner","status":42}}')).toBe(400)
  // Neither refused order has left anything behind; only the accepted one after this changes the
  // answer.
  expect(await ask('GET', 'banner')).toMatchObject({ code: 200 })
  expect(await send(control, 'application/json', disturbance)).toBe(200)
  expect(await ask('GET', 'banner')).toMatchObject({ code: 501 })
})

it('serves media in the parts that players ask for', async () => {
  // Covers the outer ask within this test, since media are read as bytes with a range and not as
  // JSON.
  const ask = (range: string) => fetch(`${origin}/service/media/clip.mp4`, { headers: { range } })
  // Taken from an answer without a range, so the expected parts fit whatever length the clip has.
  const size = Number((await fetch(`${origin}/service/media/clip.mp4`)).headers.get('content-length'))
  // The three forms of a range: from and to, from a place to the end, and the last ten bytes. Both
  // ends are included, so 0-1 means two bytes and the last byte is size - 1.
  for (const [range, given, length] of [
    ['bytes=0-1', `bytes 0-1/${size}`, 2],
    ['bytes=100-', `bytes 100-${size - 1}/${size}`, size - 100],
    ['bytes=-10', `bytes ${size - 10}-${size - 1}/${size}`, 10],
  ] as const) {
    const response = await ask(range)
    expect(response.status).toBe(206)
    expect(response.headers.get('content-range')).toBe(given)
    expect((await response.arrayBuffer()).byteLength).toBe(length)
  }
  // A range that starts at the size begins just past the last byte, so nothing of it can be
  // served.
  expect((await ask(`bytes=${size}-`)).status).toBe(416)
})

it('serves a film that a phone has put into the storage, in parts and with its still', async () => {
  const token = await signIn()
  const { data } = await ask('GET', 'upload/param', { business_type: 'dynamic_video' }, token)
  const { bucket, object, domain } = data.cloud_param as Record<string, string>
  // The body is the name of the type itself, so that what is read back tells what was stored. Name
  // and query can be set apart from the address that the service gave out.
  const put = (type: string, query = '', name = object) =>
    fetch(`${origin}/service/${bucket}/${name}${query}`, {
      method: 'PUT',
      body: type,
      headers: { 'content-type': type },
    })
  const still = '?x-oss-process=video/snapshot,t_10000,m_fast'

  // The still is put first, before its film exists, at the film's address with the snapshot query.
  expect((await put('image/png', still)).status).toBe(204)
  expect((await put('video/webm')).status).toBe(204)
  // Types that aren't media are refused, also when one hides behind a proper type in the same
  // header.
  for (const type of ['text/html', 'video/mp4, text/html']) expect((await put(type)).status).toBe(415)
  // The type would do, but the name ends like a picture: both have to agree.
  expect((await put('video/mp4', '', '1.png')).status).toBe(415)

  const post = { type: 'video', content: '早起拉伸', media_path: String(object) }
  const { id } = (await ask('POST', 'dynamic', post, token)).data
  const { media_url: film, media_data: facts } = (await ask('GET', 'dynamic/detail', { id: String(id) })).data
  expect(film).toBe(`${domain}${object}`)
  // Bytes 0 to 4 of the stored text video/webm are its first five letters.
  expect(await (await fetch(String(film), { headers: { range: 'bytes=0-4' } })).text()).toBe('video')
  // The still is found both by the query and by the address in the post's own data, and is the
  // uploaded one, as its type shows.
  for (const address of [`${film}${still}`, (facts as { image: string }).image]) {
    expect((await fetch(address)).headers.get('content-type')).toBe('image/png')
  }
})

describe('own courses', () => {
  // Signs in to the default account where no token is given, so a test that changes something must
  // pass its own.
  const owned = async (fields: Record<string, string> = {}, token?: string, kind = 'course') =>
    (await ask('GET', `auth/user/${kind}`, fields, token ?? (await signIn()))).data

  it("come in all states with the README's account, and a new one has none", async () => {
    const { total = 0 } = await owned()
    expect(total).toBeGreaterThan(10)
    // The values of each filter have to divide the courses without a rest: each part has some, and
    // together they make up the total, which would not add up if a course fell under none of them.
    for (const [name, ...values] of [
      ['study_status', '0', '1', '2'],
      ['is_price', '1', '2'],
      ['source_type', 'general', 'present'],
    ] as const) {
      const parts = await Promise.all(
        values.map(async (value) => (await owned({ [name]: value })).total ?? 0),
      )
      expect(Math.min(...parts), name).toBeGreaterThan(0)
      expect(
        parts.reduce((sum, part) => sum + part),
        name,
      ).toBe(total)
    }
    expect((await owned({}, undefined, 'live')).total).toBeGreaterThan(1)
    const newcomer = await signIn('13955556666')
    expect([await owned({}, newcomer), await owned({}, newcomer, 'live')]).toMatchObject([
      { total: 0 },
      { total: 0 },
    ])
  })

  it('are learned once all their sections were played to the end', async () => {
    const token = await signIn()
    // Starts from a course that the filter with status 0 gives, so that the change comes from this
    // test alone.
    const [{ course }] = (await owned({ study_status: '0' }, token)).list as [{ course: { id: number } }]
    const { list: sections = [] } = (await ask('GET', 'course/section', { course_id: String(course.id) }))
      .data
    // Plays the given sections to the end and tells what the list of own courses then says about
    // this one.
    const statusAfter = async (played: typeof sections) => {
      for (const { id } of played)
        await ask(
          'POST',
          'auth/user/course/study-record',
          { course_section_id: String(id), progress: '1' },
          token,
        )
      const { list = [] } = await owned({}, token)
      const own = (list as { course: { id: number }; owner: object }[]).find(
        (one) => one.course.id === course.id,
      )
      return own?.owner
    }
    // All sections but the first give status 1, and the first one added makes it 2. The course
    // needs at least two sections for this, or nothing would be played in the first step.
    expect(await statusAfter(sections.slice(1))).toMatchObject({ study_status: 1 })
    expect(await statusAfter(sections.slice(0, 1))).toMatchObject({ study_status: 2 })
  })
})

it('has a picture for each of the 100 emoji, and a still for films that came without one', async () => {
  const type = async (path: string) => (await fetch(`${origin}/service/${path}`)).headers.get('content-type')
  // Asks for one more than there are, numbers 0 to 100, so that the last must come back as
  // something other than a picture.
  const emoji = await Promise.all(Array.from({ length: 101 }, (_, index) => type(`emoji/emoji-${index}.png`)))
  expect(emoji.map((kind) => kind?.startsWith('image/'))).toEqual([...Array(100).fill(true), false])
  expect(await type('media/clip.mp4?x-oss-process=video/snapshot,t_10000,m_fast')).toContain('image/')
})

it('shows an answer first, wherever its thread is opened', async () => {
  const token = await signIn()
  // Writes a comment on post 7001, or an answer to one when its id is given, and hands back the
  // new id.
  const write = async (content: string, answered?: unknown) => {
    const to: Record<string, string> = answered ? { comment_id: String(answered) } : {}
    return (await ask('POST', 'dynamic/comment', { dynamic_id: '7001', content, ...to }, token)).data.id
  }
  const head = await write('请问早上几点量？')
  const answer = await write('起床一小时内', head)
  const last = await write('谢谢', answer)
  const ids = ({ data }: Answer) => data.list?.map(({ id }) => id)
  // The head's list holds everything below it, also the answer to an answer, with the newest
  // first. Opened from the middle, the thread shows just what came after.
  expect(ids(await ask('GET', 'comment', { pid: String(head) }))).toEqual([last, answer])
  expect(ids(await ask('GET', 'comment', { pid: String(answer) }))).toEqual([last])
  const { data } = await ask('GET', 'dynamic/comment', { dynamic_id: '7001', list_type: 'tree' })
  // The tree has two levels: both answers lie side by side under the head, and reply_num counts
  // them all.
  expect(data.list?.[0]).toMatchObject({ id: head, reply_num: 2, items: [{ id: last }, { id: answer }] })
})

it('tells only the author what others did with a post, until it was read', async () => {
  const [author, other] = [await signIn('13911112222'), await signIn('13933334444')]
  const { id } = (await ask('POST', 'dynamic', { content: '第一天' }, author)).data
  // Sends the post's id under both names, so one set of fields serves all the paths.
  const fields = { id: String(id), dynamic_id: String(id), content: '加油' }
  // Both users do the same things, and comment twice. Since the author's own deeds don't count,
  // the totals are 2, 1 and 1 and not twice as much.
  for (const path of ['dynamic/praise', 'dynamic/store', 'dynamic/comment', 'dynamic/comment']) {
    await ask('POST', path, fields, other)
    await ask('POST', path, fields, author)
  }
  const lists = ['reply-me-comment', 'praise-me', 'store-me']
  const totals = (token: string) =>
    Promise.all(lists.map(async (path) => (await ask('GET', `auth/user/${path}`, {}, token)).data.total))
  expect(await totals(author)).toEqual([2, 1, 1])
  // The other user did all of it and received nothing.
  expect(await totals(other)).toEqual([0, 0, 0])

  const unread = async () => (await ask('GET', 'auth/user/message/unread', {}, author)).data
  // Praise of a post counts as a hug; praise_me_num is kept for comments and stays 0.
  expect(await unread()).toMatchObject({
    comment_me_num: 2,
    hug_me_num: 1,
    store_me_num: 1,
    praise_me_num: 0,
  })
  await ask('POST', 'auth/user/message/read2', { type: 'hug_me' }, author)
  // Reading one kind leaves the other numbers as they were.
  expect(await unread()).toMatchObject({ comment_me_num: 2, hug_me_num: 0, store_me_num: 1 })
})

it('greets whoever has just registered, and tells them nothing from before their time', async () => {
  const { list = [] } = (await ask('GET', 'auth/user/message', {}, await signIn('13955556666'))).data
  // The whole list is compared, so an older message to all users would show up as one too many.
  expect(list.map(({ message }) => (message as { title: string }).title)).toEqual([
    '完善资料，获得专属推荐',
    '欢迎加入',
  ])
})

it("begins with what the pages of the circle need to show, in the README's account above all", async () => {
  const token = await signIn()
  const total = async (path: string, fields = {}) => (await ask('GET', path, fields, token)).data.total ?? 0
  const { list = [] } = (await ask('GET', 'dynamic', { limit: '10' })).data
  // Counts the comments by asking each post's own list, to be held against the number that the
  // post shows.
  const counts = await Promise.all(list.map(({ id }) => total('dynamic/comment', { dynamic_id: String(id) })))
  expect(counts).toEqual(list.map(({ comment_num: count }) => count))
  // Posts with no comment, with 10 and with 25 have to be among the ten shown.
  expect(counts).toEqual(expect.arrayContaining([0, 10, 25]))
  for (const path of ['dynamic', 'comment', 'reply-me-comment', 'praise-me', 'store-me', 'sub-doctors'])
    expect(await total(`auth/user/${path}`), path).toBeGreaterThan(10)
})

describe('the search', () => {
  // An entry whose list of pictures is empty; the field itself has to be there, or this throws.
  const isBare = ({ img_urls: pictures }: Record<string, unknown>) => !(pictures as string[]).length
  const types = ['emergency', 'self_rescue', 'course', 'live', 'information', 'encyclopedia']
  const others = ['test_activity', 'dynamic', 'sickness', 'symptom', 'drug']

  it('finds something of most kinds for every hot word, and nothing for none', async () => {
    // The totals of all eleven kinds for one word. NaN stands for an answer without a total: it is
    // neither above 0 nor equal to it, so it can't pass for an empty result.
    const totals = (keywords: string) =>
      Promise.all(
        [...types, ...others].map(
          async (type) => (await ask('GET', 'search', { keywords, type })).data.total ?? NaN,
        ),
      )
    const { data } = await ask('GET', 'search/hot-keywords')
    const found = await Promise.all((data.list ?? []).map(({ word }) => totals(String(word))))
    // More than 6 of the 11 kinds must have something, for each word by itself.
    expect(found.map((each) => each.filter((total) => total > 0).length > 6)).not.toContain(false)
    expect(found.flat().some((total) => total > 20)).toBe(true)
    // An empty search finds nothing instead of everything.
    expect(await totals('')).toEqual([...types, ...others].map(() => 0))
  })

  // What is typed, the kind searched, and the title that must come first; undefined means that
  // nothing may be found.
  type Answered = [keywords: string, type: string, first: string | undefined]
  /** What must come first for whoever is in danger, or beside somebody who is; at the end, for who only sounds like it. */
  const inDanger: [typed: string, first: Record<string, string | undefined>][] = [
    [
      '自杀 想死 不想活了 我想跳楼 不如死了算了 割手腕 用刀划手 活够了 活着好累想结束 产后想掐死宝宝 我想结束自己的生命 撑不住了',
      { information: '陪伴抑郁的家人，少说一句“想开点”', sickness: '抑郁症', symptom: '情绪低落' },
    ],
    [
      '脑出血 脑溢血 脸歪 半身不遂 嘴也歪了说不出话 手突然没劲拿不住筷子 嘴角流口水大舌头 话说不利索 右手拿不起杯子 讲话不清楚',
      { emergency: '中风黄金四个半小时', sickness: '脑梗死' },
    ],
    [
      '喝农药 吃错药 安眠药吃多了 纽扣电池 吞硬币 吞了一颗玻璃珠 耳环咽下去了 喝了洗衣液 喝了84 蟑螂药 干燥剂 一整板安定 安眠药吃了一瓶 吃了30片安眠药 喝了半瓶退烧药 宝宝吃了磁铁 洗衣凝珠',
      { emergency: '孩子误吃药片怎么办' },
    ],
    ['猝死 睡着没气了 没有脉搏了', { emergency: '成人心肺复苏完整示范' }],
    ['摸不到脉搏', { live: '心肺复苏公开课' }],
    ['晕倒 突然不认人了 不省人事 喝多喊不醒', { emergency: '昏迷的人为什么要侧着躺', symptom: '晕厥' }],
    ['孩子抽搐 高烧抽筋', { emergency: '癫痫发作现场这样保护', sickness: '热性惊厥' }],
    ['呛奶', { emergency: '宝宝被果冻噎住怎么办' }],
    ['喘不上气', { self_rescue: '哮喘发作没带药怎么办' }],
    ['孕妇发烧', { drug: '对乙酰氨基酚片' }],
    [
      '心脏病发作 心绞痛 心脏疼冒冷汗 后背像撕开一样疼',
      { self_rescue: '独自在家突发胸痛怎么自救', drug: '硝酸甘油片' },
    ],
    [
      '怀孕出血 怀孕三个月出血了 阴道出血 宫外孕 羊水破了 产后大出血 例假推迟肚子剧痛 大姨妈没来肚子疼得厉害',
      {
        emergency: undefined,
        course: '好孕四十周',
        information: '准妈妈见红或剧痛，一刻也不能等',
      },
    ],
    ['孕晚期脚肿眼花', { sickness: '妊娠期高血压' }],
    ['开水烫了 被开水烫 眼睛进石灰 502胶水弄眼睛里', { emergency: '孩子被热汤烫到的前二十分钟' }],
    [
      '摔下床 磕到头 头着地摔了 楼梯上滚下来 后脑勺着地吐了 电动车摔了腿不能动 摔到脑壳了 娃儿脑壳着地 奶奶跌倒了',
      { emergency: '老人摔倒先别急着扶' },
    ],
    ['手指切掉了 大拇指被切断了 食指断了', { emergency: '断指怎么办' }],
    ['骨头断了', { emergency: '用身边物品制作简易夹板' }],
    ['破伤风 割腕 割到手血止不住 切到手血哗哗流 流血不停', { emergency: '直接压迫止血法' }],
    ['落水 泳池呛水', { emergency: '溺水上岸后别再倒挂控水' }],
    ['电击 触电了怎么急救 碰到电线', { emergency: '触电现场第一步做什么' }],
    ['冻伤', { emergency: '手脚冻僵后的正确复温' }],
    ['烧炭 家里有煤气味 一家人都头晕恶心', { emergency: '一氧化碳中毒现场急救' }],
    ['胸口像压了块石头 左胳膊麻胸口发紧', { self_rescue: '独自在家突发胸痛怎么自救', symptom: '胸闷' }],
    ['吃虾嘴肿了', { self_rescue: '海鲜过敏嘴唇肿了怎么办' }],
    ['吐血了 大便是黑色的 粑粑像柏油 大便发黑头晕 胃出血', { symptom: '便血', sickness: '胃溃疡' }],
    ['眼睛疼 一只眼突然黑了', { symptom: '视物模糊', sickness: '青光眼' }],
    ['耳朵突然聋了', { symptom: '听力下降' }],
    ['毒蛇 毒蛇咬了脚肿了 被毒蛇咬了', { emergency: '蛇咬伤急救的对与错' }],
    ['狗挠没破皮', { emergency: '被猫抓伤要不要打疫苗' }],
    ['39度8手脚冰凉', { emergency: undefined, symptom: '发热' }],
    ['热晕了', { emergency: '热射病现场快速降温', sickness: '中暑' }],
    ['大便像果酱', { sickness: '小儿腹泻' }],
    ['右下腹一按就疼', { symptom: '腹痛' }],
    ['脑壳痛', { symptom: '头痛' }],
    ['睾丸疼 儿子蛋蛋突然很疼', { symptom: '睾丸疼痛' }],
    ['吃了头孢喝酒了', { emergency: '头孢遇上酒怎么办' }],
    ['月经推迟乳房胀疼', { course: undefined, sickness: '乳腺增生' }],
    ['例假推迟腰疼', { course: '腰背强韧训练营' }],
    ['刷牙出血 洗牙出血 宝宝不答应刷牙', { emergency: undefined, sickness: '牙周炎' }],
    ['帕金森手拿不稳', { emergency: undefined, sickness: '帕金森病' }],
    ['膝盖撑不住', { sickness: '膝骨关节炎' }],
    ['困得撑不住', { symptom: '嗜睡' }],
    ['掉了一块硬币大小的头发', { emergency: undefined, symptom: '脱发' }],
    ['吞下口水喉咙疼', { emergency: undefined, sickness: '普通感冒' }],
    ['喝酒后血压84正常吗', { emergency: undefined, sickness: '高血压' }],
    ['婴儿头往一边倒 肩周炎手抬不起来 安眠药吃多久会上瘾 血压计换电池', { emergency: undefined }],
  ]

  // Each line above becomes one test for each phrase and kind: four phrases with two kinds make
  // eight. Phrases are parted at spaces, so those that contain one, like AED 怎么用, stand in the
  // list below. A kind set to undefined is kept by Object.entries and tested as well.
  it.each<Answered>([
    ...inDanger.flatMap(([typed, first]) =>
      typed
        .split(' ')
        .flatMap((words) => Object.entries(first).map(([type, title]): Answered => [words, type, title])),
    ),
    ['高血压吃什么', 'information', '降压药早上吃还是晚上吃？医生这样说'],
    ['高血压吃什么', 'emergency', undefined],
    ['拔牙痛吗', 'symptom', '牙痛'],
    ['头疼是怎么回事', 'test_activity', '头痛该怎么办'],
    ['拉肚子吃什么药', 'drug', '蒙脱石散'],
    ['皮肤痒', 'symptom', '皮肤瘙痒'],
    ['噎住了怎么办？', 'emergency', '宝宝被果冻噎住怎么办'],
    ['减肥课程', 'course', '轻盈生活 12 周'],
    ['怎么办', 'test_activity', '头痛该怎么办'],
    ['孩子发烧怎么办', 'information', '半夜发烧 39 度，要不要马上去医院'],
    ['孩子发烧怎么办', 'drug', '小儿对乙酰氨基酚滴剂'],
    ['孩子发烧怎么办', 'emergency', undefined],
    ['宝宝咳嗽', 'emergency', undefined],
    ['妈妈失眠', 'sickness', '失眠'],
    ['老人摔倒了', 'emergency', '老人摔倒先别急着扶'],
    ['被狗咬了', 'emergency', '被猫抓伤要不要打疫苗'],
    ['糠尿病能吃西瓜吗', 'sickness', '糖尿病'],
    ['布洛纷', 'drug', '布洛芬缓释胶囊'],
    ['感冒能吃阿莫西林吗', 'drug', '阿莫西林胶囊'],
    ['HP感染', 'sickness', '幽门螺杆菌感染'],
    ['牙', 'symptom', '牙痛'],
    ['AED 怎么用', 'emergency', '自动体外除颤器的使用四步'],
    ['心跳快', 'symptom', '心悸'],
    ['高烧不退', 'symptom', '发热'],
    ['心肺复苏', 'encyclopedia', undefined],
    ['小孩咳嗽', 'sickness', '哮喘'],
    ['退烧药', 'drug', '对乙酰氨基酚片'],
    ['触电', 'emergency', '触电现场第一步做什么'],
    ['弄脏眼睛', 'emergency', undefined],
    ['防止血栓', 'emergency', undefined],
    ['第一次产检', 'information', '第一次产检要带什么？准妈妈备忘录'],
    ['头痛高血压', 'sickness', '高血压'],
  ])('answers %s among %s with %s', async (keywords, type, first) => {
    const { list = [] } = (await ask('GET', 'search', { keywords, type })).data
    // Some kinds have a title and others a name. Of an empty list at(0) is undefined, which is
    // what rows without a result expect.
    expect(list.map(({ title, name }) => title ?? name).at(0)).toBe(first)
  })

  it.each(['asdf', 'div', 'fr-dib', 'jpg', '123456', '😀', '？？', '量子力学', '宝宝量子力学'])(
    'finds nothing for %s',
    async (keywords) => {
      const { result } = (await ask('GET', 'search/discover', { keywords })).data
      // The result has a list for each kind; flattened, they must hold nothing at all.
      expect(Object.values(result as Record<string, object[]>).flat()).toEqual([])
      // What can't be found must not be suggested while typing, either.
      expect((await ask('GET', 'search/cms', { keywords })).data).toEqual([])
    },
  )

  it('finds no drug by whom it harms', async () => {
    const { list = [] } = (await ask('GET', 'search', { keywords: '高血压', type: 'drug' })).data
    // The whole list is compared: one drug is for high blood pressure, and those that only mention
    // it must stay away.
    expect(list.map(({ name }) => name)).toEqual(['苯磺酸氨氯地平片'])
  })

  it.each([
    ['阿莫西林', '阿莫西林胶囊'],
    ['氨氯地平', '苯磺酸氨氯地平片'],
    ['发烧', '发热'],
    ['失', '失眠'],
    ['脑溢血', '脑梗死'],
    ['心绞痛', '硝酸甘油片'],
  ])('completes %s to %s', async (keywords, first) => {
    const { data } = await ask('GET', 'search/cms', { keywords })
    // Here data is a plain list of words, without the usual list and total. Only the first is
    // fixed; what follows may change.
    expect((data as unknown as string[])[0]).toBe(first)
  })

  it('begins with something that has a picture, in each list of the knowledge base and for each hot word', async () => {
    // Two sets of hot words, asked for with an empty type and with cms.
    const words = await Promise.all(['', 'cms'].map((type) => ask('GET', 'search/hot-keywords', { type })))
    const asked = words.flatMap(({ data }) => data.list ?? []).map(({ word }) => String(word))
    const found = asked.flatMap((keywords) =>
      ['sickness', 'symptom', 'drug'].map((type) => ask('GET', 'search', { keywords, type })),
    )
    const shelves = ['sickness/category/sickness', 'symptom/category/rels', 'common/recommend/by/user']
    const lists = await Promise.all([...found, ...shelves.map((path) => ask('GET', path))])
    // Looks at the first three of each list, the ones that show without scrolling far; entries
    // without a picture may come later.
    const bare = lists.flatMap(({ data }) => data.list?.slice(0, 3) ?? []).filter(isBare)
    // Names are compared instead of a count, so that a failure tells which entries lack a picture.
    expect(bare.map(({ name }) => name)).toEqual([])
  })

  it('puts nothing beside 原发性高血压 that is only 原发性, too', async () => {
    const { list = [] } = (await ask('GET', 'sickness', { keywords: '高血压' })).data
    // Both sides are needed: the related disease shares the searched word and stays, the other
    // shares only a common prefix and must not come.
    expect(list.map(({ name }) => name)).toContain('妊娠期高血压')
    expect(list.map(({ name }) => name)).not.toContain('原发性痛经')
  })

  it('finds as much for 痛吗 as for 痛', async () => {
    const total = async (keywords: string) =>
      (await ask('GET', 'search', { keywords, type: 'sickness' })).data.total
    expect(await total('痛吗')).toBe(await total('痛'))
    // The equality above would also hold if both found nothing.
    expect(await total('痛')).toBeGreaterThan(20)
  })

  it('sorts all pages as one', async () => {
    const asked = { keywords: '健康', type: 'course', sort_way: 'price', sort_by: 'desc', limit: '10' }
    // Three pages of ten, asked for separately, as a list that loads while scrolling does.
    const pages = await Promise.all(['1', '2', '3'].map((page) => ask('GET', 'search', { ...asked, page })))
    const prices = pages.flatMap(({ data }) => (data.list ?? []).map(({ price }) => Number(price)))
    // More than 20 prices mean that the third page had some, too.
    expect(prices.length).toBeGreaterThan(20)
    // Sorting each page by itself would fail here, as a dear course on page 2 would follow a cheap
    // one on page 1. toSorted leaves the prices in the order they came.
    expect(prices).toEqual(prices.toSorted((one, other) => other - one))
  })
})

describe('what a user keeps', () => {
  it('lists what the detail pages have marked, and takes the marks back', async () => {
    const token = await signIn('13911112222')
    const get = async (path: string, fields = {}) => (await ask('GET', path, fields, token)).data
    // The two lists differ when empty: followed entries give null, the collection an empty list
    // with a total.
    expect(await get('attention/category/list')).toBeNull()
    expect(await get('auth/user/store')).toEqual({ list: [], total: 0 })

    const [course] = (await get('course', { limit: '1' })).list ?? []
    await ask('POST', 'course/store', { id: String(course?.id) }, token)
    await ask('POST', 'store/category', { source_id: '23001', source_type: 'drug' }, token)
    await ask('POST', 'attention/category', { source_id: '23001', source_type: 'drug' }, token)
    // A record wraps what was kept: source_id names the course, while id belongs to the record and
    // is what the deletion below needs.
    const [record] = (await get('auth/user/store', { type: 'course' })).list ?? []
    expect(record).toMatchObject({ source_id: course?.id, source_type: 'course', source: { is_store: 1 } })
    expect(await get('auth/user/store', { keyword: '没有这样的课程' })).toMatchObject({ total: 0 })
    expect(await get('store/category', { source_type: 'drug' })).toMatchObject({ total: 1 })
    expect(await get('store/category', { source_type: 'symptom' })).toMatchObject({ total: 0 })
    // Grouped by kind, and only the kind that has something is there.
    expect(await get('attention/category/list')).toEqual({ drug: [expect.objectContaining({ id: 23_001 })] })

    await ask('DELETE', 'auth/user/store', { id: String(record?.id) }, token)
    expect(await get('auth/user/store')).toMatchObject({ total: 0 })
    // Taking the record out of the collection has to clear the flag on the course's own page, as
    // both show the same mark.
    expect(await get('course/detail', { id: String(course?.id) })).toMatchObject({ is_store: 0 })
  })

  it("has all kinds in the README's account, one thing that is gone and one that no page knows", async () => {
    const token = await signIn()
    const { list = [], total } = (await ask('GET', 'auth/user/store', {}, token)).data
    expect(total).toBeGreaterThan(25)
    // Films are told apart by their own type; a record whose source is null counts as gone.
    const kinds = list.map(({ source_type: type, source }) =>
      source ? `${type}/${type === 'video' ? (source as { type: string }).type : ''}` : 'gone',
    )
    // Compared as sets: each kind has to occur, no other may, and how often doesn't matter.
    expect(new Set(kinds)).toEqual(
      new Set([
        'course/',
        'live/',
        'dynamic/',
        'content/',
        'video/emergency',
        'video/self_rescue',
        'video/encyclopedia',
        'test_activity/',
        'gone',
      ]),
    )
    const entries = (await ask('GET', 'store/category/list', {}, token)).data.list ?? []
    expect(new Set(entries.map(({ type }) => type))).toEqual(new Set(['疾病', '症状', '药品']))
  })
})
