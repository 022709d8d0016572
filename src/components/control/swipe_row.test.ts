/*
 * Drives two swipe rows with made-up touch events and checks how far a row moves, whether it stays
 * open, and which taps reach its card. `rows` keeps the one `opened` name that both rows share, so
 * opening one closes the other. `touch` plays one whole gesture and returns what could be seen
 * just before the finger left. Clicks are sent separately, since dispatched touch events do not
 * cause any.
 */
import { expect, test } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { mount } from '#tests/support/mount'
import SwipeRow from './swipe_row.vue'

/** Two rows of which one at most stands open, and what was tapped in them. */
function rows(eager: boolean) {
  const state = reactive<{ opened?: string }>({})
  const tapped: string[] = []
  const row = (name: string) =>
    h(
      SwipeRow,
      { name, eager, opened: state.opened, 'onUpdate:opened': (now?: string) => (state.opened = now) },
      () => h('p', { onClick: () => tapped.push(name), style: 'height: 72px' }, name),
    )
  const place = mount(() => [row('first'), row('second')])
  const [first, second] = place.querySelectorAll('p')
  return { state, tapped, place, first: first!, second: second! }
}

const start = { x: 300, y: 40 }

/** Sends the touches of a finger that goes through these points, and ends there or is taken away by the web view. */
async function touch(target: HTMLElement, path: [right: number, down: number][], end = 'touchend') {
  const at = ([right, down]: [number, number]) =>
    new Touch({ identifier: 1, target, clientX: start.x + right, clientY: start.y + down })
  const send = (type: string, touch: Touch) =>
    target.dispatchEvent(
      new TouchEvent(type, {
        bubbles: true,
        cancelable: true,
        touches: type === 'touchstart' || type === 'touchmove' ? [touch] : [],
        changedTouches: [touch],
      }),
    )
  send('touchstart', at([0, 0]))
  // `dispatchEvent` returns false once a listener has called `preventDefault`, so true means that
  // the move was left to the page. Without any moves `every` is true as well.
  const leftToOthers = path.map((point) => send('touchmove', at(point)))
  await nextTick()
  // Read before the end event, after which the inline transform may be gone.
  const held = target.closest<HTMLElement>('.layer')!.style.transform
  send(end, at(path.at(-1) ?? [0, 0]))
  await nextTick()
  return { held, leftToOthers: leftToOthers.every(Boolean) }
}

// Plain rows follow the finger one to one and stop at 85 px; eager ones multiply by five and stop
// at 100, so −30 would be −150 but is held at −100. Plain rows open from −42 on, eager ones from
// −50. A first move of 3 across and 12 up settles the gesture as vertical, and the later 80 to the
// left no longer counts.
test.each<[string, boolean, [number, number][], string, boolean]>([
  ['as far as half the button', false, [[-42, 3]], 'translateX(-42px)', true],
  ['a little less', false, [[-41, 3]], 'translateX(-41px)', false],
  ['beyond the button', false, [[-200, 3]], 'translateX(-85px)', true],
  ['fivefold as far as half the button', true, [[-10, 0]], 'translateX(-50px)', true],
  ['fivefold, a little less', true, [[-9, 0]], 'translateX(-45px)', false],
  ['fivefold beyond the button', true, [[-30, 0]], 'translateX(-100px)', true],
  [
    'upwards first',
    false,
    [
      [-3, -12],
      [-80, -14],
    ],
    '',
    false,
  ],
  [
    'upwards first, fivefold',
    true,
    [
      [-3, -12],
      [-80, -14],
    ],
    '',
    false,
  ],
  ['to the right', true, [[60, 2]], '', false],
])('a finger that goes %s (%s)', async (_way, eager, path, held, opens) => {
  const { state, first } = rows(eager)
  const outcome = await touch(first, path)
  // A finger that moves no row is left to the page, which scrolls or turns to the next tab.
  expect(outcome).toEqual({ held, leftToOthers: held === '' })
  expect(state.opened).toBe(opens ? 'first' : undefined)
})

test('a touch that is cancelled puts the row back where it stood', async () => {
  const { state, first } = rows(false)
  await touch(first, [[-60, 0]], 'touchcancel')
  expect(state.opened).toBeUndefined()
  state.opened = 'first'
  await nextTick()
  // An open row starts from −85, so 60 to the right leaves it at −25.
  expect((await touch(first, [[60, 0]], 'touchcancel')).held).toBe('translateX(-25px)')
  expect(state.opened).toBe('first')
  expect(first.closest<HTMLElement>('.layer')!.style.transform).toBe('')
})

test('an open row stays open while its card is tapped, and closes as the finger goes on with another', async () => {
  const { state, tapped, first, second } = rows(false)
  state.opened = 'first'
  await nextTick()
  // An empty path is a tap: the finger comes down and leaves without a move.
  await touch(first, [])
  first.click()
  await touch(second, [])
  second.click()
  expect([state.opened, tapped]).toEqual(['first', ['first', 'second']])
  // This swipe is spent on closing the first row: the second does not move until a new touch
  // begins.
  expect((await touch(second, [[-80, 0]])).held).toBe('')
  expect(state.opened).toBeUndefined()
  await touch(second, [[-80, 0]])
  expect(state.opened).toBe('second')
})

test('a touch on the open row of the eager ones closes it and taps nothing', async () => {
  const { state, tapped, first } = rows(true)
  state.opened = 'first'
  await nextTick()
  // The touch itself closes the row, and the click that follows is swallowed. Once the row is
  // closed, the same tap reaches the card.
  await touch(first, [])
  first.click()
  expect([state.opened, tapped]).toEqual([undefined, []])
  await touch(first, [])
  first.click()
  expect(tapped).toEqual(['first'])
})
