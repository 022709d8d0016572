/*
 * Tests the phone around the app: windows, frames, events, dialogs, requests, permissions, native
 * modules and keys. Nearly every test loads the same fixture page and calls `appShell` from inside
 * it, while the driver acts from the outside, as a user would. Pages write what they hear into
 * their own title, which serves as a log whose order can be compared. The variable `phone` is
 * shared: each test fills it, and it is closed after each one, while the browser stays open for
 * all.
 */
import type { Browser, Frame } from 'playwright'
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import type { HttpResult, ShellError } from '@/packages/shell'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver, type PhoneOptions } from '#tests/support/phone_driver'
import { requestsOf } from '#tests/support/service_control'

const url = 'widget://pages/fixtures/driven_page.html'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
})
// Relies on the test having set `phone`, through openPage or by its own hand.
afterEach(() => phone.close())
afterAll(() => browser.close())

async function openPage(options: PhoneOptions = {}): Promise<Frame> {
  // The settings of a test come after the default, so they can add to it or name another page. The
  // same object then replaces the settings in the options, while the rest of these passes through
  // unchanged.
  const settings = { page: 'fixtures/driven_page', ...options.settings }
  phone = await PhoneDriver.open(browser, address, { ...options, settings })
  return phone.page('page')
}

/** Has the page keep the names of these events, in the order in which they come. */
const note = (page: Frame, ...names: string[]) =>
  page.evaluate((events) => {
    // The log starts empty, and every event adds a space and its name. Reading a title strips the
    // space in front, so two events give "one two".
    document.title = ''
    for (const name of events) appShell?.addEventListener(name, () => (document.title += ` ${name}`))
  }, names)
const noted = (page: Frame) => page.evaluate(() => document.title)

test('windows cover and uncover each other, and end their pages when they close', async () => {
  const first = await openPage({ settings: { motion: 'on' } })
  await note(first, 'viewappear', 'viewdisappear', 'late')
  await first.evaluate(
    (page) => appShell?.openWindow({ name: 'second', url: page, pageParam: { id: 5 } }),
    url,
  )
  const second = await phone.page('second')
  // Polled, since the event comes only once the new window covers this one.
  await expect.poll(() => noted(first)).toBe('viewdisappear')
  expect(await second.evaluate(() => appShell?.pageParam())).toEqual({ id: 5 })

  // A name that is open is not opened again: the running page keeps its state.
  await second.evaluate((page) => {
    document.title = 'running'
    appShell?.openWindow({ name: 'second', url: page })
    appShell?.openWindow({ name: 'third', url: page })
  }, url)
  await phone.page('third')
  expect(await phone.windows()).toEqual(['page', 'second', 'third'])
  expect(await noted(second)).toBe('running')

  // What a page sends in its last step, and in its timers of no delay, still leaves it.
  await second.evaluate(() => {
    appShell?.closeToWindow({ name: 'page' })
    setTimeout(() => appShell?.sendEvent('late'))
    setTimeout(() => appShell?.sendEvent('late'), 150)
  })
  // The list of windows is right at once, but with motion on their elements may stay until the
  // closing has been shown, so those are polled.
  expect(await phone.windows()).toEqual(['page'])
  await expect.poll(() => phone.host.locator('.window').count()).toBe(1)
  // The event stands here once: the timer without delay still got through, the one of 150 ms
  // didn't.
  await expect.poll(() => noted(first)).toBe('viewdisappear viewappear late')

  // Answers to pages that are gone run nowhere.
  await first.evaluate(() => appShell?.runScript({ name: 'third', script: 'alert(1)' }))
  expect(phone.errors).toEqual([])
})

