import { beforeEach, expect, test, vi } from 'vitest'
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
  expect(routes()).toEqual([])
  await click(place, '.replies strong')
  expect(routes()).toEqual([
    ['/check_more_comment', { commentId: 7, commentTypeId: 9, type: 'healthyCircle' }],
  ])

  const news = mount(CommentComp, { ...props, commentObj: { type: 'news', id: 9 } })
  expect(news.querySelector('[aria-label=点赞]')).toBeNull()
})

const tapped = (place: HTMLElement, selector: string, type = 'click') =>
  place.querySelector(selector)!.dispatchEvent(new Event(type, { bubbles: true, cancelable: true }))

test.each([
  ['<a href="https://a.cn/1"><b>看</b></a>', [['https://a.cn/1']]],
  ['<a href="/health_test" target="_blank"><b>测</b></a>', [['/health_test']]],
  ['<svg><a xlink:href="https://a.cn/1"><text>图</text></a></svg>', [['https://a.cn/1']]],
  ['<p><math><mrow href="https://a.cn/1"><mi>x</mi></mrow></math></p>', [['https://a.cn/1']]],
  ['<a href=""><b>空</b></a>', []],
])('the link %s in a comment leaves the page where it is', (content, opened) => {
  const place = mount(CommentComp, {
    commentInfo: { id: 7, content },
    commentObj: { type: 'news', id: 9 },
  })
  expect(tapped(place, '[*|href] > *')).toBe(false)
  expect(routes()).toEqual(opened)
})

test('a form in markup is not sent, and a telephone number is left to the phone', () => {
  const place = mount(HtmlText, {
    htmlcontent: '<form action="https://a.cn/1"><button>发</button></form><a href="tel:120">120</a>',
  })
  expect(tapped(place, 'form', 'submit')).toBe(false)
  place.addEventListener('click', (event) => {
    expect(event.defaultPrevented).toBe(false)
    event.preventDefault()
  })
  tapped(place, 'a')
  expect(routes()).toEqual([])
  expect.assertions(3)
})

test('markup stays in its place, and a picture that does not load is told in its words', async () => {
  const htmlcontent = '<a style="position: fixed; inset: 0">盖住</a><img src="data:," alt="[微笑]">'
  const place = mount(HtmlText, { htmlcontent })
  expect(place.contains(document.elementFromPoint(180, 700))).toBe(false)
  await vi.waitFor(() => expect(place.textContent).toBe('盖住[微笑]'))
})

test('markup that is shown already keeps its elements', async () => {
  const props = reactive({ htmlcontent: '<p>一</p>' })
  const place = mount(HtmlText, props)
  const shown = place.querySelector('p')
  props.htmlcontent = '<p onclick="x()">一</p>'
  await nextTick()
  expect(place.querySelector('p')).toBe(shown)
  props.htmlcontent = ''
  await nextTick()
  expect(place.innerText).toBe('暂无内容')
})

const picture = (name: string) => `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" id="${name}"/>`
const [still, first, fallback] = ['still', 'first', 'fallback'].map(picture)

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
