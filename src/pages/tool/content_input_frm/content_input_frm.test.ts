/*
 * Runs the comment input page in a browser against a simulated shell, from opening through typing,
 * pasting and emoji to sending. `open` asks for a comment through `askComment` and mounts the page
 * with the parameters that come out. Results are read from `commented`, the callback that receives
 * the comment, and from the recorded closeFrame calls. Tests that measure delays fake the timers
 * before `open`, so that the page's own timers are fake too.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { requests, routes } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { carrying } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'
import HtmlText from '@/components/markup/html_text_comp.vue'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { StartupInfo } from '@/globalData/StartupInfo'
import { ContenteditableBox, type KeyReport } from '@/model/tool/contenteditable'
import { askComment } from '@/scripts/popup/openers'
import ContentInput from './index.vue'

const commented = vi.fn()

beforeEach(() => {
  testShell().restart({ fresh: true })
  StartupInfo.val('data', { system: { resource_url: 'https://a.cn/' } })
  commented.mockClear()
})
afterEach(() => vi.useRealTimers())

/**
 * The parameters of the first recorded route become the page's pageParam, so callback and draft
 * reach the page the way `askComment` packs them.
 */
function open(draft?: string) {
  askComment(commented, draft)
  const pageParam = routes()[0]?.[1] ?? {}
  testShell().use({ pageParam: () => pageParam })
  const place = mount(ContentInput)
  return { place, box: place.querySelector<HTMLElement>('#edit_box')! }
}

/** The box takes the focus by itself, a moment later: what is typed while it does may go elsewhere. */
const focused = (box: HTMLElement) => vi.waitFor(() => expect(document.activeElement).toBe(box))
/**
 * Clicks through the DOM, which is synchronous and leaves the focus alone. The exact name matters:
 * 表情 is the button that folds the emoji out, while 表情1 is the first emoji.
 */
const tap = (name: string) =>
  (page.getByRole('button', { name, exact: true }).element() as HTMLElement).click()
/**
 * Numbers count from 0 here but from 1 in the button names, so emoji(7) belongs to the button 表情8.
 */
const emoji = (number: number) => `<img class="emoji-icon" src="https://a.cn/emoji/emoji-${number}.png">`
/**
 * Flattens the arguments of all calls, so comparing with a list of one comment also proves that
 * the callback ran once.
 */
const sent = async () => {
  tap('发送')
  await vi.waitFor(() => expect(commented).toHaveBeenCalled())
  return commented.mock.calls.flat()
}
const closings = () => testShell().calls('closeFrame').length

/**
 * A paste event made by script inserts nothing by itself, so whatever lands in the box was put
 * there by the page.
 */
function paste(box: HTMLElement, formats: Record<string, string>) {
  const clipboardData = new DataTransfer()
  for (const [format, text] of Object.entries(formats)) clipboardData.setData(format, text)
  box.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }))
}

test('emoji go where the writing was, one after another, and the comment shows them so', async () => {
  const { box } = open()
  await focused(box)
  await userEvent.keyboard('ab{ArrowLeft}')
  tap('表情')
  for (const number of [7, 0, 99]) {
    await page.getByRole('button', { name: `表情${number + 1}`, exact: true }).click()
    // Moves the selection out of the box, so the next emoji lands right only if the page remembers
    // the place.
    getSelection()?.selectAllChildren(document.body)
  }
  const written = `a${emoji(7)}${emoji(0)}${emoji(99)}b`
  expect(await sent()).toEqual([written])
  const shown = mount(HtmlText, { htmlcontent: written }).querySelector('.fr-view')!.innerHTML
  expect(shown).toBe(written.replaceAll('">', '" alt="表情">'))
})

const mention = '<span id="user_0" at_id="7">@小李&lt;b&gt;</span>'

// In the second case the br that closes the first div adds no line of its own: the end of that div
// and the empty div give the two br in the result.
test.each([
  [
    'a web page as its text',
    {
      'text/plain': '标题\n正文 <3',
      'text/html': '<h1>标题</h1><p style="color:red"><a href="//b.cn">正文</a> &lt;3</p>',
    },
    '标题<br>正文 &lt;3',
  ],
  [
    'a comment with its emoji, mentions and lines',
    {
      'text/plain': '好',
      'text/html': `<div>好${emoji(3)}<br></div>\n<div><br></div><div>${mention}&nbsp;<b>嗯</b></div>`,
    },
    `好${emoji(3)}<br><br>${mention}&nbsp;嗯`,
  ],
  [
    'nothing of pictures and scripts from elsewhere',
    {
      'text/html':
        '<p>一<img src="https://b.cn/emoji/emoji-1.png" onerror="x()"></p><script>x()</script><ul><li>二</ul>',
    },
    '一<br>二',
  ],
])('pasting brings %s', async (_name, formats, comment) => {
  const { box } = open()
  paste(box, formats)
  expect(await sent()).toEqual([comment])
})