test('events and scripts arrive in the order they were sent, after the sender has finished', async () => {
  const sender = await openPage()
  await sender.evaluate((page) => appShell?.openFrame({ name: 'other', url: page }), url)
  const other = await phone.page('page', 'other')
  // A listener that fails, or ends, keeps nothing from the others.
  await sender.evaluate(() => {
    // It is registered before the listeners that keep the log, then removes itself and throws. If
    // the removal moved the next listener out of its turn, or the error ended the round, the
    // sender's log would lack "one".
    const once = () => {
      appShell?.removeEventListener('one', once)
      throw new Error('No data.')
    }
    appShell?.addEventListener('one', once)
  })
  await note(sender, 'one', 'two')
  await note(other, 'one', 'two')
  await sender.evaluate(() => {
    appShell?.sendEvent('one')
    appShell?.runScript({ name: 'page', frameName: 'other', script: 'document.title += " script"' })
    appShell?.sendEvent('two')
    document.title += ' end'
  })
  await expect.poll(() => noted(other)).toBe('one script two')
  // The log begins with "end", although that was written last: the sender's own listeners, too,
  // wait until its script is through.
  expect(await noted(sender)).toBe('end one two')
})

test('a frame keeps its page while it is open, and takes a new one after it was closed', async () => {
  const window = await openPage()
  const open = () => window.evaluate((page) => appShell?.openFrame({ name: 'pop', url: page }), url)
  await open()
  const frame = await phone.page('page', 'pop')
  await frame.waitForSelector('.seen')
  // The title marks this very document, since a page loaded anew would come with its own.
  await frame.evaluate(() => (document.title = 'running'))
  await open()
  expect(await noted(frame)).toBe('running')

  // Both calls are made in one step, so the old frame may still be there when the new one of the
  // same name is asked for. Counting to one before the lookup makes sure that the new page is the
  // one found.
  await window.evaluate((page) => {
    appShell?.closeFrame({ name: 'pop' })
    appShell?.openFrame({ name: 'pop', url: page })
  }, url)
  await expect.poll(() => phone.host.locator('.frame').count()).toBe(1)
  expect(await noted(await phone.page('page', 'pop'))).not.toBe('running')

  // One that closes before its page has begun leaves nothing behind.
  await window.evaluate((page) => {
    appShell?.openFrame({ name: 'brief', url: page })
    appShell?.closeFrame({ name: 'brief' })
  }, url)
  // A late error is what would go wrong here, and there is nothing to poll for when none comes, so
  // the test simply waits.
  await phone.host.waitForTimeout(200)
  expect(phone.errors).toEqual([])
})

test('a page that closes under a finger goes once that has left, and the others hear of the next one', async () => {
  const window = await openPage()
  await window.evaluate((page) => {
    // This listener belongs to the window beneath the frame, so its mark appears only if a later
    // touch gets past the closed frame.
    addEventListener('pointerdown', () => (document.title = 'pressed'))
    appShell?.openFrame({ name: 'pop', url: page })
  }, url)
  const frame = await phone.page('page', 'pop')
  // Playwright's own tap presses and lets go in one call, but here the page has to close in
  // between. The protocol sends both halves apart, and an empty list of points means that no
  // finger is left.
  const fingers = await phone.host.context().newCDPSession(phone.host)
  const send = (type: 'touchStart' | 'touchEnd', touchPoints: object[]) =>
    fingers.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints as { x: number; y: number }[] })
  await send('touchStart', [{ x: 100, y: 300 }])
  await frame.evaluate(() => {
    // If the finger is on one of these elements, the end of its touch goes to a node outside the
    // document and bubbles to no listener there.
    document.body.replaceChildren()
    appShell?.closeFrame()
  })
  await phone.host.waitForTimeout(300)
  await send('touchEnd', [])
  await expect.poll(() => phone.host.locator('.frame').count()).toBe(0)
  await phone.host.touchscreen.tap(100, 300)
  expect(await noted(window)).toBe('pressed')
})

