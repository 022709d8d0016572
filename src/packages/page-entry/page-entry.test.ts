/*
 * Starts pages in the test document and watches them from outside: through taps with made-up
 * times, what lies in the body, and the calls that a substitute shell records. Each test begins
 * with a fresh body of loading block and stage, but not with a fresh window, so tests that judge
 * taps use time ranges of their own. Taps come first, then the loading block, the shell's view
 * events, pictures, scrolling and the root font size, and last what errors leave behind.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent, h, nextTick, ref, withDirectives } from 'vue'
import { testShell } from '#tests/support/test_shell'
import { CachedImg } from '@/packages/cached-img'
import { vCache } from '@/packages/v-cache'
import { vScroll, type ScrollListener } from '@/packages/v-scroll'
import template from '@/page.html?raw'
import {
  afterFirstPaint,
  finishLoading,
  guardStart,
  holdLoading,
  restartLoading,
  shownEvent,
  startPage,
} from '.'

const emptyPage = '<div class="page-loading"></div><div class="page-stage"><div id="page"></div></div>'
beforeEach(() => {
  testShell().restart()
  document.body.innerHTML = emptyPage
})
afterEach(() => vi.useRealTimers())

/**
 * Each row of the two-press test moves this on by ten seconds, so its presses lie far from those
 * of the row before.
 */
let restart = 5_000_000
const shown = () => document.querySelector('.page-loading') === null

/** A press and its click, as a finger makes them there and then. Tells whether a link would follow. */
function tap(x: number, y: number, time: number): boolean {
  const element = document.elementFromPoint(x, y)!
  const at = { bubbles: true, cancelable: true, clientX: x, clientY: y, screenX: x, screenY: y }
  // `timeStamp` has no setter, so an own property covers it. `dispatchEvent` returns false once a
  // listener has prevented the default, which for the click means that a link is not followed.
  const [, follows] = [new PointerEvent('pointerdown', at), new MouseEvent('click', at)].map((event) =>
    element.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: time })),
  )
  return follows === true
}

// Comes first: the listeners of earlier pages stay in the document, and would judge these taps, too.
test.each([
  ['behind its loading block', true, () => 0],
  ['all at once', false, () => performance.now()],
])('a page that comes %s takes no tap for half a second', async (_how, hasBlock, since) => {
  if (!hasBlock) document.querySelector('.page-loading')?.remove()
  const tapped = vi.fn()
  startPage({ render: () => h('a', { href: '#elsewhere', onClick: tapped }, '链接') })
  await finishLoading()
  const began = since()
  const { x, y } = document.querySelector('a')!.getBoundingClientRect()
  // 450 leaves 50 ms for what passes between the page's coming and the reading of the clock; 501
  // is past the half second however long that took. The refused click must also not follow the
  // link, hence both the count and the results.
  const follow = [450, 501].map((age) => tap(x + 2, y + 2, began + age))
  expect([tapped.mock.calls.length, ...follow]).toEqual([1, false, true])
})

