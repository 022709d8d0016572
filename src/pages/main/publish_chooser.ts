import { defineCallback } from '@/packages/remote-callback'
import { CallFrameFunction } from '@/packages/remote-func'
import { route } from '@/packages/route-func'
import { shell, type Rect } from '@/packages/shell'
import { onLogin } from '@/scripts/account/userChange'

const frameName = 'issue_type_pop_frm'
/** The chooser's own exit takes 900 ms. */
const closingTime = 1000
/** Milliseconds until the publish page covers the chooser, which then closes unseen. */
const publishPageTime = 500

/**
 * The publish chooser of the main window. The window remembers whether it is open, since taps on the veil and
 * on 发布 can come faster than the chooser opens or closes; `flipped` tells the tab bar of a close that no tap
 * on it asked for.
 */
export function usePublishChooser(flipped: () => void) {
  let open = false
  let removal: ReturnType<typeof setTimeout> | undefined

  function close() {
    open = false
    CallFrameFunction(frameName, 'closeFrame').catch(() => undefined)
    // A chooser that was still loading has not heard the call, so its frame is closed from here.
    removal = setTimeout(() => shell.closeFrame({ name: frameName }), closingTime)
  }

  // When another user logs in, the popup closes by itself: the window and its tab bar have to follow.
  onLogin((isAnother) => {
    if (!isAnother || !open) return
    close()
    flipped()
  })

  const callback = defineCallback((answer: { publishType: string }) => {
    if (!open) return
    const chosen = answer.publishType !== 'closePop'
    if (chosen) route('/publish_healthy_circle_message', { ...answer })
    setTimeout(
      () => {
        if (!open) return
        close()
        flipped()
      },
      chosen ? publishPageTime : 0,
    )
  })

  return {
    isOpen: () => open,
    close,
    open(rect: Rect) {
      // The removal of a chooser that is still closing would take the new one with it.
      clearTimeout(removal)
      shell.closeFrame({ name: frameName })
      open = true
      route('/issume_pop', { rect, callback })
    },
    fit: (rect: Rect) => shell.setFrameRect({ name: frameName, rect }),
    /** The router opens popups half a second late: a chooser closed by then stays away. */
    mayOpen: (name: string) => name !== frameName || open,
  }
}
