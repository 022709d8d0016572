/*
 * Plays the system's side of permission requests and checks the outcome, the remembered refusals
 * and how often the user was prompted. The fake shell reads answers and granted at call time, so a
 * test can change the answers between two requests; a permission once granted stays so within that
 * test. Each test starts with a fresh shell, since a remembered refusal changes what happens next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import type { PermissionState } from '@/packages/shell'
import { permission } from './permission'

const wanted = { camera: '相机', photos: '相册' }

/** What the system says when it is asked, by permission; one that is missing gets no answer record. */
let answers: Record<string, Partial<PermissionState>>
let granted: Set<string>

const prompts = () =>
  testShell()
    .calls('requestPermission')
    .map(({ args }) => args[0])
const answerDialog = (buttonIndex: number) =>
  testShell().use({ confirm: (_options, callback) => callback?.({ buttonIndex }) })

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  answers = {}
  granted = new Set()
  testShell().restart({ fresh: true })
  testShell().use({
    // Here storage is a name the system does not know. The states carry no undetermined flag, so a
    // remembered refusal is heeded unless the request is forced.
    permission: (name) => (name === 'storage' ? undefined : { name, granted: granted.has(name) }),
    requestPermission: (name, callback) => {
      const answer = answers[name]
      if (answer?.granted) granted.add(name)
      // Without a record the callback gets undefined. The request then counts as refused, but
      // nothing is remembered.
      callback(answer && { name, granted: false, ...answer })
    },
  })
})

test('a permission refused for good is asked for in a dialog first, and then forced', async () => {
  answers = { camera: { granted: true }, photos: { never: true } }
  expect(await permission.checkAndGetPermissions(wanted)).toEqual({ status: false })
  expect(testShell().getPreference('neverAskPhotos')).toBe('yes')
  expect(testShell().calls('confirm')).toEqual([])

  answerDialog(2)
  expect(await permission.checkAndGetPermissions(wanted)).toEqual({ status: false })
  expect(testShell().calls('confirm')[0]?.args[0]).toEqual({
    title: '提醒',
    msg: '需要「相册」权限才能继续，\n是否前往设置？',
    buttons: ['去获取', '取消'],
  })
  // The second round added no prompt: camera was granted, and the remembered refusal of photos led
  // to the dialog.
  expect(prompts()).toEqual(['camera', 'photos'])

  answerDialog(1)
  // Agreeing forces photos on the next pass, despite the stored yes, and gives the third prompt.
  answers.photos = { granted: true }
  expect(await permission.checkAndGetPermissions(wanted)).toEqual({ status: true })
  expect(prompts()).toEqual(['camera', 'photos', 'photos'])
})

test('a refusal without "never" is remembered on iOS only', async () => {
  answers = { camera: {} }
  await permission.checkAndGetPermissions({ camera: '相机' })
  expect(testShell().getPreference('neverAskCamera')).toBe('')
  testShell().use({ device: { ...testShell().device, systemType: 'ios' } })
  await permission.checkAndGetPermissions({ camera: '相机' })
  expect(testShell().getPreference('neverAskCamera')).toBe('yes')
})

test('the first permission is forced unless the caller says otherwise', async () => {
  testShell().setPreference('neverAskCamera', 'yes')
  answerDialog(2)
  await permission.checkAndGetPermissions({ camera: '相机' }, ['camera'])
  // Listed as not forced, camera gets the dialog and no prompt; without the list it is prompted
  // directly, and the dialog count stays at 1.
  expect([prompts().length, testShell().calls('confirm').length]).toEqual([0, 1])
  await permission.checkAndGetPermissions({ camera: '相机' })
  expect([prompts().length, testShell().calls('confirm').length]).toEqual([1, 1])
})

test('what the system does not know is not asked for; what it does not answer is refused', async () => {
  expect(await permission.checkAndGetPermissions({ storage: '' })).toEqual({ status: true })
  expect(await permission.checkAndGetPermissions({ storage: '', camera: '相机' })).toEqual({ status: false })
})
