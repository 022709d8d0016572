import { onMounted } from 'vue'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { watchRecord } from '@/packages/global-data'
import { shell } from '@/packages/shell'

const closingFrame = () => KeyBackStatus.val('closeFrameName') ?? ''

/**
 * Has the back key close this frame while it lies on top, and whatever lies below it afterwards. The returned
 * function gives the key back once the frame goes by itself.
 */
export function closeByBackKey(): () => void {
  let isOpen = true
  let inSight = true
  // Given back by the popup above this one, or by the window that lay over both.
  const takeIfFree = () => {
    if (isOpen && inSight && !closingFrame()) KeyBackStatus.val('closeFrameName', shell.frameName)
  }
  const follow = (appears: boolean) => () => {
    inSight = appears
    takeIfFree()
  }

  onMounted(() => {
    KeyBackStatus.val('closeFrameName', shell.frameName)
    shell.addEventListener('viewappear', follow(true))
    shell.addEventListener('viewdisappear', follow(false))
  })
  watchRecord(KeyBackStatus, takeIfFree)

  return () => {
    isOpen = false
    if (closingFrame() === shell.frameName) KeyBackStatus.val('closeFrameName', '')
  }
}
