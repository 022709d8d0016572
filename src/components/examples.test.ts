/*
 * Mounts each example page that the glob finds and fails if one logs a warning or an error, stays
 * empty or grows wider than the screen.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { mount } from '#tests/support/mount'

/** The example pages show every shared view with plain data. */
const pages = import.meta.glob<Component>(
  '../../tests/fixtures/pages/{cards,content_blocks,lists,popups,tabs,writing}_frm/index.vue',
  { import: 'default', eager: true },
)

afterEach(() => vi.restoreAllMocks())

test.each(Object.entries(pages))('%s draws without complaints and fits the screen', async (_path, page) => {
  // The spies must be in place before the mount, or complaints from setup and first render would
  // be missed.
  const complaints = [vi.spyOn(console, 'warn'), vi.spyOn(console, 'error')]
  const place = mount(page)
  await vi.waitFor(() => expect(place.innerText).not.toBe(''))
  expect(complaints.flatMap(({ mock }) => mock.calls)).toEqual([])
  expect(document.documentElement.scrollWidth).toBe(375)
})