test('a frame group loads what is shown, and reports where a swipe or a tap leads', async () => {
  const window = await openPage()
  await window.evaluate((page) => {
    document.title = ''
    const frames = ['one', 'two', 'three'].map((name) => ({ name, url: page }))
    appShell?.openFrameGroup({ name: 'tabs', frames }, ({ index }) => (document.title += ` ${index}`))
  }, url)
  const first = await phone.page('page', 'one')
  await expect.poll(() => noted(window)).toBe('0')
  // The neighbour of the shown frame doesn't exist yet; the swipe below, from x 330 to 60, is what
  // brings it.
  expect(phone.host.frame({ name: 'page/two' })).toBeNull()

  await phone.swipe({ x: 330, y: 400 }, { x: 60, y: 400 })
  await expect.poll(() => noted(window)).toBe('0 1')
  await phone.page('page', 'two')

  await window.evaluate(() => appShell?.setFrameGroupIndex({ name: 'tabs', index: 2 }))
  await phone.page('page', 'three')
  await window.evaluate(() => appShell?.setFrameGroupIndex({ name: 'tabs', index: 0, scroll: true }))
  await expect.poll(() => noted(window)).toBe('0 1 2 0')
  // The group went 0, 1, 2 and back to 0, and the first frame was never taken out on the way, so
  // its page kept running.
  expect(first.isDetached()).toBe(false)
})

test('a window that is seen leaving loads none of its tabs any more', async () => {
  const first = await openPage({ settings: { motion: 'on' } })
  await first.evaluate((page) => appShell?.openWindow({ name: 'second', url: page }), url)
  const second = await phone.page('second')
  await second.evaluate((page) => {
    const frames = ['one', 'two'].map((name) => ({ name, url: page }))
    appShell?.openFrameGroup({ name: 'tabs', frames, preload: 1 })
  }, url)
  // Waits for the first tab alone, so that the window closes while the second is still to come.
  // The closing takes 1000 ms, time enough for that tab to load if nothing held it back.
  await phone.host.waitForFunction(
    () => window.phone.windows.pages.find((page) => page.frameName === 'one')?.loaded,
  )
  await second.evaluate(() => appShell?.closeWindow({ animation: { type: 'movein', duration: 1000 } }))
  await expect.poll(() => phone.host.locator('.window').count()).toBe(1)
  expect(phone.errors).toEqual([])
})

test('a page that is not there gets a notice, which a tap or the back key closes', async () => {
  const window = await openPage()
  const openMissing = () =>
    window.evaluate(() => appShell?.openWindow({ name: 'missing', url: 'widget://pages/nowhere.html' }))
  const notice = phone.host.getByText('这个页面还没有准备好')
  await openMissing()
  await notice.tap()
  expect(await phone.windows()).toEqual(['page'])
  // The window counts as closed before its notice has left the screen. Without this wait, the next
  // opening could find two notices, and the locator accepts only one.
  await notice.waitFor({ state: 'detached' })
  await openMissing()
  await notice.waitFor()
  await phone.back()
  expect(await phone.windows()).toEqual(['page'])
  await notice.waitFor({ state: 'detached' })

  // The notice in a tab closes nothing: the user can go on to other tabs.
  await window.evaluate(() =>
    appShell?.openFrameGroup({ name: 'tabs', frames: [{ name: 'tab', url: 'widget://pages/nowhere.html' }] }),
  )
  await notice.tap()
  expect(await phone.windows()).toEqual(['page'])
})

test('a foreign web page has a history of its own and cannot take the place of the phone', async () => {
  const window = await openPage()
  // Both names lead to the same machine, but to the browser they are different origins, which
  // makes this site a foreign one.
  const site = address.replace('localhost', '127.0.0.1') + 'site/'
  // No server stands behind these addresses: the first page and the next get the same answer, with
  // one link that moves on inside the frame and one that aims at the topmost window.
  await phone.host.context().route(`${site}*`, (route) =>
    route.fulfill({
      contentType: 'text/html; charset=utf-8',
      body: `<title>外面</title><a href="${site}next">下一页</a><a href="${site}" target="_top">离开</a>`,
    }),
  )
  await window.evaluate((page) => {
    document.title = ''
    appShell?.watchFrameClient({ name: 'web' }, ({ state }) => (document.title += ` ${state}`))
    appShell?.openFrame({ name: 'web', url: page })
  }, site)
  // Resolves with the status of the step: true if the frame had a page to go back to, false if it
  // stood at its first.
  const back = () =>
    window.evaluate(
      () => new Promise((done) => appShell?.frameHistoryBack({ name: 'web' }, ({ status }) => done(status))),
    )
  const web = () => phone.host.frame({ name: 'page/web' })
  await expect.poll(() => noted(window)).toBe('3')
  expect(await back()).toBe(false)

  // The second round shows that the steps are still counted rightly after one was taken back.
  for (const visit of ['first', 'second']) {
    await web()?.getByText('下一页').tap()
    await expect.poll(() => web()?.url(), { message: visit }).toBe(`${site}next`)
    // The address can change before the document has loaded, so the step back waits for both.
    await expect.poll(() => web()?.evaluate(() => document.readyState)).toBe('complete')
    expect(await back(), visit).toBe(true)
    await expect.poll(() => web()?.url(), { message: visit }).toBe(site)
  }
  expect(await back()).toBe(false)

  // This link would put the site in the place of the phone, so the phone must still have its
  // address and its windows.
  await web()?.getByText('离开').tap()
  expect(phone.host.url()).toContain(address)
  expect(await phone.windows()).toEqual(['page'])
})