test('the second of two quick taps hits nothing that the first has brought under the finger', async () => {
  let time = 1_000_000
  const rows = ref(['一', '二', '三'])
  const count = ref(0)
  // A click on whichever row takes away the first one, so the next moves up to where the finger
  // was. The counter fills 0 to 50 px and the first row 50 to 100, so y 20 hits the counter and y
  // 75 a row.
  const row = (name: string) =>
    h('p', { key: name, style: 'height: 50px; margin: 0', onClick: () => rows.value.splice(0, 1) }, name)
  const counter = () => h('button', { style: 'height: 50px', onClick: () => count.value++ }, '+')
  document.body.style.margin = '0'
  startPage({ render: () => h('main', [counter(), ...rows.value.map(row)]) })
  await finishLoading()
  const tapAfter = async (by: number, y: number) => {
    time += by
    tap(5, y, time)
    await nextTick()
    return [count.value, ...rows.value]
  }
  expect(await tapAfter(0, 20)).toEqual([1, '一', '二', '三'])
  expect(await tapAfter(150, 22)).toEqual([2, '一', '二', '三'])
  expect(await tapAfter(150, 75)).toEqual([2, '二', '三'])
  // Here 二 has moved up to where 一 was tapped 400 ms ago, and the tap is dropped. It doesn't start
  // a new wait: the next one, 200 ms on and 600 after the tap that counted, removes 二.
  expect(await tapAfter(400, 80)).toEqual([2, '二', '三'])
  expect(await tapAfter(200, 80)).toEqual([2, '三'])

  // The last tap was on another page, which has closed since.
  time += 1000
  // The shell's shared data carries the tap between pages. Each page counts time from its own
  // origin, so the time is stored with `timeOrigin` added. 250 ms later the same place is refused,
  // while another place counts at that very moment.
  testShell().setGlobalData('lastTap', { page: 1, time: performance.timeOrigin + time, x: 5, y: 20 })
  expect(await tapAfter(250, 20)).toEqual([2, '三'])
  expect(await tapAfter(0, 75)).toEqual([2])
})

test('of two quick taps on neighbours both count, and the second one on the same choice takes nothing back', async () => {
  const chosen = ref<string[]>([])
  const toggle = (name: string) => {
    const rest = chosen.value.filter((other) => other !== name)
    chosen.value = rest.length < chosen.value.length ? rest : [...rest, name]
  }
  const choice = (name: string) =>
    h('button', {
      style: 'display: block; width: 50px; height: 30px',
      'aria-pressed': chosen.value.includes(name),
      onClick: () => toggle(name),
    })
  document.body.style.margin = '0'
  startPage({ render: () => h('main', [choice('甲'), choice('乙')]) })
  await finishLoading()
  const time = 3_000_000
  // 甲 covers 0 to 30 px and 乙 30 to 60. The second tap would take 甲 back if it counted; the third
  // lies only 15 px further down, but on another button.
  for (const [passed, y] of [
    [0, 20],
    [200, 20],
    [400, 35],
  ] as const) {
    tap(5, y, time + passed)
    await nextTick()
  }
  expect(chosen.value).toEqual(['甲', '乙'])
})

test('a click whose finger was set down on another page does nothing; one without a finger does', async () => {
  const clicked = vi.fn()
  startPage({ render: () => h('label', [h('input', { type: 'checkbox', onClick: clicked })]) })
  await finishLoading()
  // What the last finger began is over by then.
  await new Promise((resolve) => setTimeout(resolve))
  const time = 4_000_000
  const click = (pointerType: string) => {
    const event = new PointerEvent('click', { bubbles: true, cancelable: true, pointerType })
    document.querySelector('input')!.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: time }))
  }
  click('touch')
  expect(clicked).not.toHaveBeenCalled()
  click('')
  expect(clicked).toHaveBeenCalledOnce()
  const point = (types: string[], value: number) => {
    for (const type of types)
      document.body.dispatchEvent(
        Object.defineProperty(new PointerEvent(type, { bubbles: true }), 'timeStamp', { value }),
      )
  }
  // A finger that scrolls the page while it rests has no say in what a keyboard clicks later.
  point(['pointerdown', 'pointercancel'], 100)
  click('')
  expect(clicked).toHaveBeenCalledTimes(2)
  // A long press has ended without a click: that of a later finger is not its own.
  point(['pointerdown', 'pointerup'], time - 1000)
  click('touch')
  expect(clicked).toHaveBeenCalledTimes(2)
})

