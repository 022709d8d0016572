/*
 * Checks which scanned codes are handed over and which only bring a toast, by answering the
 * scanner page as if it had read them.
 */
import { beforeEach, expect, test } from 'vitest'
import { answerOpened, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { scan } from './scan'

beforeEach(() => testShell().restart())

test.each([
  ['https://host.example/a', true],
  ['HTTP://HOST.EXAMPLE', true],
  ['lanwei://video_detail?videoId=3', true],
  ['6901234567892', false],
  ['岚维', false],
  ['www.host.example', false],
  ['javascript:alert(1)', false],
  ['http://', false],
  [undefined, false],
])('the code %j is a link: %j', async (content, isLink) => {
  const links: string[] = []
  scan((link) => links.push(link))
  await answerOpened('/qr_code_scan_control', { content })
  // Exactly one of the two happens: the link arrives unchanged, or the toast appears.
  expect([links, toasts()]).toEqual(isLink ? [[content], []] : [[], ['不支持当前扫码内容']])
})
