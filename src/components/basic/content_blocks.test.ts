/*
 * Mounts the blocks that show comments, markup and rows of content, and checks them by what a
 * browser makes of them: text, measured heights, scrolling and navigation. The shell is restarted
 * before each test, so `routes()` holds just the pages that the running test has opened. Taps in
 * markup are judged from two sides, by the addresses that windows try to load and by the routes
 * handed to the shell. Markup from users has tests of its own, for how much room it may take.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick, reactive } from 'vue'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import CommentComp from './comment_comp.vue'
import HtmlText from '@/components/markup/html_text_comp.vue'
import SicknessSymptomDrug from './sickness_symptom_drug_comp.vue'

beforeEach(() => testShell().restart())

const click = async (place: HTMLElement, selector: string) => {
  place.querySelector<HTMLElement>(selector)!.click()
  await nextTick()
}

const reply = (id: number, showname: string, content = `<p>回复${id}</p>`) => ({
  id,
  user: { showname },
  content,
})
/**
 * The script in the content, the tags in the first name and the bare `<` in the last reply tell
 * markup from plain text: names must show their tags, and "BMI 24" must not vanish as an
 * unfinished tag.
 */
const comment = {
  id: 7,
  user: null,
  isPraise: 1,
  content: '<p>谢谢<script>alert(1)</script></p>',
  items: [reply(1, '<b>小满</b>'), reply(2, '阿宁'), reply(3, '小雨', '体重<BMI 24')],
}

test('a comment folds its replies and shows names as they were typed', async () => {
  const place = mount(CommentComp, {
    commentInfo: comment,
    commentObj: { type: 'video', id: 9 },
    commentType: 'reply',
  })
  // Each child of the replies is one line. Folded, three replies give two lines, the first reply
  // and the button with the count; unfolded they give four, the last being the button that folds
  // them.
  const replies = () => [...place.querySelectorAll('.replies > *')].map((line) => line.textContent.trim())
  expect(replies()).toEqual(['<b>小满</b>:回复1', '2条回复'])
  await click(place, '.replies button')
  expect(replies()).toEqual(['<b>小满</b>:回复1', '阿宁:回复2', '小雨:体重<BMI 24', '收起'])
  await click(place, '.replies button')
  expect(replies()).toHaveLength(2)
})

test('a tap on a comment opens its thread, one on the praise mark only tells the page', async () => {
  const praise = vi.fn()
  const props = { commentInfo: comment, commentType: 'reply', onLikeThisComment: praise }
  const place = mount(CommentComp, { ...props, commentObj: { type: 'healthyCircle', id: 9 } })
  await click(place, '[aria-label=点赞]')
  expect(praise).toHaveBeenCalledWith({ id: 7, isPraise: 1, type: 'healthyCircle' })
  // The praise mark lies inside the comment, so without this check a tap on it could also open the
  // thread unnoticed.
  expect(routes()).toEqual([])
  await click(place, '.replies strong')
  expect(routes()).toEqual([
    ['/check_more_comment', { commentId: 7, commentTypeId: 9, type: 'healthyCircle' }],
  ])

  const news = mount(CommentComp, { ...props, commentObj: { type: 'news', id: 9 } })
  expect(news.querySelector('[aria-label=点赞]')).toBeNull()
})

/** The addresses that taps would load in place of the page, or of the phone around it. */
function watchSteps() {
  const steps: string[] = []
  const note = (event: NavigateEvent) => {
    // Cancelling the navigation keeps the test page alive, while its address is still noted for
    // the assertion.
    event.preventDefault()
    steps.push(event.destination.url)
  }
  // The set drops repeats: where the parent is also the top window, a second listener run would
  // note the same step twice.
  for (const view of new Set([window, parent, top!])) {
    view.navigation.addEventListener('navigate', note)
    // The windows around the test outlive it, so a listener left behind would go on cancelling
    // navigations in later tests.
    onTestFinished(() => view.navigation.removeEventListener('navigate', note))
  }
  return steps
}

const picture = (name: string) =>
  `data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' width='80' height='30' id='${name}'/>`
const [away, stranger] = ['https://a.invalid/1', 'https://b.invalid/2']