// The numbers are milliseconds from the first press: its click, then the second press. That one
// comes 320 after the first click in the first row and 150 in the second, so the longer gap
// between presses there, 850 against 620, does not save it.
test.each([
  ['a busy phone, which clicks late,', 300, 620, 2],
  ['a slow finger', 700, 850, 1],
])('a second press counts by when the first was made: %s', async (_whose, clickAfter, nextAfter, count) => {
  const clicked = vi.fn()
  startPage({ render: () => h('button', { onClick: clicked }, '返回') })
  await finishLoading()
  await new Promise((resolve) => setTimeout(resolve))
  const began = (restart += 10_000)
  const { x: clientX, y: clientY } = document.querySelector('button')!.getBoundingClientRect()
  const send = (event: Event, after: number) =>
    document
      .querySelector('button')!
      .dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: began + after }))
  const at = { bubbles: true, cancelable: true, clientX, clientY }
  for (const [down, up] of [
    [0, clickAfter],
    [nextAfter, nextAfter + 50],
  ] as const) {
    // Some browsers tell of a finger only as a touch.
    const touch = new Touch({ identifier: 0, target: document.querySelector('button')! })
    send(new TouchEvent('touchstart', { ...at, changedTouches: [touch] }), down)
    send(new PointerEvent('click', { ...at, pointerType: 'touch' }), up)
    // What lies there is another button by now, as after a step back.
    document.body.prepend(Object.assign(document.createElement('p'), { style: 'height: 50px' }))
  }
  expect(clicked).toHaveBeenCalledTimes(count)
})

test('a page lies measurable behind its loading block until all that holds it is there', async () => {
  const releases: (() => void)[] = []
  const hasList = ref(true)
  const List = {
    setup: () => void releases.push(holdLoading()),
    render: () => null,
  }
  startPage({
    setup: () => void releases.push(holdLoading()),
    render: () => h('main', { style: 'height: 50px' }, ['内容', hasList.value ? h(List) : null]),
  })
  expect(document.querySelector('main')!.checkVisibility({ visibilityProperty: true })).toBe(false)
  // `releases[0]` is the root's, as its `setup` runs before that of the list, which still holds
  // the block.
  releases[0]?.()
  expect(shown()).toBe(false)
  // A list that goes before it has come holds nothing any more.
  hasList.value = false
  await nextTick()
  await nextTick()
  expect([...document.body.children].map(({ outerHTML }) => outerHTML)).toEqual([
    '<main style="height: 50px;">内容<!----></main>',
  ])
  // The page has shown already, so this further call must neither change the body nor send the
  // event a second time.
  await finishLoading()
  expect(document.body.children).toHaveLength(1)
  expect(testShell().calls('sendEvent')).toMatchObject([{ args: [shownEvent('test_frm')] }])
})

test('what the first screen can do without waits for it, but not in a view that starts later', async () => {
  // The last page tells only now that it has shown.
  await new Promise((resolve) => setTimeout(resolve))
  const work = vi.fn()
  let release = () => {}
  startPage({
    setup() {
      release = holdLoading()
      afterFirstPaint(work)
    },
    render: () => h('main'),
  })
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(work).not.toHaveBeenCalled()
  release()
  await vi.waitFor(() => expect(work).toHaveBeenCalledOnce())
  // The stage is gone by now, so the work runs within the call and needs no waiting.
  afterFirstPaint(work)
  expect(work).toHaveBeenCalledTimes(2)
})

test('the loading block stays for the time a page asks for', async () => {
  vi.useFakeTimers()
  startPage({ setup: () => void holdLoading(), render: () => h('main') })
  vi.advanceTimersByTime(1000)
  // The phone's clock is set back meanwhile.
  vi.setSystemTime(0)
  // 1000 ms of the 3000 have passed, so 2000 remain: the block is there after 1990 and gone after
  // 2010. A count by the system clock would be thrown off by the step back to 0.
  const done = finishLoading(3000)
  await vi.advanceTimersByTimeAsync(1990)
  expect(shown()).toBe(false)
  await vi.advanceTimersByTimeAsync(20)
  expect(shown()).toBe(true)
  await done
})

test('the loading block does not shine through the launch picture that goes', async () => {
  document.querySelector('.page-loading')!.innerHTML = '<p>正在赶来</p>'
  const opacity = () => Number(getComputedStyle(document.querySelector('.page-loading p')!).opacity)
  await vi.waitFor(() => expect(opacity()).toBe(1))
  restartLoading()
  // Putting the block into the page again restarts its CSS animation, so the text is read at its
  // first, invisible step.
  expect(opacity()).toBe(0)
})