test('a draft is there again to be sent, but only as a comment may be', async () => {
  const { box } = open(`好${emoji(5)}<img src="x" onerror="x()">`)
  expect(box.innerHTML).toBe(`好${emoji(5)}`)
  await focused(box)
  await userEvent.keyboard('的')
  expect(await sent()).toEqual([`好${emoji(5)}的`])
})

test('an empty comment is not sent; one answers once, and closes a moment later', async () => {
  vi.useFakeTimers()
  const { box } = open()
  tap('发送')
  // A single space counts as a comment; only the empty box is held back. The third tap comes after
  // the answer, so 再来 never reaches the callback.
  box.textContent = ' '
  tap('发送')
  box.textContent = '再来'
  tap('发送')
  vi.advanceTimersByTime(299)
  expect(commented.mock.calls).toEqual([[' ']])
  expect(closings()).toBe(0)
  vi.advanceTimersByTime(1)
  expect(closings()).toBe(1)
})

test('taps open the emoji, close and open them', async () => {
  vi.useFakeTimers()
  const { place } = open()
  const isOpen = () => place.querySelector('.emoji')!.classList.contains('open')
  const seen = []
  for (const wait of [300, 0, 0]) {
    tap('表情')
    await vi.advanceTimersByTimeAsync(wait)
    seen.push(isOpen())
  }
  expect(seen).toEqual([true, false, true])
})

test('the back key folds the emoji, but not while another window lies above and has taken it', async () => {
  vi.useFakeTimers()
  open()
  tap('表情')
  await vi.advanceTimersByTimeAsync(300)
  // Plays a back press by writing clickTime, as OpenFrame does. The clock moves 1 ms per press, so
  // the second value differs from the first.
  const press = async (topWindow: string) => {
    testShell().use({ windows: () => [{ name: topWindow }] })
    KeyBackStatus.val('clickTime', Date.now())
    await vi.advanceTimersByTimeAsync(1)
    return KeyBackStatus.val('canBack')
  }
  expect([await press('paying_win'), await press('test_win')]).toEqual([false, true])
})

test('emoji that the start of the app did not bring come as soon as the service says where they lie', async () => {
  StartupInfo.val('data', null)
  const answers = obey()
  answers['app/start-up'] = { status: 500 }
  const { place } = open()
  tap('表情')
  await vi.waitFor(() => expect(requests()).toHaveLength(1))
  // After the failure the next tap must ask again. The third one finds the address known and asks
  // nothing, which leaves two requests.
  answers['app/start-up'] = { data: { system: { resource_url: 'https://a.cn/' } } }
  tap('表情')
  await vi.waitFor(() => expect(place.querySelectorAll('.emojis img')).toHaveLength(100))
  tap('表情')
  expect(requests()).toHaveLength(2)
})

test('a tap above the bar leaves at once', () => {
  vi.useFakeTimers()
  open('草稿').place.querySelector<HTMLElement>('.popup')!.click()
  vi.advanceTimersByTime(0)
  expect(closings()).toBe(1)
  expect(commented).not.toHaveBeenCalled()
})

// Only the length of `asked` is compared: one call of toggleKeyboard on Android, none on iOS, with
// the focus in the box on both.
test.each([
  ['android', ['toggleKeyboard']],
  ['ios', []],
] as const)('the keyboard comes up on %s', async (systemType, asked) => {
  vi.useFakeTimers()
  const toggleKeyboard = vi.fn()
  testShell().use({
    device: { ...testShell().device, systemType },
    nativeModule: carrying({ softInputMgr: { toggleKeyboard } }),
  })
  const { box } = open()
  vi.advanceTimersByTime(600)
  expect(document.activeElement).toBe(box)
  expect(toggleKeyboard).toHaveBeenCalledTimes(asked.length)
})

test('a mention takes the place of its character and goes as a whole', async () => {
  const { box: element } = open()
  const box = new ContenteditableBox(element)
  const reports: KeyReport[] = []
  box.listenInputCharacterStatus((report) => reports.push(report))
  await focused(element)
  await userEvent.keyboard('好@')
  expect(reports.at(-1)).toMatchObject({
    type: 'canCharacter',
    cursorPosition: { height: expect.any(Number) },
  })
  box.addAtPerson({ id: 7, name: '小李<b>' })
  expect(box.getCurrentContent()).toBe(`好${mention}&nbsp;`)
  // One for 好, six for the mention (the @, two characters of the name and its bracketed b) and one
  // for the space behind it.
  expect(box.getContentTextLength()).toBe(8)

  // The first Backspace takes the space behind the mention, the second the whole mention together
  // with its entry in personList.
  await userEvent.keyboard('{Backspace}')
  expect(reports.at(-1)).toEqual({})
  await userEvent.keyboard('{Backspace}')
  expect(reports.at(-1)).toEqual({ type: 'deleteAtPerson' })
  expect([box.getCurrentContent(), box.personList]).toEqual(['好', []])
})
