/*
 * Runs the real routes against a test shell and looks at what they ask it to open. Windows are
 * collected in `windows`, while popups are read from the scripts sent to other pages. Time is
 * faked, so the delays of double taps and popups pass only when a test advances them. The shell
 * must answer as the `root` window before the routes are imported, which is why `beforeAll` loads
 * them.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { ActionHandleStatus } from '@/globalData/ActionHandleStatus'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { routeLink } from '@/packages/route-func'
import type { PageParams, Shell, WindowRequest } from '@/packages/shell'
import { testShell } from '#tests/support/test_shell'

const shell = testShell()
/**
 * `typeof import` gives only the type and loads nothing; the module itself comes in `beforeAll`.
 */
let Routes: typeof import('@/packages/routes').Routes
/**
 * Read at each call of `loginToContinue`, so a test can log in or out halfway.
 */
let loggedIn = true
let windows: WindowRequest[] = []

const names = () => windows.map(({ name }) => name)
/**
 * Lets the promises and short timers behind a remote answer run, yet stays far below the half
 * second that popups wait.
 */
const settled = () => vi.advanceTimersByTimeAsync(20)
/** Scripts for other pages: the popups, as their window gets them. */
const popups = () => shell.calls('runScript').map(({ args }) => args[0] as Parameters<Shell['runScript']>[0])

beforeAll(async () => {
  shell.use({ windowName: 'root', frameName: '' })
  ;({ Routes } = await import('@/packages/routes'))
  await import('.')
  // Without a login there is no reply at all, not a failure, so whatever waits for it just never
  // goes on.
  DefineRemoteFunction('loginToContinue', (reply) => {
    if (loggedIn) reply.success()
  })
})

beforeEach(() => {
  vi.useFakeTimers()
  loggedIn = true
  windows = [{ name: 'main', url: '' }]
  shell.use({
    windows: () => windows,
    // The copy through JSON is what a page would receive: no functions, no `undefined`, and no
    // later change by the caller.
    openWindow: (request) => void windows.push(JSON.parse(JSON.stringify(request))),
    runScript: () => undefined,
    device: { ...shell.device, systemType: 'android' },
  })
})

afterEach(() => vi.useRealTimers())

test('a second tap opens nothing more; another content under the same name opens as a copy', () => {
  const handle = (callback: string) => ({ name: 'main', frameName: '', callback })
  Routes.route('/user_info', { userId: 1, callback: handle('_cb$1') })
  Routes.route('/user_info', { userId: 1, callback: handle('_cb$2') })
  expect(names()).toEqual(['main', 'user_info_win'])

  // The name is taken by user 1, so user 2 gets a copy; the repeated call finds that copy on top
  // and does nothing. User 1 then gets another copy, since only the top window is compared.
  Routes.route('/user_info', { userId: 2 })
  Routes.route('/user_info', { userId: 2 })
  Routes.route('/user_info', { userId: 1 })
  expect(names()).toEqual([
    'main',
    'user_info_win',
    ...Array(2).fill(expect.stringMatching(/^user_info_win_\d{13}$/)),
  ])
  // The faked clock stands still between these calls, so the stamps must differ by more than the
  // time.
  expect(new Set(names()).size).toBe(4)

  // A closed window's name is free again, whatever it had shown.
  windows = windows.slice(0, 1)
  Routes.route('/user_info', { userId: 1 })
  expect(names()).toEqual(['main', 'user_info_win'])
})

test('some windows open anew each time but for a double tap, and the scanner never twice', () => {
  for (const key of ['/video_detail', '/qr_code_scan_control']) {
    // The taps fall at 0, 200 and 800 ms. The second comes while the window still slides in and is
    // dropped, the third opens a copy, which makes two. The scanner's name is taken after its
    // first tap, so both later ones are dropped.
    for (const wait of [200, 600, 0]) {
      Routes.route(key, { id: 1 })
      vi.advanceTimersByTime(wait)
    }
  }
  const copy = expect.stringMatching(/^video_detail_win_\d{13}$/)
  expect(names()).toEqual(['main', copy, copy, 'qr_code_scan_control_win'])
})

