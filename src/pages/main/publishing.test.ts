import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import { NavigationBarStatus } from '@/globalData/navigationBarStatus'
import { UserToken } from '@/globalData/UserToken'
import NavigationBar from './components/navigation_bar_comp.vue'
import { usePublishChooser } from './publish_chooser'

beforeEach(() => testShell().restart())
afterEach(() => vi.useRealTimers())

test('a chooser that opens while the last one still falls stays', () => {
  vi.useFakeTimers()
  const chooser = usePublishChooser(vi.fn())
  const rect = { x: 0, y: 0, w: 375, h: 760 }
  chooser.open(rect)
  chooser.close()
  vi.advanceTimersByTime(500)
  chooser.open(rect)
  const closings = testShell().calls('closeFrame').length
  vi.advanceTimersByTime(2000)
  expect(testShell().calls('closeFrame')).toHaveLength(closings)
})

test('the next user finds no chooser open, and the tabs free', async () => {
  UserToken.reset({ token: 'Bearer a', userId: '1' })
  const flipped = vi.fn()
  const chooser = usePublishChooser(flipped)
  chooser.open({ x: 0, y: 0, w: 375, h: 760 })
  UserToken.reset({ token: 'Bearer b', userId: '2' })
  await vi.waitFor(() => expect(flipped).toHaveBeenCalledOnce())
  expect(chooser.isOpen()).toBe(false)
})

test('other pages can have the health circle shown', async () => {
  const tap = vi.fn()
  mount(NavigationBar, { onClickNavInfo: tap })
  NavigationBarStatus.val('setShowType', 'healthy')
  await vi.waitFor(() => expect(tap).toHaveBeenCalledOnce())
  expect(tap.mock.lastCall).toMatchObject([{ buttonType: 'healthy', clickIndex: 2, currentShowType: 'home' }])
})
