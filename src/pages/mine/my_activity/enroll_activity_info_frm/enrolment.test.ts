/*
 * Mounts the enrolment form in a browser page whose shell answers http calls from variables of
 * this module, then checks what the user is told and what is posted. The answers are built at the
 * time of each request, so a test sets `fields` before it mounts the form and may change `refusal`
 * between two submissions. `sent` takes in only the calls to activity/apply, so loading the
 * activity does not count in it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answering, carrying } from '#tests/support/native'
import { answerOpened, routes, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import type { HttpOptions } from '@/packages/shell'
import EnrolmentForm from './index.vue'

let refusal: object | undefined
let sent: HttpOptions[]
let fields: object[]

beforeEach(() => {
  const shell = testShell()
  shell.restart({ fresh: true })
  logIn()
  sent = []
  fields = [
    { id: 3, title: 'T 恤尺码' },
    { id: 4, title: '同行人数' },
  ]
  refusal = undefined
  shell.use({
    pageParam: () => ({ activityId: '9018' }),
    http: (options, callback) => {
      const applies = options.url.includes('activity/apply')
      if (applies) sent.push(options)
      // A refusal replaces the body alone: the status stays 200, so the form has to tell it by the
      // code inside.
      const body = applies
        ? (refusal ?? { code: 200, data: { apply_code: 'A1' } })
        : { data: { custom_apply_fields: fields, name: '徒步' } }
      // The delay leaves a moment in which the activity has not come or a request is under way.
      // The button that is disabled at first and the double click both depend on it.
      setTimeout(() => callback({ statusCode: 200, body }), 10)
    },
  })
})

const submit = () => page.getByRole('button', { name: '提交信息' }).click()
const fill = (label: string, text: string) => page.getByLabelText(label).fill(text)

test('the first thing that is missing is named alone, and a refusal keeps what was typed', async () => {
  mount(EnrolmentForm)
  await expect.element(page.getByLabelText('同行人数')).toBeVisible()
  // Each round submits before it fills, so its toast names the first gap after everything filled
  // so far. The phone number takes two rounds: 23800000000 is no longer empty but has the wrong
  // format.
  for (const [label, text] of [
    ['姓名', ' 王小禾 '],
    ['手机号', '23800000000'],
    ['手机号', '+86 138 0000 0000'],
    ['T 恤尺码', 'M'],
    ['同行人数', '2'],
  ] as const) {
    await submit()
    await fill(label, text)
  }
  expect(toasts()).toEqual([
    '姓名不能为空',
    '手机号码不能为空',
    '手机号码格式错误',
    'T 恤尺码不能为空',
    '同行人数不能为空',
  ])

  refusal = { code: 500, message: '报名人数已满' }
  await submit()
  await vi.waitFor(() => expect(toasts()).toContain('报名人数已满'))
  expect([routes(), testShell().calls('closeWindow')]).toEqual([[], []])

  refusal = undefined
  // Nothing is filled in again after the refusal, so this succeeds only with what the form kept.
  // The two clicks may add one request to the refused one, which makes two in `sent`.
  await page.getByRole('button', { name: '提交信息' }).dblClick()
  await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))
  expect(routes()).toEqual([['/enroll_success', { applyCode: 'A1' }]])
  expect(sent).toHaveLength(2)
  // The name goes out with its spaces, while '+86 138 0000 0000' is cut down to its eleven digits.
  // Nobody chose a gender, so 'm' is what the form starts with.
  expect(sent[1]?.data?.body).toEqual({
    activity_id: '9018',
    name: ' 王小禾 ',
    gender: 'm',
    phone: '13800000000',
    images: [],
    custom_fields: [
      { activity_apply_fields_id: 3, value: 'M' },
      { activity_apply_fields_id: 4, value: '2' },
    ],
  })
})

test('an activity without fields of its own is sent none', async () => {
  fields = []
  mount(EnrolmentForm)
  await fill('姓名', '王')
  await fill('手机号', '13800000000')
  await submit()
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.data?.body).toMatchObject({ custom_fields: null })
})

test('nothing is sent before the activity has come, nor while a picture is on its way', async () => {
  const imagePicker = answering({ originalPath: '/1.jpg' })
  const imageFilter = { getAttr: () => undefined }
  testShell().use({ nativeModule: carrying({ UIAlbumBrowser: { imagePicker }, imageFilter }) })
  mount(EnrolmentForm)
  const button = page.getByRole('button', { name: '提交信息' })
  expect(button.element()).toHaveProperty('disabled', true)
  await expect.element(button).toBeEnabled()
  await page.getByRole('button', { name: '上传' }).click()
  await answerOpened('/choose_gender_pop', { type: 'album' })
  // The button was enabled with every field still empty, so it is the picture that disables it
  // here, not a missing name.
  await expect.element(button).toBeDisabled()
})
