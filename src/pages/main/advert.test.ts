import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import type { PageParams } from '@/packages/shell'
import AdvertisingPop from '@/pages/popup/advertising_pop_frm/index.vue'
import { showAdvert } from './fluxy'

beforeEach(() => testShell().restart({ fresh: true }))

/** Starts the app with this advert, and gives what the advert's popup is opened with, if it is. */
async function start(advert: Record<string, unknown>) {
  testShell().restart()
  testShell().use({
    http: (_options, answer) => answer({ statusCode: 200, body: { code: 200, data: advert } }),
  })
  await showAdvert()
  const routed = testShell()
    .calls('sendEvent')
    .find(({ args }) => args[0] === 'root__func$route')
  const [path, params] = (routed?.args[1] as { args: [string, PageParams] } | undefined)?.args ?? []
  expect(path).toBe(params && '/ad_pop')
  return params
}

test('an advert comes back at each start until the user has had enough of its picture', async () => {
  const heart = {
    status: 1,
    image: 'heart.png',
    image_url: { o: 'https://host/heart.png' },
    href: '/health_test',
  }
  expect(await start({ ...heart, status: 0 })).toBeUndefined()
  expect(await start(heart)).toMatchObject({ imageUrl: 'https://host/heart.png', href: '/health_test' })
  const shown = await start(heart)
  expect(shown).toBeDefined()

  testShell().use({ pageParam: () => shown ?? {} })
  mount(AdvertisingPop)
  await page.getByRole('button', { name: '不再提示' }).click()
  await vi.waitFor(() => expect(testShell().calls('closeFrame')).toHaveLength(1))

  expect(await start(heart)).toBeUndefined()
  expect(await start({ ...heart, image: 'moon.png' })).toBeDefined()
  expect(await start({ ...heart, image: 'moon.png' })).toBeDefined()
})