test('the root view hears when the page comes and goes', async () => {
  const hooks = { onViewAppear: vi.fn(), onViewDisappear: vi.fn() }
  startPage(
    defineComponent({
      setup(_props, { expose }) {
        expose(hooks)
        return () => h('main')
      },
    }),
  )
  for (const event of ['viewappear', 'viewdisappear', 'viewappear']) testShell().sendEvent(event)
  // `reveal` turns true only once the page has disappeared, so the two appearances differ.
  // `onReachBottom` is not exposed, so no scroll listener may be asked of the shell.
  await vi.waitFor(() => expect(hooks.onViewAppear.mock.calls).toEqual([[false], [true]]))
  expect(hooks.onViewDisappear).toHaveBeenCalledOnce()
  expect(
    testShell()
      .calls('addEventListener')
      .map(({ args }) => args[0]),
  ).not.toContain('scrolltobottom')
})

test('a view that somebody works on is exchanged where it stands', async () => {
  const hmr = Reflect.get(globalThis, '__VUE_HMR_RUNTIME__')
  // Both versions share one `__hmrId`, by which Vue's hot-reload runtime finds the mounted view to
  // exchange.
  const viewOf = (text: string) => ({ __hmrId: 'view', render: () => h('main', text) })
  const view = viewOf('旧')
  hmr.createRecord('view', view)
  startPage(view)
  await finishLoading()
  hmr.reload('view', viewOf('新'))
  await nextTick()
  expect(document.body.textContent).toBe('新')
})

const picture = (color: string) =>
  'data:image/svg+xml,' +
  encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9" fill="${color}"/>`)

test.each([
  ['picture', picture('grey'), picture('red')],
  ['refusal', undefined, undefined],
])('a slow %s for an earlier address never replaces the later picture', async (_name, placeholder, late) => {
  // Keeps the callbacks unanswered, by the last letter of the address, so the test can answer b
  // before a. Two wait for each: the image's and the video poster's.
  const answers: Record<string, ((result: { url?: string }) => void)[]> = { a: [], b: [] }
  testShell().use({ cacheImage: ({ url }, callback) => void answers[url.slice(-1)]!.push(callback) })
  const src = ref('https://host/a')
  startPage({
    setup: () => () =>
      h('main', [
        h(CachedImg, { src: src.value, placeholder }),
        withDirectives(h('video'), [[vCache, src.value, 'poster']]),
      ]),
  })
  const image = () => document.querySelector('img')!.getAttribute('src') ?? undefined
  const both = () => [image(), document.querySelector('video')!.getAttribute('poster')]
  await vi.waitFor(() => expect(answers.a).toHaveLength(2))
  expect(image()).toBe(placeholder)
  src.value = 'https://host/b'
  await vi.waitFor(() => expect(answers.b).toHaveLength(2))
  for (const answer of answers.b!) answer({ url: picture('blue') })
  await vi.waitFor(() => expect(both()).toEqual([picture('blue'), picture('blue')]))
  for (const answer of answers.a!) answer({ url: late })
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(both()).toEqual([picture('blue'), picture('blue')])
})

test.each(['', 'data:,'])(
  'the address %j, which shows nothing, leaves nothing of the earlier one',
  async (address) => {
    const src = ref(picture('blue'))
    startPage({ setup: () => () => h('main', [h(CachedImg, { src: src.value })]) })
    const image = () => document.querySelector('img')!.getAttribute('src')
    await vi.waitFor(() => expect(image()).toBe(picture('blue')))
    src.value = address
    await vi.waitFor(() => expect(image()).toBeNull())
  },
)