test('a web page reaches the phone neither by way of a page of the app nor by starting another phone', async () => {
  const window = await openPage()
  const outside = address.replace('localhost', '127.0.0.1') + 'service/share/content/1'
  await window.evaluate((page) => appShell?.openFrame({ name: 'web', url: page }), outside)
  const web = () => phone.host.frame({ name: 'page/web' })
  await expect.poll(() => web()?.url()).toBe(outside)
  const inside = `${address}widget/pages/fixtures/driven_page.html`
  // The frame moves itself to a page of the app, at the phone's own origin. Since it was opened as
  // a web page, it must be given no phone all the same, and `appShell` stays undefined in it.
  await web()?.evaluate((page) => void (location.href = page), inside)
  await expect.poll(() => phone.errors.join()).toContain('No phone around this page.')
  expect(await web()?.evaluate(() => typeof appShell)).toBe('undefined')

  // Next it tries the address of the phone itself, which the browser refuses to show in a frame;
  // Chromium puts its error page there instead.
  await web()?.evaluate((page) => void (location.href = page), address)
  await expect.poll(() => web()?.url()).toBe('chrome-error://chromewebdata/')
})

test('the mouse counts as a finger', async () => {
  const page = await openPage()
  await page.evaluate(() => {
    document.title = ''
    const seen = ['touchstart', 'pointerdown', 'mousedown', 'touchend', 'mouseup', 'click']
    for (const name of seen) addEventListener(name, () => (document.title += ` ${name}`))
  })
  await phone.host.mouse.click(100, 300)
  // Mouse events were listened for as well, and none arrived: the page is told of a touch instead.
  expect(await noted(page)).toBe('pointerdown touchstart touchend click')

  await phone.host.mouse.move(100, 500)
  await phone.host.mouse.down()
  await phone.host.mouse.move(20, 300, { steps: 80 })
  await phone.host.mouse.up()
  // The mouse went up by 200 pixels, of which the page must follow more than 150. It selects no
  // text on the way, and the log below ends without a second click.
  expect(await page.evaluate(() => scrollY)).toBeGreaterThan(150)
  expect(await page.evaluate(() => String(getSelection()))).toBe('')
  expect(await noted(page)).toBe('pointerdown touchstart touchend click pointerdown touchstart touchend')
})

test('a request reaches the service whole, and its outcome reaches the page', async () => {
  const page = await openPage()
  // Resolves with both arguments of the callback, the result and the error, of which the checks
  // below look at one at a time. The text goes into the address just as it is given.
  const request = (query = '') =>
    page.evaluate(
      (text) =>
        new Promise<[HttpResult?, ShellError?]>((done) =>
          appShell?.http(
            {
              tag: 'log',
              url: `/api/common/v1/log?action_type=app_start&text=${text}`,
              method: 'get',
              headers: { 'X-User-DeviceID': 'journey' },
              cache: true,
              timeout: 1,
              dataType: 'json',
            },
            (...answer) => done(answer),
          ),
        ),
      query,
    )

  // What is escaped already, such as %26, must arrive as the character it stands for, here "&",
  // and not be escaped twice. The space, the Chinese text, the line break and the percent sign
  // that begins no escape have to survive too.
  const [result] = await request('A%26B%3D%23%2B 中文 100%\n二')
  expect(result).toMatchObject({ statusCode: 200, body: { code: 200 } })
  expect((await requestsOf('journey')).at(-1)?.query).toMatchObject({ text: 'A&B=#+ 中文 100%\n二' })

  // A refusal with 403 is still an answer, so it comes as a result. Without a status, or without a
  // connection, there is only an error, with code 1 or 0.
  await phone.answerNext('log', { status: 403 })
  expect((await request())[0]).toMatchObject({ statusCode: 403 })
  await phone.answerNext('log')
  expect((await request())[1]).toMatchObject({ code: 1 })
  await phone.set({ connection: 'none' })
  expect((await request())[1]).toMatchObject({ code: 0 })
  expect(await page.evaluate(() => appShell?.device.connectionType)).toBe('none')
})

