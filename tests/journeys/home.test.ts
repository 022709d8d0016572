/*
 * Tests the home feed on a single phone that is opened without a login and shared by all the
 * tests. Their order matters: the first one logs in, and those after it start with only the root
 * and main windows open. The helpers `windows` and `toasts` return polling assertions, so what
 * follows them waits for the state instead of reading it once.
 */
import type { Browser, Frame } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
let phone: PhoneDriver
let home: Frame

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address)
  home = await phone.page('main', 'home_frm')
})
afterAll(() => browser?.close())

const middle = { x: 180, y: 400 }
const windows = () => expect.poll(() => phone.windows())
const toasts = () => expect.poll(() => phone.toasts())

/** Draws the page up by the finger, as far as it goes and a little further. */
async function pullUp(page: Frame) {
  await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
  // The finger goes from 400 up to 150 with the page already at its end, since the scroll alone is
  // no pull.
  await phone.swipe(middle, { ...middle, y: middle.y - 250 })
}

test('a live is booked from the feed once the user has logged in', async () => {
  const live = home.locator('section', { hasText: '直播推荐' }).locator('article').first()
  const booking = live.getByRole('button')
  await booking.scrollIntoViewIfNeeded()
  await booking.tap()
  // Without a login the tap opens the login window over the feed.
  await windows().toEqual(['root', 'main', 'login_win'])
  expect(await booking.textContent()).toContain('预约')

  const login = await phone.page('login_win', 'login_frm')
  await login.getByText('账号登录').tap()
  await login.getByPlaceholder('手机号').fill('13800000000')
  await login.getByPlaceholder('密码').fill('health123')
  await login.getByText('登录注册需同意').tap()
  await login.getByRole('button', { name: '登录', exact: true }).tap()
  await windows().toEqual(['root', 'main'])

  // Logging in does not carry the first tap through, so the booking is tapped again.
  await booking.tap()
  await expect.poll(() => booking.textContent()).toContain('已预约')
  await toasts().toContain('预约成功')
})

test('a pull at the top of the feed loads it anew', async () => {
  await home.evaluate(() => scrollTo(0, 0))
  const requests: string[] = []
  // Listens before the pull, so that the request for the feed is caught.
  phone.host.on('request', (request) => requests.push(new URL(request.url()).pathname))
  await phone.swipe(middle, { ...middle, y: 700 })
  await expect.poll(() => requests.filter((path) => path.endsWith('/app/home'))).toHaveLength(1)
  await expect.poll(() => home.getByText('刷新中').count()).toBe(0)
})

// The first text opens no window. The second opens the video's window, whose name goes on after
// `video_detail_win_`, hence the pattern; it is closed again for the next case.
test.each([
  ['javascript:alert(1)', []],
  ['lanwei://video_detail?videoId=3', [expect.stringMatching(/^video_detail_win_/)]],
])('the scanned text %s opens no more than a link may', async (text, opened) => {
  await home.getByRole('button', { name: '扫一扫' }).tap()
  await phone.host.getByLabel('二维码的内容').fill(text)
  await phone.host.getByRole('button', { name: '扫描' }).tap()
  await windows().toEqual(['root', 'main', ...opened])
  if (opened.length > 0) await phone.back()
  await windows().toEqual(['root', 'main'])
})

test('the news go on after a lost connection, to their end', async () => {
  await home.getByRole('button', { name: '全部资讯' }).tap()
  const news = await phone.page('news_information_win', 'news_information_frm')
  const rows = () => news.locator('article').count()
  const end = news.getByText('暂无更多内容')
  // The count is taken before the pull and polled after it, because the rows arrive later than the
  // gesture ends. If none come, the poll fails, which also keeps the loop below from running on
  // for ever.
  const loadMore = async () => {
    const before = await rows()
    await pullUp(news)
    await expect.poll(rows).toBeGreaterThan(before)
  }
  expect(await rows()).toBe(10)
  await loadMore()

  await phone.set({ connection: 'none' })
  await pullUp(news)
  await toasts().toContain('连接错误')
  // The failed load must leave the 20 rows as they were.
  expect(await rows()).toBe(20)

  await phone.set({ connection: 'wifi' })
  while (!(await end.isVisible())) await loadMore()
  const titles = await news.locator('article h3').allTextContents()
  // A page loaded twice after the lost connection would repeat its titles: 30 rows with 10
  // repeated give a set of 20.
  expect(new Set(titles).size).toBe(titles.length)
})