test('a scroll listener is told until it has had enough', async () => {
  // True tells the directive to stop: 100 and 200 are reported, and 300 no longer.
  const listener = vi.fn<ScrollListener>(({ scrollTop }) => scrollTop >= 200)
  const view = () => h('main', { style: 'height: 3000px' })
  startPage({ render: () => withDirectives(view(), [[vScroll, listener]]) })
  await finishLoading()
  for (const place of [100, 200, 300]) {
    window.scrollTo(0, place)
    await new Promise(requestAnimationFrame)
    await new Promise(requestAnimationFrame)
  }
  expect(listener.mock.calls.map(([position]) => position.scrollTop)).toEqual([100, 200])
})

// Up to 640 the size follows the width, with 100 px at 375: 320 / 3.75 is 85.3 and 640 / 3.75 is
// 170.7, both rounded. One pixel more leaves that scale for 110.
test.each([
  [320, '85px'],
  [375, '100px'],
  [640, '171px'],
  [641, '110px'],
])('on a screen %i wide, 1 rem is %s', async (width, size) => {
  const frame = document.createElement('iframe')
  frame.width = String(width)
  frame.style.border = '0'
  frame.srcdoc = template
  document.body.append(frame)
  // The size is set once the style sheet is there, for which a busy machine takes its time.
  const fontSize = () => frame.contentDocument?.documentElement.style.fontSize
  await vi.waitFor(() => expect(fontSize()).toBe(size))
})

/** What the page's document keeps ready for an error. */
function keepOffer() {
  const offer = document.createElement('template')
  offer.id = 'way-back'
  offer.innerHTML = '<div class="page-broken"><button value="closeWindow">返回</button></div>'
  document.head.append(offer)
  const told = vi.spyOn(console, 'error').mockReturnValue()
  onTestFinished(() => {
    offer.remove()
    told.mockRestore()
  })
  return { offered: () => document.querySelector('.page-broken')?.checkVisibility() ?? false, told }
}

test('what an error has left of a page, and what comes after it, stays in sight', async () => {
  const { offered, told } = keepOffer()
  const record = ref<{ title: string }>()
  const Title = { render: () => h('h1', record.value!.title) }
  startPage({ render: () => h('main', [h(Title)]) })
  // The error handler checks the page only in a later task. `main` is drawn by then, so one broken
  // part offers no way back.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect([offered(), told.mock.calls.length]).toEqual([false, 1])

  document.body.innerHTML = emptyPage
  startPage(Title)
  await vi.waitFor(() => expect(offered()).toBe(true))
  // `Title` read `record` before it threw, so Vue still draws it again when the value comes.
  record.value = { title: '内容' }
  await nextTick()
  expect([offered(), document.querySelector('h1')?.textContent]).toEqual([false, '内容'])
})

const fail = (): never => {
  throw new Error('broken')
}
// The last number is how many errors Vue's handler logs. The module row never starts a page: only
// the listener from `guardStart` hears of it. The drawing row still holds its block, which the
// check removes without waiting for the hold.
test.each([
  ['its start', { setup: fail, render: () => null }, 1],
  ['what it draws', { setup: () => void holdLoading(), render: fail }, 1],
  ['one of its modules', undefined, 0],
])('a page that an error in %s leaves empty offers a way back', async (_where, root, errors) => {
  const { offered, told } = keepOffer()
  guardStart()
  if (root) startPage(root)
  else dispatchEvent(new Event('error'))
  await vi.waitFor(() => expect(offered()).toBe(true))
  expect(shown()).toBe(true)
  document.querySelector<HTMLElement>('.page-broken button')!.click()
  expect(testShell().calls('closeWindow')).toHaveLength(1)
  expect(told.mock.calls.filter(([error]) => error instanceof Error)).toHaveLength(errors)
})

test('a page that shows nothing on purpose offers no way back after an error beside it', async () => {
  const { offered } = keepOffer()
  guardStart()
  startPage({ render: () => null })
  // `startPage` has taken the `guardStart` listeners off by now, so this event reaches no check.
  dispatchEvent(new Event('error'))
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(offered()).toBe(false)
})
