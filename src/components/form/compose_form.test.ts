/*
 * Checks in a browser how the compose form words a chosen type, and that a running upload locks
 * its submit button.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { answerOpened } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { useUploads } from '@/scripts/upload/useUploads'
import ComposeForm from './compose_form.vue'

test.each([
  ['topic', '# 护眼 #'],
  ['report', '# 护眼 #'],
  ['feedback', '护眼'],
])('the chosen type of a %s reads "%s"', async (conditionType, text) => {
  testShell().restart()
  mount(ComposeForm, { conditionType, typeHint: '类型' })
  await page.getByText('类型').click()
  // Plays the part of the opened list: its answer carries the bare name, and the # signs around it
  // for topic and report come from the form.
  await answerOpened('/condition_select_list', { id: 3, name: '护眼' })
  await expect.element(page.getByText(text, { exact: true })).toBeVisible()
})

test('nothing is sent while one of its pictures is on its way', async () => {
  testShell().restart()
  // A real uploads object with only `busy` overridden, so no upload has to run.
  const uploads = { ...useUploads({ kind: 'image', max: 9, album: '' }), busy: true }
  mount(ComposeForm, { conditionType: 'topic', typeHint: '类型', uploads })
  await expect.element(page.getByRole('button', { name: '提交' })).toBeDisabled()
})
