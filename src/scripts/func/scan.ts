import { openForAnswer } from '@/packages/remote-callback'
import { appScheme } from '@/packages/routes/url'
import { shell } from '@/packages/shell'
import { readUrl } from '@/packages/utils/readUrl'
import { messagePop } from '@/scripts/tool/messagePop'

interface ScanRules {
  /** How long the scanner stays under what the code opens, in milliseconds. */
  closeAfter?: number
  /** Takes only links to places in the app. */
  appLinks?: boolean
}

/** Whether a code opens anything. After any other, the scanner would only close. */
const isLink = (content: string): boolean =>
  ['http:', 'https:', `${appScheme}:`].includes(readUrl(content)?.protocol ?? '')

/** Lets the user scan a link, and hands it over. */
export function scan(
  onCode: (content: string) => void,
  { closeAfter = 800, appLinks = false }: ScanRules = {},
): void {
  openForAnswer('/qr_code_scan_control', {}, ({ content = '' }: { content?: string }) => {
    if (appLinks ? content.startsWith(appScheme) : isLink(content)) onCode(content)
    else messagePop.toast('不支持当前扫码内容')
    setTimeout(() => shell.closeWindow({ name: 'qr_code_scan_control_win' }), closeAfter)
  })
}
