import { beforeAll, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import type { Context, Routes } from '.'
import { URL } from './url'

let routes: typeof Routes

beforeAll(async () => {
  const elsewhere = '/src/packages/routes/index.ts?elsewhere'
  await expect(import(/* @vite-ignore */ elsewhere)).rejects.toThrow(
    'Routes can only be required in root window.',
  )
  testShell().use({ windowName: 'root', frameName: '' })
  routes = (await import('.')).Routes
})

test.each([
  ['/login', '/login'],
  ['login', '/login'],
  ['lanwei://login', '/login'],
  ['lanwei://login/', '/login'],
  ['', '/'],
  ['lanwei://a/b?x=1#top', '/a/b'],
  ['https://host.com/a/b/?x=1', '/a/b'],
  ['http://localhost:80/a', '/a'],
  ['/a%2Fb', '/a/b'],
  ['/50%off', '/50%off'],
])('the link %j has the path %s', (link, path) => expect(new URL(link).canonicalPath).toBe(path))

test('a link falls into its parts', () => {
  const url = new URL('https://me:pass@host.com:8080/a?b=c#top-most')
  expect(url).toMatchObject({
    scheme: 'https',
    user: 'me',
    password: 'pass',
    host: 'host.com',
    port: '8080',
    path: '/a',
    query: 'b=c',
    fragment: 'top',
    url: 'https://me:pass@host.com:8080/a?b=c#top',
  })
  expect(new URL('?a=1&a=2&b&=x&c=d=e&constructor=%E4%B8%AD').queryItems).toEqual({
    a: ['1', '2'],
    b: '',
    c: 'd',
    constructor: '中',
  })
})

test("the first fitting route opens the link, with its own parameters over the caller's", () => {
  const [first, second, others] = [
    vi.fn<(context: Context) => void>(),
    vi.fn(),
    vi.fn<(context: Context) => void>(),
  ]
  routes
    .globalRoutes()
    .register(['/course_detail', '/other'], first)
    .register('/course_detail', second)
    .register('/live/:id', first)
    .default(others)

  routes.route('lanwei://course_detail?id=5&from=share', { id: 1, animation: { type: 'push' } })
  expect(first.mock.lastCall?.[0]).toMatchObject({
    pattern: '/course_detail',
    params: { id: '5', from: 'share', animation: { type: 'push' } },
  })
  expect(second).not.toHaveBeenCalled()
  routes.route('/live/%E4%B8%AD')
  expect(first.mock.lastCall?.[0].params).toEqual({ id: '中' })

  routes.route('https://host.com/#/live/5')
  expect(others.mock.lastCall?.[0]).toMatchObject({
    pattern: '(.*)',
    link: 'https://host.com/#/live/5',
    url: 'https://host.com/#',
    path: '/',
  })
})

test('a set without a fitting route asks its fallback', () => {
  const handler = vi.fn()
  const [own, other] = [
    routes.routesForScheme('own'),
    routes.routesForScheme('other').register('/x', handler),
  ]
  expect(own.fallbackToRoutes(own).route('own://x')).toBe(false)
  expect(own.fallbackToRoutes(other).route('own://x')).toBe(true)
  expect(handler).toHaveBeenCalledOnce()
  expect(() => Reflect.apply(own.fallbackToRoutes, own, ['x'])).toThrow('x is not a type of Routes.')
})

test('other pages route through the start page, which never answers', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  testShell().sendEvent('root__func$route', { args: [7], timestamp: 1 })
  await vi.waitFor(() => expect(log).toHaveBeenCalled())
  expect(testShell().calls('sendEvent')).toHaveLength(1)
  log.mockRestore()
})
