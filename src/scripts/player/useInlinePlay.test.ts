/*
 * Checks which card of a list plays, by scrolling, connection and visibility. Fake timers step
 * through the chained delays, and a plain object stands for the page's scroll position. Five cards
 * of 300 pixels lie below a banner, so every expected card follows from the banner's height plus
 * the scroll position.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { ConnectionType } from '@/packages/shell'
import { testShell } from '#tests/support/test_shell'
import { useInlinePlay, type InlinePlay } from './useInlinePlay'

const shell = testShell()
const page = { scrollTop: 0, windowHeight: 800, pageHeight: 2000 }
/** Above the cards, which are 300 high and follow one another. */
let banner = 0
let connectionType: ConnectionType

beforeEach(() => {
  vi.useFakeTimers()
  shell.restart()
  Object.assign(page, { scrollTop: 0 })
  banner = 200
  connectionType = 'wifi'
  shell.use({
    device: {
      ...shell.device,
      // A getter, so that a test can change the connection after the shell has been set up.
      get connectionType() {
        return connectionType
      },
    },
  })
})
afterEach(() => vi.useRealTimers())

const cardAt = (index: number) => ({
  id: index + 1,
  // Reads the banner at each call, so a later change moves all cards at once.
  place: () => ({ top: banner + index * 300, height: 300 }),
})

function openList(scrolled?: () => typeof page) {
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  const list = scope.run(() => useInlinePlay(scrolled)) as InlinePlay
  const cards = [0, 1, 2, 3, 4].map(cardAt)
  for (const card of cards) list.enter(card)
  list.begin()
  return { list, cards }
}

function scrollTo(scrollTop: number) {
  page.scrollTop = scrollTop
  window.dispatchEvent(new Event('scroll'))
}

test('on Wi-Fi the first card starts, then the one scrolled to, and the last at the very bottom', () => {
  const { list, cards } = openList(() => page)
  // The first start takes 650 to begin following, 800 to look and 800 to play, 2250 milliseconds
  // in all.
  vi.advanceTimersByTime(2200)
  expect(list.playing.value).toBeUndefined()
  vi.advanceTimersByTime(50)
  expect(list.playing.value).toBe(1)

  // Both the second and the third are in reach here, now and after a further small move.
  for (const scrollTop of [460, 462]) {
    scrollTo(scrollTop)
    vi.advanceTimersByTime(1600)
    expect(list.playing.value).toBe(3)
  }
  // The second card changes, as when it is praised.
  list.check(cards[1])
  vi.advanceTimersByTime(1600)
  expect(list.playing.value).toBe(3)

  // 2000 - 1200 leaves 800, the height of the window, which counts as the bottom and selects the
  // last card.
  scrollTo(1200)
  vi.advanceTimersByTime(1600)
  expect(list.playing.value).toBe(5)
})

test('a banner that comes late starts no other card', () => {
  const { list } = openList(() => page)
  vi.advanceTimersByTime(1000)
  // The place is taken from the first card's top, so it shifts along with the cards and the first
  // one stays the choice.
  banner += 300
  vi.advanceTimersByTime(1500)
  expect(list.playing.value).toBe(1)
})

test('on mobile data only a tap starts a card, also after its list has been away', () => {
  connectionType = '4g'
  const { list, cards } = openList(() => page)
  scrollTo(300)
  vi.advanceTimersByTime(3000)
  expect(list.playing.value).toBeUndefined()

  for (const id of [1, 2]) {
    // A tap does not ask for the connection; it only waits the 800 milliseconds of rest.
    list.choose(id)
    vi.advanceTimersByTime(800)
    expect(list.playing.value).toBe(id)
  }

  // When the playing card leaves, the choice is forgotten, so the same id coming back does not
  // start by itself.
  for (const card of cards) list.leave(card)
  for (const card of cards) list.enter(card)
  expect(list.playing.value).toBeUndefined()
  list.choose(2)
  vi.advanceTimersByTime(800)
  expect(list.playing.value).toBe(2)
})

test('out of sight nothing is chosen', () => {
  const { list } = openList(() => page)
  shell.sendEvent('viewdisappear')
  vi.advanceTimersByTime(3000)
  scrollTo(1200)
  vi.advanceTimersByTime(3000)
  expect(list.playing.value).toBeUndefined()

  shell.sendEvent('viewappear')
  vi.advanceTimersByTime(10)
  // The place is now 500, where the first card has just ended and the second is reached.
  scrollTo(300)
  vi.advanceTimersByTime(1600)
  expect(list.playing.value).toBe(2)
})

test('in a list that does not follow the scrolling, only a card at the top of the page starts by itself', () => {
  expect(
    [200, 150].map((top) => {
      // Without a page the place stays 0, and a card is reached from its top less half its height:
      // 200 - 150 is still below, 150 - 150 is just met.
      banner = top
      const { list } = openList()
      vi.advanceTimersByTime(3000)
      return list.playing.value
    }),
  ).toEqual([undefined, 1])
})

test('when its list is loaded anew, the first card starts, though it is the same', () => {
  const { list } = openList(() => page)
  vi.advanceTimersByTime(2250)
  // Without this the first card would be found playing already and would not be chosen again.
  list.stop()
  list.begin()
  expect(list.playing.value).toBeUndefined()
  vi.advanceTimersByTime(2250)
  expect(list.playing.value).toBe(1)
})
