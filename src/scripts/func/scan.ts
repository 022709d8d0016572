import { openForAnswer } from '@/packages/remote-callback'
import { shell } from '@/packages/shell'
import { messagePop } from '@/scripts/tool/messagePop'

interface ScanRules {
  /** How long the scanner stays under what the code opens, in milliseconds. */
  closeAfter?: number
  /** Takes links of the app only, and tells the user so. */
  appLinks?: boolean
}

/** Lets the user scan a code, and hands over what it says. */
export function scan(
  onCode: (content: string) => void,
  { closeAfter = 800, appLinks = false }: ScanRules = {},
): void {
  openForAnswer('/qr_code_scan_control', {}, ({ content = '' }: { content?: string }) => {
    if (appLinks && !content.startsWith('lanwei')) messagePop.toast('不支持当前扫码内容')
    else onCode(content)
    setTimeout(() => shell.closeWindow({ name: 'qr_code_scan_control_win' }), closeAfter)
  })
}