test('the login and the system are asked before a window opens', async () => {
  loggedIn = false
  Routes.route('/my_order')
  Routes.route('https://live.example/7', { isLogin: true })
  await settled()
  expect(names()).toEqual(['main'])

  loggedIn = true
  Routes.route('/redemption_code')
  await settled()
  expect(names()).toEqual(['main', 'redemption_code_win'])

  shell.use({ device: { ...shell.device, systemType: 'ios' } })
  // The extra parameter makes the content differ from the open window, so it is the system that
  // stops this one and not the check for a second tap.
  Routes.route('/redemption_code', { again: true })
  await settled()
  expect(names()).toHaveLength(2)
})

test('popups open in the top window: after half a second, or with the login', async () => {
  // The shell's record of calls runs on across tests, so only what comes after this count belongs
  // here.
  const before = popups().length
  const opened = () =>
    popups()
      .slice(before)
      .map(({ name, script }) => [name, /"name":"(\w+)"/.exec(script)?.[1]])
  Routes.route('/selector_pop')
  Routes.route('/issume_pop')
  // The loading overlay opens over the page that asked for it, not over one that has come up since.
  ActionHandleStatus.val('openLoadingPop', 1)
  ActionHandleStatus.val('loadingWindow', 'main')
  Routes.route('/model_loading')
  vi.advanceTimersByTime(499)
  expect(opened()).toEqual([])
  // Comes up 1 ms before the popups are due, so the top window is no longer the one that was on
  // top when they were asked for.
  Routes.route('/user_info')
  vi.advanceTimersByTime(1)
  // On a slow phone, the window that has come up meanwhile can't open anything yet.
  const inMain = [
    ['main', 'issue_type_pop_frm'],
    ['main', 'loading_model_frm'],
  ]
  expect(opened()).toEqual(inMain)
  // The event that `followLoading` waits for; it releases the popup held back by `whenLoaded`.
  shell.sendEvent('user_info_win__shown')
  await settled()
  expect(opened()).toEqual([...inMain, ['user_info_win', 'selector_frm']])

  loggedIn = false
  Routes.route('/share_pop')
  // 20 ms are enough here: this popup goes by the answer of the login and not by the half second.
  await settled()
  expect(opened()).toHaveLength(3)
  loggedIn = true
  Routes.route('/share_pop')
  await settled()
  expect(opened()).toHaveLength(4)
})

test.for([
  ['https://host.example/a#/live/5', 'https://host.example/a#/live/5'],
  [' http://host.example/a?b=c', 'http://host.example/a?b=c'],
  // A browser passes over tabs and line breaks in a scheme.
  ['ht\ttps://host.example/widget/pages/login.html', 'https://host.example/widget/pages/login.html'],
  ['\u0001ht\ntps://host.example/', 'https://host.example/'],
  ['https://host.example/s?wd=%C4%E3&off=50%25off', 'https://host.example/s?wd=%C4%E3&off=50%25off'],
  ['javascript:alert(1)', undefined],
  ['\tjavascript:alert(1)', undefined],
  ['data:text/html,<script>alert(1)</script>', undefined],
  ['file:///etc/passwd', undefined],
  ['widget://pages/login/login_frm.html', undefined],
  ['/no_such_key', undefined],
])('the link %j opens %j', ([link, address]) => {
  // Web pages open within the call, so nothing has to settle. Where `undefined` is expected, no
  // second window has opened.
  Routes.route(link!)
  const params = windows[1]?.pageParam as { frame: { url: string } } | undefined
  expect(params?.frame.url).toBe(address)
})

test('a web address may name a place in the app to open instead', async () => {
  Routes.route('https://host.example/share?scheme=lanwei%3A%2F%2Fuser_info')
  await settled()
  expect(names()).toEqual(['main', 'user_info_win'])
})

