/*
 * Checks that a login closes what another user left open before the new token is stored, and that
 * leaving the login pages leads to the right window. The tests change `open`, the phone's window
 * list, between the end of one login and the start of the next. The expectations then read the
 * order and arguments of the calls that the test shell has recorded.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { completeSignIn, leaveSignIn } from './completeSignIn'
import { forgetLogin, keepOpenWindows } from './formerLogin'

let open: string[] = []

/** Which steps the phone has seen, in their order. */
const steps = () =>
  testShell()
    .calls()
    .flatMap(({ operation, args }) => {
      if (operation === 'closeToWindow') return ['closes']
      // Only a credential with the new token counts, not the first user's `Bearer a`.
      return operation === 'setCredential' && String(args[1]).includes('Bearer b') ? ['logs in'] : []
    })

beforeEach(() => {
  testShell().restart({ fresh: true })
  open = ['root', 'main', 'form_win']
  // Reads `open` at each call, so a test can assign another list later.
  testShell().use({ windows: () => open.map((name) => ({ name })) })
  UserToken.reset({ token: 'Bearer a', userId: '1' })
  UserStatus.val('info', { id: 1, nickname: '甲' })
})

test.each([
  { case: 'another user, after the login has ended', id: 2, ended: true, closes: true },
  { case: 'another user, while the first is still logged in', id: 2, ended: false, closes: true },
  { case: 'the same user', id: 1, ended: true, closes: false },
  { case: 'another user, once the first has left everything', id: 2, ended: true, left: true, closes: false },
])('$case: closes what is open: $closes', ({ id, ended, left, closes }) => {
  if (ended) forgetLogin()
  // `forgetLogin` noted only `form_win`. With that gone, the visitor's window may stay.
  if (left) open = ['root', 'main', 'read_by_a_visitor_win']
  expect(completeSignIn({ token: 'b', user: { id } }, {})).toBe(true)
  expect(steps()).toEqual(closes ? ['closes', 'logs in'] : ['logs in'])
  expect([UserToken.val('userId'), UserStatus.val('info')]).toEqual([String(id), undefined])
})

test('a new user goes on at once where the page that signed them in closes too', async () => {
  completeSignIn({ token: 'b', user: { id: 2 } }, { closeAfter: 300, next: '/complete_personal_data' })
  // Gives up before the 300 ms of `closeAfter`, so a route left to the timer would fail.
  await vi.waitFor(() => expect(routes()).toEqual([['/complete_personal_data']]), { timeout: 100 })
})

test.each([
  ['back where the login had ended', ['form_win', 'list_win', 'login_win'], 'list_win'],
  ['in the main window, once all that is closed', ['login_win'], 'main'],
])('who logs in again is %s', (_case, above, place) => {
  open = ['root', 'main', 'form_win', 'list_win']
  // Notes `form_win` and `list_win`; `leaveSignIn` takes the last one still open.
  forgetLogin()
  open = ['root', 'main', ...above]
  testShell().use({ windowName: 'login_win' })
  leaveSignIn()
  expect(testShell().calls('closeToWindow')).toMatchObject([{ args: [{ name: place }] }])
})

test('no login leads back to a login page, also when another one has begun over it', () => {
  forgetLogin()
  // Without the filter in `keepOpenWindows`, the copy of `login_win` would be the last place noted
  // below `register_win`.
  open = ['root', 'main', 'form_win', 'login_win', 'login_win_1798120084011', 'register_win']
  keepOpenWindows()
  testShell().use({ windowName: 'register_win' })
  leaveSignIn()
  expect(testShell().calls('closeToWindow')).toMatchObject([{ args: [{ name: 'form_win' }] }])
})
