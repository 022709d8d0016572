import { nextTick, onMounted } from 'vue'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { holdLoading, isDrawn } from '@/packages/page-entry'
import { defineGlobalFunc } from '@/packages/remote-callback'
import { shell, type FrameRequest } from '@/packages/shell'
import type { WindowParams } from '@/scripts/window/windowParams'
import { OpenFrame } from './open_frame'

export interface WindowPageOptions {
  /** Whether a popup of the router's may open in this window: all may, unless told. */
  popups?: (frame: FrameRequest) => boolean
  /** Called once such a popup has opened. */
  onPopup?: () => void
  /** Opens the window's content, once the header is laid out: the frame or group of the parameters if absent. */
  openContent?: (opener: OpenFrame, params: WindowParams) => void
  /** Asked each time the window appears. True: it takes the back key, for `onBack` to answer. */
  takesBackKey?: () => boolean
  /** Answers a back press in place of closing the window, unless a page in the window has taken the key. */
  onBack?: () => void
}

/** What all window pages do at their start. Called in the setup of the page's root view. */
export function useWindowPage(options: WindowPageOptions = {}): { params: WindowParams } {
  const { popups = () => true, openContent = (opener, params) => opener.openChildPage(params) } = options
  const params = shell.pageParam() as WindowParams
  let opener: OpenFrame | undefined
  let keyTaken = false
  const show = holdLoading()

  // Undoes what a page that has just closed may have left behind: a back key that it had taken, and a screen that
  // may turn with the phone. Popups of this window that are still open take the key again.
  const settleBackKey = () => {
    keyTaken = options.takesBackKey?.() ?? false
    KeyBackStatus.val('canBack', !keyTaken)
    KeyBackStatus.val('closeFrameName', '')
    shell.setScreenOrientation({ orientation: 'portrait_up' })
  }
  settleBackKey()
  shell.addEventListener('viewappear', settleBackKey)

  onMounted(async () => {
    defineGlobalFunc('openPopFrame', (frame: FrameRequest) => {
      if (!popups(frame)) return
      opener?.openFrame(frame)
      options.onPopup?.()
    })
    await nextTick()
    // A page that has failed offers a way back, which its content would cover.
    if (!isDrawn()) return
    opener = new OpenFrame({ onBack: options.onBack, keyTaken: () => keyTaken })
    openContent(opener, params)
    show()
  })

  return { params }
}