test('permissions and native modules answer as the address of the phone says', async () => {
  const page = await openPage({
    settings: { permissions: 'camera:ask', 'ShanYan.checkEnvAvailable': '{"error":{"code":3}}' },
  })
  const camera = () => page.evaluate(() => appShell?.permission('camera'))
  expect(await camera()).toMatchObject({ granted: false, undetermined: true })
  // Not awaited here, because the promise settles only when the dialog is answered, and that
  // happens in the next step.
  const answer = page.evaluate(
    () => new Promise((done) => appShell?.requestPermission('camera', (given) => done(given))),
  )
  await phone.answerDialog('拒绝且不再询问')
  expect(await answer).toMatchObject({ name: 'camera', granted: false, never: true })
  // Still not granted, but no longer open: the refusal has decided it.
  expect(await camera()).toMatchObject({ granted: false, undetermined: false })

  const login = await page.evaluate(
    () =>
      new Promise((done) =>
        appShell?.nativeModule('ShanYan')?.checkEnvAvailable(undefined, (...given) => done(given)),
      ),
  )
  // The setting is JSON, and its `error` arrives as the second argument, with no result before it.
  // The missing parameters are recorded as an empty object.
  expect(login).toEqual([undefined, { code: 3 }])
  expect(await phone.moduleCalls('ShanYan')).toEqual([
    { module: 'ShanYan', operation: 'checkEnvAvailable', params: {} },
  ])
  expect(await page.evaluate(() => appShell?.nativeModule('iap') === undefined)).toBe(true)
})

test('the back key refuses what the phone asks, and leaves the page beneath alone', async () => {
  const page = await openPage({ settings: { permissions: 'camera:ask' } })
  await note(page, 'keyback')
  await page.evaluate(() => {
    // Adds the values of each answer to the log, joined by slashes, so that the order of the
    // answers can be read too.
    const answered = (given: unknown) => (document.title += ` ${Object.values(given ?? {}).join('/')}`)
    appShell?.alert({ title: '已保存' }, answered)
    appShell?.confirm({ title: '放弃？', buttons: ['确定', '取消'] }, answered)
    appShell?.requestPermission('camera', answered)
    // It stays for a minute, so it is there during all three presses and must not use up one of
    // them.
    appShell?.toast({ msg: '…', duration: 60_000, location: 'middle', global: true })
  })
  const dialogs = phone.host.getByRole('alertdialog')
  for (const left of [2, 1, 0]) {
    await phone.back()
    expect(await dialogs.count()).toBe(left)
  }
  // The newest question is answered first: the permission is refused, then the confirmation gets
  // its second button, counted from one, and the alert comes last. No "keyback" stands between
  // them, so the page heard none of the presses.
  await expect.poll(() => noted(page)).toBe('camera/false/false/false 2 true')

  // Whoever has to wait can't go back either, but a progress that lies aside is in nobody's way.
  for (const modal of [true, false]) {
    await page.evaluate((inTheWay) => appShell?.showProgress({ modal: inTheWay }), modal)
    await phone.back()
  }
  // Two presses but one "keyback": the one made under the modal progress is dropped, not kept for
  // later.
  await expect.poll(() => noted(page)).toBe('camera/false/false/false 2 true keyback')
})

