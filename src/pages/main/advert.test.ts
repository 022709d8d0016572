import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import AdvertisingPop from '@/pages/popup/advertising_pop_frm/index.vue'
import { showAdvert } from './fluxy'

beforeEach(() => testShell().restart({ fresh: true }))

/** Starts the app with this advert, and gives what the advert's popup is opened with, if it is. */
async function start(advert: Record<string, unknown>) {
  testShell().restart()
  serve(() => advert)
  await showAdvert()
  const [path, params] = routes()[0] ?? []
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
  mount(AdvertisingPop).querySelector<HTMLElement>('.picture')!.click()
  expect(routes().at(-1)).toEqual(['/health_test'])
  await page.getByRole('button', { name: '不再提示' }).click()
  await vi.waitFor(() => expect(testShell().calls('closeFrame')).toHaveLength(1))

  expect(await start(heart)).toBeUndefined()
  expect(await start({ ...heart, image: 'moon.png' })).toBeDefined()
  expect(await start({ ...heart, image: 'moon.png' })).toBeDefined()
})
