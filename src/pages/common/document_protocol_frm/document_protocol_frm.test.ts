/*
 * Loads a document that fails at first and is then retried until it arrives.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import DocumentFrame from './index.vue'

test('a document that could not be loaded can be asked for again', async () => {
  // Keeps the expected failures out of the test output.
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart()
  let content: object | undefined
  serve(() => content)
  const place = mount(DocumentFrame)
  const retry = page.getByRole('button', { name: '重新加载' })
  // This retry fails as well, as there is still no content, and the button must remain for another
  // try.
  await retry.click()
  await expect.element(retry).toBeVisible()

  content = { content: '<p>用户协议</p>' }
  await retry.click()
  await vi.waitFor(() => expect(place.textContent).toContain('用户协议'))
})