test.each(['mouse', 'finger'])(
  "the browser's back key is the phone's from the first press of a %s on",
  async (hand) => {
    const page = await openPage()
    const steps = () => phone.host.evaluate(() => history.length)
    const before = await steps()
    await note(page, 'keyback')
    if (hand === 'mouse') await phone.host.mouse.click(100, 300)
    else await phone.host.touchscreen.tap(100, 300)
    // The press adds one entry to the browser's history, which the back key can then use up
    // without leaving the app.
    expect(await steps()).toBe(before + 1)
    for (const heard of ['keyback', 'keyback keyback']) {
      await phone.host.evaluate(() => history.back())
      await expect.poll(() => noted(page)).toBe(heard)
      // The phone puts its entry back after each step. Going back again before that could leave
      // the app, so the loop waits for the state.
      await phone.host.waitForFunction(() => history.state === 'phone')
    }
    expect(await steps()).toBe(before + 1)
  },
)

test('Escape is the back key, but only ends the typing in a field and leaves input methods alone', async () => {
  const page = await openPage()
  await note(page, 'keyback')
  // A handle keeps hold of the field itself, to compare it with the active element later. The
  // event sent here claims to be part of a composition, as when an input method is in use, so it
  // must not take the focus away.
  const focused = await page.evaluateHandle(() => {
    const field = document.body.appendChild(document.createElement('input'))
    field.focus()
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', isComposing: true, bubbles: true }))
    return field
  })
  const hasFocus = () => focused.evaluate((field) => field === document.activeElement)
  expect(await hasFocus()).toBe(true)
  await phone.host.keyboard.press('Escape')
  // The first real Escape only takes the focus; the second, with no field left to leave, reaches
  // the page as the back key.
  expect([await hasFocus(), await noted(page)]).toEqual([false, ''])
  await phone.host.keyboard.press('Escape')
  await expect.poll(() => noted(page)).toBe('keyback')
})

test.each(['ask', 'enter'] as const)('the Enter key answers no question unread: %s', async (kind) => {
  await openPage()
  const { keyboard } = phone.host
  const answer = () => phone.host.evaluate(() => document.title)
  // Asks in the host page directly, where `way` picks the kind of dialog. The promise is marked
  // void and left alone, since waiting for it would hold the test until an answer that it has yet
  // to give.
  await phone.host.evaluate((way) => {
    const { dialogs } = window.phone
    const question = { title: '退出登录？', buttons: ['确定', '取消'], hint: '', offer: '好' }
    document.title = ''
    void dialogs[way](question).then((chosen) => (document.title = `answered ${chosen}`))
  }, kind)
  // The key goes down before the button has been waited for and stays down, as if it were still
  // held from something else.
  await keyboard.down('Enter')
  // Nor does the Tab key lead away from it before there is a button to go to.
  await keyboard.press('Tab')
  await phone.dialogButton('取消')
  // Held on, it repeats.
  await keyboard.down('Enter')
  expect(await answer()).toBe('')
  await keyboard.up('Enter')
  // Only a fresh press, after the key was let go, counts as an answer: index 0 for a question, the
  // offered text for an entry.
  await keyboard.press('Enter')
  await expect.poll(answer).toBe(kind === 'ask' ? 'answered 0' : 'answered 好')
})

test('the home screen covers the app until its picture, or a link, leads back', async () => {
  // Opened without the helper above, because the checks need the root and main windows beneath the
  // page. Setting the shared variable lets the usual cleanup close this phone too.
  phone = await PhoneDriver.open(browser, address, { login: true, size: { width: 800, height: 900 } })
  const page = await phone.openPage('fixtures/driven_page')
  await note(page, 'pause', 'resume')
  const press = (name: string) => phone.host.getByRole('button', { name, exact: true }).click()
  await press('切到后台')
  // The back key does nothing on the home screen. It leaves no trace in the log, which shows one
  // pause and one resume for each of the two ways back.
  await press('返回键')
  await press('岚维医生')
  await press('切到后台')
  await press('回到前台')
  await expect.poll(() => noted(page)).toBe('pause resume pause resume')

  // The rest of the window's name isn't known here, so only its beginning is compared.
  const film = expect.stringMatching(/^video_detail_win_/)
  await press('切到后台')
  await press('从链接打开')
  await phone.dialogButton('确定')
  await phone.host.keyboard.press('Enter')
  // The app was still running, so the film opens above the windows that were there.
  await expect.poll(() => phone.windows()).toEqual(['root', 'main', 'opened_win', film])
  await expect.poll(() => noted(page)).toBe('pause resume pause resume pause resume')

  // Closed, it starts for what it is called for.
  await phone.host.evaluate(() => window.phone.close())
  await press('点开通知')
  await phone.dialogButton('确定')
  await phone.host.keyboard.press('Enter')
  // After a fresh start `opened_win` is gone, and the film lies straight above the main window.
  await expect.poll(() => phone.windows()).toEqual(['root', 'main', film])
})