// Each row holds the markup and the routes that one tap may open. An empty list means that the tap
// does nothing at all, as for an empty address, a bare fragment or any form.
test.each([
  [`<a href="${away}"><b>看</b></a>`, [[away]]],
  ['<a href="lanwei://health_test" target="_top"><b>测</b></a>', [['lanwei://health_test']]],
  ['<a href="/health_test" target="main"><b>测</b></a>', [['/health_test']]],
  ['<a href=""><b>空</b></a>', []],
  ['<a href="#end" target="_top"><b>跳</b></a>', []],
  [`<a href="${away}" ping="${stranger}"><b>看</b></a>`, [[away]]],
  [
    `<svg width="80" height="30"><a xlink:href="${away}"><text y="20"><tspan>图</tspan></text></a></svg>`,
    [[away]],
  ],
  [`<p><math><mrow href="${away}"><mi>x</mi></mrow></math></p>`, [[away]]],
  // An inner link without an address leaves the tap to the outer one, and so does one that browsers don't know.
  [`<a href="${away}"><svg width="80" height="30"><a><text y="20">图</text></a></svg></a>`, [[away]]],
  [`<a href="${away}"><math><mi href="tel:120">x</mi></math></a>`, [['tel:120']]],
  [`<a href="${away}"><svg width="80" height="30"><a href="#end"><text y="20">图</text></a></svg></a>`, []],
  [
    `<img usemap="#m" src="${picture('map')}"><map name="m"><area shape="default" href="${away}"></map>`,
    [[away]],
  ],
  [`<form action="${away}"><button>发</button></form>`, []],
  [`<form><button formaction="${away}" formtarget="_top">发</button></form>`, []],
  [`<form action="${away}"><label><input type="submit" value="发"></label></form>`, []],
  [`<form id="f" action="${away}"></form><button form="f">发</button>`, []],
])('a tap on %s leaves the page where it is', async (content, opened) => {
  const steps = watchSteps()
  const place = mount(HtmlText, { htmlcontent: content })
  // The last element in document order is the innermost one in these samples. Maps, areas and
  // empty forms are passed over, so the image map is tapped on its picture and the detached form
  // on its button.
  const innermost = [...place.querySelectorAll('.markup *:not(map, area, form:empty)')].at(-1)!
  // SVG and MathML elements have no `click()` method of their own, hence the locator.
  await page.elementLocator(innermost).click({ force: true })
  expect([steps, routes()]).toEqual([[], opened])
})

test('a link to a place in the markup scrolls there, and a telephone number is left to the phone', async () => {
  // The fragment is the percent-encoded form of the id 剂量, so the target is found only if the
  // address is decoded. The tall paragraph puts it far enough down for the scroll to be seen.
  const place = mount(HtmlText, {
    htmlcontent:
      '<a href="#%E5%89%82%E9%87%8F">剂量</a><a href="tel:120">120</a><p style="height: 3000px"></p><h2 id="剂量">剂量</h2>',
  })
  place.querySelector('a')!.click()
  await vi.waitUntil(() => scrollY > 1000)
  // This listener sits on the container and so runs after any handler within the markup. It first
  // checks that the link was left alone, then stops the test browser from following it.
  place.addEventListener('click', (event) => {
    expect(event.defaultPrevented).toBe(false)
    event.preventDefault()
  })
  place.querySelector<HTMLElement>('[href^=tel]')!.click()
  expect(routes()).toEqual([])
  // One of the two assertions stands in the listener; the count makes the test fail if that
  // listener never runs.
  expect.assertions(2)
})

test('markup stays in its place, and a picture that does not load is told in its words', async () => {
  const htmlcontent = '<a style="position: fixed; inset: 0">盖住</a><img src="data:," alt="[微笑]">'
  const place = mount(HtmlText, { htmlcontent })
  // A fixed box with no inset would cover the whole window, this point included, if the style got
  // through.
  expect(place.contains(document.elementFromPoint(180, 700))).toBe(false)
  await vi.waitFor(() => expect(place.textContent).toBe('盖住[微笑]'))
})

