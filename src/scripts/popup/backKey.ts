import { onMounted, watch, type Ref } from 'vue'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { watchRecord } from '@/packages/global-data'
import { shell } from '@/packages/shell'
import { nextStamp } from '@/packages/utils'
import { isTopWindow } from '@/scripts/window/ownWindow'

const closingFrame = () => KeyBackStatus.val('closeFrameName') ?? ''

/**
 * Has the back key close this frame while it lies on top, and whatever lies below it afterwards. The returned
 * function gives the key back once the frame goes by itself.
 */
export function closeByBackKey(): () => void {
  let isOpen = false
  let inSight = true
  let openedAt = 0
  // Also called when the popup above this one, or a window that lay over both, has given the key back. All popups
  // below hear of that at once: the one that opened last gets it, whichever asks first.
  const takeKey = () => {
    if (!isOpen || !inSight) return
    if (closingFrame() && openedAt <= (KeyBackStatus.val('closeFrameOpenedAt') ?? 0)) return
    KeyBackStatus.val('closeFrameOpenedAt', openedAt)
    KeyBackStatus.val('closeFrameName', shell.frameName)
  }
  const follow = (appears: boolean) => () => {
    inSight = appears
    takeKey()
  }

  onMounted(() => {
    isOpen = true
    openedAt = nextStamp()
    // An advert may come to the main window after its user has gone on to another.
    inSight = isTopWindow()
    takeKey()
    shell.addEventListener('viewappear', follow(true))
    shell.addEventListener('viewdisappear', follow(false))
  })
  watchRecord(KeyBackStatus, takeKey)

  return () => {
    isOpen = false
    if (closingFrame() === shell.frameName) KeyBackStatus.val('closeFrameName', '')
  }
}

/**
 * Has the back key first fold what is open in this frame, such as the emoji beside a half-written comment. Whoever closes
 * the frame sets it to false before, or the page beneath could not be left.
 */
export function foldByBackKey(isOpen: Ref<boolean>): void {
  // Also called when a window that lay over this one has given the key back, but not for a frame that is gone already.
  const takeKey = () => {
    if (isOpen.value && closingFrame() === shell.frameName && KeyBackStatus.val('canBack'))
      KeyBackStatus.val('canBack', false)
  }
  watch(isOpen, (opens) => (opens ? takeKey() : KeyBackStatus.val('canBack', true)))
  watchRecord(KeyBackStatus, (path) => {
    // The key is the same for all windows, and so may be what the frames in them are called.
    if (!isTopWindow()) return
    if (path === 'clickTime') isOpen.value = false
    else takeKey()
  })
}