test('the control of a sound lies over every window, and reports its taps to the page that opened it', async () => {
  const page = await openPage()
  await page.evaluate((other) => {
    document.title = ''
    const float = appShell?.nativeModule('floatModule')
    const look = { bg: '#86c730', radius: 100, avatar: '', rect: { x: 295, y: 80, w: 70, h: 40 } }
    const report = (answer?: { clickType: number }) => (document.title += ` ${answer?.clickType}`)
    // Opened twice with the same listener, yet each tap is to be reported once. The later state,
    // 0, decides that the button offers a pause; changing it to 1 further down makes it offer to
    // play.
    for (const state of [1, 0] as const) float?.openFloat({ ...look, state }, report)
    appShell?.openWindow({ name: 'second', url: other })
  }, url)
  const second = await phone.page('second')
  await second.evaluate(() => {
    // The field in the upper window holds the focus while the control is tapped. If a tap took it
    // away, the character typed afterwards would not arrive.
    document.body.innerHTML = '<input />'
    document.querySelector('input')?.focus()
  })
  const tap = (name: string) => phone.host.getByRole('button', { name, exact: true }).tap()
  await tap('封面')
  await tap('暂停')
  // Who writes beneath it goes on writing.
  await phone.host.keyboard.type('好')
  expect(await second.locator('input').inputValue()).toBe('好')
  await page.evaluate(() => appShell?.nativeModule('floatModule')?.changeState({ state: 1 }))
  await tap('播放')

  // Drawn away from what it covers, it reports no tap, and stays on a screen that becomes smaller.
  const control = phone.host.locator('.float')
  const place = async () => {
    const { x, y } = (await control.boundingBox())!
    return [Math.round(x), Math.round(y)]
  }
  await phone.swipe({ x: 340, y: 100 }, { x: 140, y: 700 })
  // The swipe goes 200 to the left and 600 down, which takes the control from 295, 80 to 95, 680.
  expect(await place()).toEqual([95, 680])
  await phone.host.setViewportSize({ width: 375, height: 500 })
  // With a height of 40 on a screen of 500, 460 is the lowest place where it is still seen whole.
  expect(await place()).toEqual([95, 460])
  await tap('关闭')
  // One number for each tap, on the cover, pause, play and close in turn, and none for the swipe.
  await expect.poll(() => noted(page)).toBe('1 3 2 4')
})

test('the screen follows the phone only while the app lets it', async () => {
  const page = await openPage()
  const hold = (orientation: 'auto' | 'auto_landscape' | 'portrait_up') =>
    page.evaluate((chosen) => appShell?.setScreenOrientation({ orientation: chosen }), orientation)
  // Polls the width that the page itself sees, 375 upright and 812 on its side, as a turn takes a
  // moment to reach it.
  const seesWidth = (width: number) => expect.poll(() => page.evaluate(() => innerWidth)).toBe(width)
  const key = phone.host.locator('#keys button', { hasText: '转动手机' })

  await hold('auto_landscape')
  await seesWidth(812)
  // While the app holds an orientation, the key that turns the phone is out of use; "auto" gives
  // it back.
  expect(await key.isDisabled()).toBe(true)
  await hold('auto')
  await seesWidth(375)
  expect(await key.isDisabled()).toBe(false)
  await phone.turn()
  await seesWidth(812)
  // The phone is still turned at this point, so the narrow width comes from the app's hold alone.
  await hold('portrait_up')
  await seesWidth(375)
})
