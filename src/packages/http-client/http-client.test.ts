import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import type { HttpOptions, HttpResult } from '@/packages/shell'
import { DisposeBag, HttpClient, HttpRequest } from '.'

beforeEach(() => testShell().restart())

const sent = () => new Promise((resolve) => setTimeout(resolve, 5))
const requests = () =>
  testShell()
    .calls('http')
    .map(({ args }) => args[0] as HttpOptions)

async function sentBy(build: (request: HttpRequest) => HttpRequest, options = {}): Promise<HttpOptions> {
  build(new HttpRequest(options)).send()
  await sent()
  return requests()[0]!
}

test('the query holds lists, bare names and empty texts', async () => {
  const build = (request: HttpRequest) =>
    request
      .url('/a?x')
      .query({ a: [1, 2], b: null, c: {}, d: true })
      .query([])
      .query({ e: '中 &', half: '\ud83d' })
  const { url } = await sentBy(build, { arrayBracket: true, encode: false })
  expect(url).toBe('/a?x&a[]=1&a[]=2&b&c=&d=true&e=中 &&half=\ud83d')
  testShell().restart()
  expect((await sentBy(build)).url).toBe('/a?x&a=1&a=2&b&c=&d=true&e=%E4%B8%AD%20%26&half=%EF%BF%BD')
})

test.each(['ios', 'android'] as const)('typed text reaches the service whole on %s', async (systemType) => {
  const { device } = testShell()
  testShell().use({ device: { ...device, systemType } })
  const text = 'A&B=100%+#中文%26'
  void new HttpClient('https://host//').makeRequest('//find', 'GET', { text, list: [text] })
  await sent()
  const { url } = requests()[0]!
  expect(url).toMatch(/^https:\/\/host\/find\?/)
  // As a browser, or a phone's network layer, reads the address.
  const received = new URL(url).searchParams
  expect([received.get('text'), received.get('list[]')]).toEqual([text, text])
})

test('a request goes out as it was built: headers in their first spelling, a record as JSON', async () => {
  const { headers, data, method, ...others } = await sentBy((request) =>
    request
      .method('PATCH')
      .timeout('5')
      .noCache()
      .contentType('text/plain')
      .header({ 'content-type': 'text/html', 'X-A': '1' })
      .body({ a: 1 }),
  )
  expect(headers).toEqual({ 'Content-Type': 'application/json', 'X-A': '1' })
  expect(data).toEqual({ body: { a: 1 } })
  expect(method).toBe('get')
  expect(others).toMatchObject({ timeout: 5, cache: false })
  expect(() => new HttpRequest().header('a b', '')).toThrow('Invalid character in header field.')
})

test('form fields gather and drop any other body', async () => {
  const { data } = await sentBy((request) =>
    request
      .body('text')
      .form({ a: 0, b: 'x' })
      .form({ a: 1, b: ['y', 'z'] })
      .attach('file', 'fs://1')
      .attach('file', 'fs://2'),
  )
  expect(data).toEqual({ values: { a: 1, b: ['x', 'y', 'z'] }, files: { file: ['fs://1', 'fs://2'] } })
})

test('sending twice in one step sends once, and disposing in time sends nothing', async () => {
  const bag = new DisposeBag()
  const request = new HttpRequest().url('/a').send().send()
  await sent()
  expect(requests()).toHaveLength(1)
  void new HttpClient('', bag).makeRequest('/b', 'GET')
  request.send().disposedBy(bag)
  bag.dispose()
  await sent()
  expect(requests()).toHaveLength(1)
  expect(testShell().calls('cancelHttp').at(-1)?.args).toEqual([{ tag: requests()[0]!.tag }])
})

test.each<[string, HttpResult | undefined, object | undefined, object]>([
  ['a body', { statusCode: 204, body: { code: 200 } }, undefined, { value: { code: 200 } }],
  [
    'a refused request',
    { statusCode: 500, body: { code: 1 } },
    undefined,
    { reason: { code: 0, msg: '{"code":1}', resp: { statusCode: 500, body: { code: 1 } } } },
  ],
  [
    'a failure of the phone',
    undefined,
    { code: 1, msg: 'timeout', statusCode: 0 },
    { reason: { code: 1, msg: 'timeout', resp: { statusCode: 0 } } },
  ],
])('the client hands on %s', async (_what, result, error, outcome) => {
  testShell().use({ http: (_options, callback) => callback(result, error) })
  const [settled] = await Promise.allSettled([new HttpClient().makeRequest('/a', 'GET')])
  expect(settled).toMatchObject(outcome)
})

test.each([
  ['a download', new HttpRequest().save('fs://a.mp4'), '/fs/a.mp4'],
  ['an upload', new HttpRequest().file('fs://a.mp4'), { statusCode: 200, body: 'a' }],
])('%s reports its progress and then its result', async (_name, request, result) => {
  testShell().use({
    download: (_options, callback) => {
      callback({ state: 0, percent: 40 })
      callback({ state: 1, savePath: '/fs/a.mp4' })
      callback({ state: 2 }, { code: 3 })
    },
    http: (_options, callback) => {
      callback({ status: 0, progress: 40 })
      callback({ status: 1, statusCode: 200, body: 'a' })
      callback(undefined, { code: 3 })
    },
  })
  const [progress, success, failure] = [vi.fn(), vi.fn(), vi.fn()]
  request.url('/a').onProgress(progress).onSuccess(success).onError(failure).send()
  await sent()
  expect([progress, success, failure].map(({ mock }) => mock.calls)).toEqual([
    [[40]],
    [[result]],
    [[{ code: 3, resp: {} }]],
  ])
})
