/*
 * Works the app with mouse input and reads the effect from its frames: the number of rows, the
 * scroll offset, the selection and the open windows. The tests share a browser, but each opens a
 * phone of its own and closes it at the end, so no scroll position or window passes from one to
 * the next. Mouse positions are pixels of the host page around the frames. Where a test depends on
 * speed, it either repeats the movement until it worked or sets the times of the events itself.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

test('a mouse pulls a list at both ends, and its wheel loads the next part, but only one', async () => {
  const settings = { page: 'fixtures/lists_frm' }
  const phone = await PhoneDriver.open(browser, address, { settings, size: { width: 375, height: 500 } })
  const page = await phone.page('page')
  const { mouse } = phone.host
  const rows = page.getByText('每天十分钟')
  // Presses at a fixed point, moves by the given distance in ten steps and lets go; a negative
  // distance draws the list up, a positive one down. The list has to stand at the matching end
  // first, which the calls of scrollTo below see to.
  const pull = async (by: number) => {
    await mouse.move(180, 300)
    await mouse.down()
    await mouse.move(180, 300 + by, { steps: 10 })
    await mouse.up()
  }
  await expect.poll(() => rows.count()).toBe(10)
  await mouse.move(180, 300)
  // On a busy machine the rows are there before the page can be scrolled through them.
  await phone.host.waitForTimeout(500)
  await mouse.wheel(0, 5000)
  await expect.poll(() => rows.count()).toBe(20)
  // The list would load on for as long as it took its own growth for the wheel.
  await phone.host.waitForTimeout(1000)
  expect(await rows.count()).toBe(20)

  await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
  await pull(-250)
  // The pull at the bottom adds five rows to the twenty, and the one at the top starts over with
  // the first ten.
  await expect.poll(() => rows.count()).toBe(25)
  await page.evaluate(() => scrollTo(0, 0))
  await pull(250)
  await expect.poll(() => rows.count()).toBe(10)
  await phone.close()
})

test('where the phone is drawn smaller, a list keeps up with the mouse, and a double click marks a word', async () => {
  const settings = { page: 'fixtures/content_blocks_frm' }
  const phone = await PhoneDriver.open(browser, address, { settings, size: { width: 1024, height: 600 } })
  const page = await phone.page('page')
  const { mouse } = phone.host
  const text = page.getByText('静坐五分钟')
  const top = async () => (await text.boundingBox())!.y
  const marked = () => page.evaluate(() => String(getSelection()))
  await text.dblclick()
  // Where a word ends in Chinese text is up to the browser, so any part of the phrase will do. An
  // empty selection fails, because the pattern asks for at least one character.
  expect(await marked()).toMatch(/^[静坐五分钟]+$/)

  const { x, y } = (await text.boundingBox())!
  await mouse.move(x, y)
  await mouse.down()
  // The first 20 pixels are spent before anything is measured, so that the start of the drag
  // doesn't count. From there the mouse goes from y - 20 to y - 120, and the text has to follow by
  // 100 pixels, give or take less than one.
  await mouse.move(x, y - 20)
  const before = await top()
  await mouse.move(x, y - 120, { steps: 50 })
  expect(Math.abs(before - (await top()) - 100)).toBeLessThan(1)
  expect(await marked()).toBe('')
  await phone.close()
})

test('a button that stops a gliding list, or is held while another page comes, clicks nothing', async () => {
  const phone = await PhoneDriver.open(browser, address)
  const home = await phone.page('main', 'home_frm')
  const { mouse } = phone.host
  const wait = (time: number) => phone.host.waitForTimeout(time)
  const place = () => home.evaluate(() => scrollY)
  // On a busy machine the mouse may rest before it is let go, which flings nothing.
  const glides = async () => {
    await home.evaluate(() => scrollTo(0, 0))
    await mouse.move(180, 600)
    await mouse.down()
    await mouse.move(180, 300, { steps: 4 })
    await mouse.up()
    // Two readings 50 ms apart, both after the release: only a list that still moves by itself
    // counts as gliding. The poll below repeats the whole fling until one does, so that the next
    // press meets a moving list.
    const left = await place()
    await wait(50)
    return (await place()) > left
  }
  await expect.poll(glides).toBe(true)
  // A video lies here as soon as the list stands still.
  await mouse.down()
  await mouse.up()
  const stopped = await place()
  await wait(500)
  // The same place after half a second means that the press ended the glide, and the unchanged
  // windows mean that it wasn't taken for a click.
  expect([await place(), await phone.windows()]).toEqual([stopped, ['root', 'main']])

  await home.evaluate(() => scrollTo(0, 0))
  const entry = (await home.getByText('马上测测').boundingBox())!
  await mouse.move(entry.x + 5, entry.y + 5)
  // The button goes down over the entry, and another window arrives before it is let go. The
  // release must not open what was pressed, so the route's window is the only one added.
  await mouse.down()
  await phone.route('/health_course')
  await phone.page('health_course_win')
  await mouse.up()
  await wait(500)
  expect(await phone.windows()).toEqual(['root', 'main', 'health_course_win'])
  await phone.close()
})

test('a quick drag turns one tab, and a slow one leaves the strip of tabs at one of them', async () => {
  const phone = await PhoneDriver.open(browser, address)
  await phone.page('main')
  await phone.route('/search_result', { searchWord: '健康' })
  await phone.page('search_result_win', 'discover_search_frm')
  const tabs = await phone.page('search_result_win')
  const hand = await phone.host.context().newCDPSession(phone.host)
  /** Draws so far to the left, and seems to take so many milliseconds, however busy the machine is. */
  const draw = async (y: number, way: number, time: number, rest = 1000) => {
    // The start is put back by the whole duration, so that the last event bears about the present
    // time. With 200, the parts 0, 0.5 and 1 are stamped 200, 100 and 0 ms before it; the protocol
    // counts in seconds, hence the division by 1000.
    const began = Date.now() - time
    const send = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', part: number) => {
      const timestamp = (began + part * time) / 1000
      const place = { x: 350 - part * way, y }
      return hand.send('Input.dispatchMouseEvent', { type, ...place, button: 'left', buttons: 1, timestamp })
    }
    await send('mousePressed', 0)
    await send('mouseMoved', 0.5)
    await send('mouseMoved', 1)
    await send('mouseReleased', 1)
    // Time for a second tab, or for the way back.
    await phone.host.waitForTimeout(rest)
  }
  await draw(500, 320, 200)
  expect(await tabs.locator('[aria-selected=true]').textContent()).toContain('急救')
  // Who draws on while the tabs still turn gets one more.
  await draw(500, 320, 200, 200)
  await draw(500, 320, 200)
  expect(await tabs.locator('[aria-selected=true]').textContent()).toContain('健康课堂')
  // This one goes along the strip itself, 120 pixels in a full second, and has to leave it
  // scrolled by more than 60.
  await draw(66, 120, 1000)
  expect(await tabs.locator('.top-nav-scroll').evaluate((strip) => strip.scrollLeft)).toBeGreaterThan(60)
  await phone.close()
})

test('a click opens the headline that it meets, though the keyboard holds them at another one', async () => {
  const phone = await PhoneDriver.open(browser, address)
  const home = await phone.page('main', 'home_frm')
  const headlines = home.locator('.news')
  // Indexes count from zero: the focus is on the third headline, and the click goes to the fourth,
  // whose text must then be the heading of the article.
  await headlines.nth(2).focus()
  const { x, y } = (await headlines.nth(3).boundingBox())!
  await phone.host.mouse.click(x + 50, y + 10)
  const article = await phone.topPage('consultation_video_deatil_frm', 3)
  await article.getByRole('heading', { name: (await headlines.nth(3).textContent()) ?? '' }).waitFor()
  await phone.close()
})
