/*
 * The page is mounted over a stub that lists one entry of type 症状, already followed. A tap on its
 * button unfollows it, and a tap on its title opens it. Both must turn the Chinese type into
 * symptom.
 */
import { expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import RelatedDiseases from './index.vue'

test('a symptom among the diseases is followed and opened as what it is', async () => {
  testShell().restart({ fresh: true })
  const unfollowed: (string | null)[][] = []
  serve((path, query) => {
    if (path === 'sickness')
      return { list: [{ id: 7, name: '头痛', type: '症状', is_attention: 1 }], total: 1 }
    // Whatever is not the list request counts as the unfollowing, and its query is kept for the
    // check below.
    unfollowed.push(['source_type', 'source_id', 'name'].map((field) => query.get(field)))
    return {}
  })
  const place = mount(RelatedDiseases)
  await vi.waitFor(() => expect(place.querySelector('button')?.textContent).toBe('已关注'))
  place.querySelector('button')!.click()
  await vi.waitFor(() => expect(place.querySelector('button')?.textContent).toBe('关注'))
  // The id is a number in the list but text here, because it is read back from a query.
  expect(unfollowed).toEqual([['symptom', '7', '头痛']])
  expect(toasts()).toEqual(['取关成功'])

  place.querySelector('h3')!.click()
  expect(routes()).toEqual([['/disease_detail', { id: 7, type: 'symptom' }]])
})
