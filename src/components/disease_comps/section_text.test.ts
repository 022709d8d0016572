/*
 * Mounts a section of text with one film and one frame, then taps its button three times to see
 * when the media are in the page.
 */
import { nextTick } from 'vue'
import { expect, test } from 'vitest'
import { mount } from '#tests/support/mount'
import SectionText from './disease_symptom_detail_content_comp.vue'

test('films are in a text only while it is unfolded, so that none sounds on unseen', async () => {
  const content = '<p>一</p><video src="/1.mp4"></video><iframe src="https://v.invalid/1"></iframe>'
  const place = mount(SectionText, { showInfo: [{ title: '症状', content }], showIndex: 0 })
  const counts = []
  for (let taps = 0; taps < 3; taps += 1) {
    // Counted before each tap, so the numbers stand for folded, unfolded and folded again.
    counts.push(place.querySelectorAll('video, iframe').length)
    place.querySelector('button')!.click()
    await nextTick()
  }
  expect(counts).toEqual([0, 2, 0])
})