test('markup that is shown already keeps its elements', async () => {
  const props = reactive({ htmlcontent: '<p>一</p>' })
  const place = mount(HtmlText, props)
  const shown = place.querySelector('p')
  // The new markup differs only in a handler. Comparing the element itself, not its text, shows
  // whether the paragraph was built anew.
  props.htmlcontent = '<p onclick="x()">一</p>'
  await nextTick()
  expect(place.querySelector('p')).toBe(shown)
  props.htmlcontent = ''
  await nextTick()
  expect(place.innerText).toBe('暂无内容')
})

/**
 * The pictures differ only in the id within their data address, which is enough to tell which one
 * was chosen.
 */
const [still, first, fallback] = ['still', 'first', 'fallback'].map(picture)

// The order is the video's picture, the record's own, then the default. The third row has a usable
// second picture, yet its blank first one already leads to the default.
test.each([
  ['of its video', { mediaUrls: [{ videoUrl: [still] }], imgUrls: [first], defaultImg: [fallback] }, still],
  ['of its own', { mediaUrls: [], imgUrls: [first], defaultImg: [fallback] }, first],
  ['for all, if its first is blank', { imgUrls: [' ', first], defaultImg: [fallback] }, fallback],
  ['of nothing, if it has none', { imgUrls: [], defaultImg: [] }, undefined],
])('a row shows the picture %s, and keeps its record', async (_name, pictures, shown) => {
  const props = reactive<{ showInfo: object | null }>({ showInfo: { title: '鼻炎', ...pictures } })
  const place = mount(SicknessSymptomDrug, props)
  await vi.waitFor(() => expect(place.querySelector('img')?.getAttribute('src')).toBe(shown))
  props.showInfo = null
  await nextTick()
  expect(place.innerText).toBe('鼻炎')
})

test.each([
  ['a height', '<p style="height: 2000000px">一</p>'],
  ['gaps', '<p style="padding-top: 9999em; line-height: 900; margin: 100vh 0">一</p>'],
  ['large letters', '<font style="font-size: 90000px">一</font>'],
  ['breaks', `一${'<br>'.repeat(2000)}二`],
  ['a tall picture', `<p><img style="height: 90000px" src="${picture('tall')}"></p>`],
])('%s in what a user writes cannot push away all that stands below it', async (_name, htmlcontent) => {
  const place = mount(HtmlText, { htmlcontent, byUser: true })
  // Pictures have to be decoded before the page is measured, or the tall one might not yet count.
  await Promise.all([...place.querySelectorAll('img')].map((image) => image.decode()))
  expect(document.documentElement.scrollHeight).toBeLessThan(4100)
})

test('an honest text is whole, however long', () => {
  const place = mount(HtmlText, { htmlcontent: '字'.repeat(2000), byUser: true })
  const view = place.querySelector('.markup')!
  // Equal heights mean that nothing is cut off: the limit for users' markup must leave room for
  // 2000 plain characters.
  expect(view.clientHeight).toBe(view.scrollHeight)
})

test('a film in a text pauses under another window', async () => {
  const film = mount(HtmlText, { htmlcontent: '<video src="/1.mp4"></video>' }).querySelector('video')!
  // `play()` clears `paused` at once, but its promise fails when the film cannot load or is paused
  // first. The catch keeps that from failing the run.
  film.play().catch(() => undefined)
  expect(film.paused).toBe(false)
  testShell().sendEvent('viewdisappear')
  await vi.waitFor(() => expect(film.paused).toBe(true))
})

test('the picture of an article keeps its room while it is on its way', async () => {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="360"/>`
  const address = URL.createObjectURL(new Blob([drawing], { type: 'image/svg+xml' }))
  const text = mount(HtmlText, { htmlcontent: '<img class="fr-dib"><p>下文</p>' })
  const picture = text.querySelector('img')!
  // Measured from the top of the text, so the position of the text in the window doesn't matter.
  const below = () => text.querySelector('p')!.getBoundingClientRect().top - text.getBoundingClientRect().top
  // The picture has no address yet, so this is the room kept for it in advance. It must equal the
  // room taken once the 640 by 360 drawing has loaded.
  const kept = below()
  picture.src = address
  await vi.waitFor(() => expect(picture.naturalWidth).toBe(640))
  expect(kept).toBeGreaterThan(100)
  expect(below()).toBeCloseTo(kept, 0)
})