// Each link carries 假 wherever it tries to put words or pictures on the page, so a single search
// of the requests finds any that got through.
test.each([
  '/phone_relation_pop?type=one&remindMsg=假&remindTitle=假&tellphone=假',
  '/course_detail_pop?content=假',
  '/content_input_pop?draft=假',
  '/selector_pop?selectorType=date&title=假',
  '/model_loading?title=假&text=假',
  '/ad_pop?imageUrl=假&image=假&href=假&direction=假',
  '/enroll_success?applyCode=假',
  '/document_protocol?code=user_agreement&title=假',
  '/change_phone_number?phone=假',
  '/change_password?phone=假',
  '/change_email?oldEmail=假',
  '/verify_phone_center?phone=假&email=假',
  '/my_fans_list?userType=user&userId=1&title=假',
  '/my_attention_list?userId=1&title=假',
  '/course_list?hotRankId=1&type=live&name=假&subName=假&bannerUrl=假',
  '/course_topic_list?subjectId=1&type=live&subjectName=假',
  '/healthy_test_list?subjectId=1&subjectName=假',
  '/search_result?searchWord=1&tagClasslyType=假',
])('the link %s opens its page, and its words appear nowhere', async (link) => {
  const before = popups().length
  Routes.route(`lanwei:/${link}`)
  // Longer than the half second that popups wait.
  await vi.advanceTimersByTimeAsync(600)
  const opened = JSON.stringify([...windows.slice(1), ...popups().slice(before)])
  // Without this, a link that opened nothing would pass the next check as well.
  expect(opened).toContain('widget://pages/')
  expect(opened).not.toContain('假')
})

test.each(['payment_result', 'rebot_float_pop', 'robot_floating_window', 'header_frame_fixed'])(
  'the page of "%s" opens for the app, and for no link',
  async (key) => {
    const opened = () => windows.length + popups().length
    const before = opened()
    // The same key as a bare path, under the app's scheme, and inside a web address. The count
    // must not change at all, so the web page may not open instead either.
    for (const link of [`/${key}`, `lanwei://${key}`, `https://a.example/?scheme=%2F${key}`]) routeLink(link)
    await vi.advanceTimersByTimeAsync(600)
    expect(opened()).toBe(before)
    // The call as another page of the app sends it, which shows that the key itself works and only
    // links are kept out.
    testShell().sendEvent('root__func$route', { args: [`/${key}`], timestamp: 1 })
    await vi.advanceTimersByTimeAsync(600)
    expect(opened()).toBe(before + 1)
  },
)

test.each(['/no_such_page?token=secret', 'lanwei://no_such_page?token=secret', 'javascript:no_such_page'])(
  '%s opens nothing, and the console says so without its parameters',
  async (link) => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue()
    const before = popups().length
    routeLink(link)
    await vi.advanceTimersByTimeAsync(600)
    expect([names(), popups().length]).toEqual([['main'], before])
    // The pattern ends at the name, so a query written after it, with its token, would fail.
    expect(warn.mock.calls.flat().join(' ')).toMatch(/no_such_page$/)
    warn.mockRestore()
  },
)

test('a link adds texts, and takes the place of no record or account', () => {
  const callback = { name: 'main', frameName: '', callback: '_cb$1' }
  const link =
    'lanwei://bind_phone?type=qq&callback=x&frame=y&headerContent=z&rect=r&animation=a&frameGroup=g&unionid=u'
  // The link's `type` wins over the one given by the app, but the app's `callback` stays.
  // `unionid` is a plain text and still refused, as it stands for an account.
  Routes.route(link, { type: 'weixin', callback })
  const { frame, ...params } = windows[1]!.pageParam as PageParams
  // The comparison covers all that is left beside the frame, so a stray `rect` or `headerContent`
  // from the link would show up.
  expect(params).toEqual({ type: 'qq', callback })
  expect(frame).toMatchObject({ name: 'bind_phone_frm', pageParam: { type: 'qq', callback } })
})
