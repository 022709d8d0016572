/*
 * Plays sequences of token records to the login and logout listeners, and compares what they hear
 * with the expected order. Each case gives the record before the listeners exist, then the
 * changes.
 */
import { beforeEach, expect, test } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import { pause } from '@/packages/utils'
import { onLogin, onLogout } from './userChange'

const heard: string[] = []
const nobody = { token: '', userId: '' }
const first = { token: 'Bearer a', userId: '1' }
const again = { token: 'Bearer b', userId: '1' }
const other = { token: 'Bearer c', userId: '2' }

beforeEach(() => {
  testShell().restart({ fresh: true })
  heard.length = 0
})

// Logging out empties the record, but the listener keeps the last id: `again` with id 1 is the
// same user, `other` with id 2 isn't. A new token for id 1 without a logout is heard as a login
// only.
test.each([
  { case: 'a visitor logs in', users: [nobody, first], hears: ['login'] },
  { case: 'the same user comes back', users: [first, nobody, again], hears: ['logout', 'login'] },
  { case: 'another user comes', users: [first, nobody, other], hears: ['logout', 'login of another'] },
  { case: 'another user takes over', users: [first, other], hears: ['logout', 'login of another'] },
  { case: 'the same user logs in twice', users: [first, again], hears: ['login'] },
])('$case', async ({ users: [start = nobody, ...next], hears }) => {
  // Must come before the listeners, which take the current token as their starting point.
  UserToken.reset(start)
  onLogout(() => heard.push('logout'))
  onLogin((isAnother) => heard.push(isAnother ? 'login of another' : 'login'))
  for (const user of next) {
    UserToken.reset(user)
    await pause(10)
  }
  expect(heard).toEqual(hears)
})
