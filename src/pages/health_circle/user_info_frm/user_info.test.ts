/*
 * A member's profile is mounted with only the fields that a case names, so missing counts and
 * texts have to fall back to 0 or 暂无. The tests look at the words, at where the two counts lead
 * and at how a follow changes the page. open returns once the empty list of posts shows, and the
 * buttons are then found by their exact text.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { doubleTapOver } from '#tests/support/double_tap'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import UserInfo from './index.vue'

beforeEach(() => testShell().restart({ fresh: true }))

async function open(member: object) {
  testShell().use({ pageParam: () => ({ userId: 5 }) })
  serve((path) => (path === 'user/detail' ? { id: 5, ...member } : path === 'dynamic' ? { list: [] } : {}))
  const place = mount(UserInfo)
  await vi.waitFor(() => expect(place.textContent).toContain('该用户暂无发布健康圈'))
  return place
}
const button = (place: HTMLElement, text: string) =>
  [...place.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === text)

// The gender w gives 她, while n gives 未知 and 他. For the own profile is_self turns the titles to 我
// and opens another list of follows.
test.each([
  {
    member: { gender: 'w', province: '浙江省', city: '杭州市', summary: '二胎妈妈' },
    words: ['女 · 浙江省杭州市', '简介：二胎妈妈', '她的动态'],
    lists: [
      ['/my_attention_list', { userId: 5, title: '她的关注' }],
      ['/my_fans_list', { userType: 'user', userId: 5, title: '她的粉丝' }],
    ],
  },
  {
    member: { gender: 'n', city: '杭州市', is_self: 1 },
    words: ['未知杭州市', '简介：暂无', '他的动态'],
    lists: [
      ['/my_attented_list', { title: '我的关注' }],
      ['/my_fans_list', { userType: 'my', userId: 5, title: '我的粉丝' }],
    ],
  },
])('the profile says $words and leads to the right people', async ({ member, words, lists }) => {
  const place = await open(member)
  for (const text of words) expect(place.textContent).toContain(text)
  button(place, '0关注')?.click()
  button(place, '0粉丝')?.click()
  expect(routes()).toEqual(lists)
  // Nobody can follow themselves, so the button is missing exactly where the case has is_self.
  expect(button(place, '关注') === undefined).toBe('is_self' in member)
})

test('a follow moves the count of fans, and never below 0', async () => {
  const place = await open({ is_sub: 1, is_fans: 1 })
  button(place, '互相关注')?.click()
  await vi.waitFor(() => expect(button(place, '关注')).toBeDefined())
  // The stub gives no count of fans, so it starts at 0, and the unfollowing must not make it -1.
  expect(button(place, '0粉丝')).toBeDefined()
  // The next tap follows soon after the first and has to count as one of its own.
  await doubleTapOver()
  button(place, '关注')?.click()
  // is_fans is still 1, so a new follow is mutual again and not a plain 已关注.
  await vi.waitFor(() => expect(button(place, '互相关注')).toBeDefined())
  expect(button(place, '1粉丝')).toBeDefined()
})
