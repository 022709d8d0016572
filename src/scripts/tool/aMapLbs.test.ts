/*
 * Runs the location lookup against a fake phone: each test lends the test shell a map module or
 * permission answers, then checks the returned address or the calls that were made. Shell and mock
 * are reset before each test, because the mock is shared and its calls are counted.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answering, carrying } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'
import type { PermissionState } from '@/packages/shell'
import { aMapLbs } from './aMapLbs'

const configManager = vi.fn(answering({ status: true }))

beforeEach(() => {
  testShell().restart({ fresh: true })
  configManager.mockClear()
})

test('the place comes with the codes of its province, city and district', async () => {
  // The codes are cut from the adcode: its first two digits give 330000, its first four give
  // 330100, and the whole is the district.
  const singleAddress = answering({ status: true, address: { city: '杭州市', adcode: 330106 } })
  testShell().use({ nativeModule: carrying({ aMapLBS: { configManager, singleAddress } }) })
  expect((await aMapLbs.getCurrentCityAddress())?.address).toMatchObject({
    city: '杭州市',
    provinceDistrictsCode: '330000',
    cityDistrictsCode: '330100',
    areaDistrictsCode: '330106',
  })
})

test.each([
  { answer: 'refuses to tell the place is not located', never: false, requests: 1 },
  { answer: 'has refused for good is not asked again', never: true, requests: 0 },
])('who $answer', async ({ never, requests }) => {
  const refused: PermissionState = { name: 'location', granted: false, never }
  testShell().use({
    nativeModule: carrying({ aMapLBS: { configManager } }),
    permission: () => refused,
    requestPermission: (_name, answer) => answer(refused),
  })
  expect(await aMapLbs.getCurrentCityAddress()).toBeUndefined()
  expect(configManager).not.toHaveBeenCalled()
  expect(testShell().calls('requestPermission')).toHaveLength(requests)
})
