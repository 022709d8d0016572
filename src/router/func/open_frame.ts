import { GroupInfo } from '@/globalData/GroupInfo'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { messagePop } from '@/scripts/tool/messagePop'
import { shell, type FrameGroupRequest, type FrameRequest, type Rect } from '@/packages/shell'
import type { WindowParams } from '@/scripts/window/windowParams'

export interface BackKeyRule {
  /** Answers a press in place of closing the window. */
  onBack?: () => void
  /** Whether `canBack` is false because of this window itself, and not of a player or another page. */
  keyTaken?: () => boolean
}

const exitTime = 2000
const windowsThatExit = ['main', 'start_consent_agreement_win']

/**
 * Opens the frames of a window page, and handles the back key for the window. Made once the header is laid out,
 * since the frames begin below it.
 */
export class OpenFrame {
  readonly pageRect = this.getFrameRectByHeader()
  private clickBackCount = 0

  constructor(private readonly rule: BackKeyRule = {}) {
    shell.addEventListener('keyback', () => this.nextHandleWithKeyBackByGlobalData())
  }

  openChildPage({ frameGroup, frame }: WindowParams) {
    if (frameGroup) this.openFrameGroup(frameGroup)
    else if (frame) this.openFrame(frame)
    // From then on it follows the window, whose size changes when a phone is unfolded or shares its screen.
    const name = (frameGroup ?? frame)?.name
    if (name) shell.setFrameRect({ name, rect: { ...this.pageRect, h: 'auto' } })
  }

  openFrame(frameInfo: FrameRequest) {
    shell.openFrame({
      bounces: false,
      bgColor: 'rgba(0,0,0,0)',
      vScrollBarEnabled: false,
      hScrollBarEnabled: false,
      rect: this.pageRect,
      pageParam: null,
      ...frameInfo,
    })
  }

  openFrameGroup(groupInfo: FrameGroupRequest) {
    const request = {
      background: 'rgba(0,0,0,0)',
      scrollEnabled: true,
      preload: 0,
      rect: this.pageRect,
      ...groupInfo,
    }
    shell.openFrameGroup(request, (report) => {
      GroupInfo.val(`framegroupChange_${shell.windowName}`, { ...report, frameGroupName: groupInfo.name })
    })
  }

  /** The part of the window below the page's header; all of it when the page has none. */
  getFrameRectByHeader(): Rect {
    const y = document.querySelector<HTMLElement>('header')?.offsetHeight ?? 0
    return { x: 0, y, w: 'auto', h: Math.trunc(Math.trunc(shell.windowHeight()) - y) }
  }

  checkCloseAppWinStatus(): boolean {
    return windowsThatExit.includes(shell.windowName)
  }

  private nextHandleWithKeyBackByGlobalData() {
    const free = KeyBackStatus.val('canBack') || this.rule.keyTaken?.()
    KeyBackStatus.val('clickTime', Date.now())
    if (!free) return
    const closeFrameName = KeyBackStatus.val('closeFrameName')
    if (closeFrameName) {
      shell.closeFrame({ name: closeFrameName })
      KeyBackStatus.val('closeFrameName', '')
      // If the closed frame had opened the loading overlay, it can't close it any more.
      messagePop.closeLoading()
    } else if (this.checkCloseAppWinStatus()) this.handleKeyback()
    else if (this.rule.onBack) this.rule.onBack()
    else shell.closeWindow()
  }

  private handleKeyback() {
    this.clickBackCount += 1
    this.checkLogoutApp(this.clickBackCount, exitTime)
  }

  /** The first press warns; a second one within the time closes the app. */
  private checkLogoutApp(count: number, duration: number) {
    if (count === 1) {
      shell.toast({ msg: '再次返回退出程序', duration, location: 'bottom', global: true })
      setTimeout(() => (this.clickBackCount = 0), duration)
    } else if (count === 2) shell.closeApp({ silent: true })
  }
}
