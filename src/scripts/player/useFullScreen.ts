import { onScopeDispose, readonly, ref, type Ref } from 'vue'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { watchRecord } from '@/packages/global-data'
import { shell, type Rect } from '@/packages/shell'
import { ownFrame } from '@/scripts/window/ownFrame'
import { useCover } from '@/scripts/window/useCover'

export interface FullScreen {
  readonly isFull: Readonly<Ref<boolean>>
  toggle(): void
  leave(): void
}

const wholeWindow: Rect = { x: 0, y: 0, w: 'auto', h: 'auto' }
/** Where this page's frame lies now, to put it back there: below the window's header. */
const presentRect = (): Rect => ({
  ...wholeWindow,
  y: Math.trunc(shell.windowHeight() - window.innerHeight),
})

/** A player over the whole screen: the phone may be turned as told, and the back key ends it. */
export function useFullScreen(orientation: 'auto' | 'auto_landscape' = 'auto'): FullScreen {
  const isFull = ref(false)
  let small = wholeWindow
  const fill = (full: boolean) => {
    isFull.value = full
    if (full) small = presentRect()
    ownFrame.fit(full ? wholeWindow : small)
  }
  const set = (full: boolean) => {
    if (isFull.value === full) return
    fill(full)
    shell.setScreenOrientation({ orientation: full ? orientation : 'portrait_up' })
    KeyBackStatus.val('canBack', !full)
  }
  const leave = () => set(false)

  watchRecord(KeyBackStatus, (path) => path === 'clickTime' && leave())
  // The window that covers this one has reset the back key and the orientation already: only the frame is left.
  useCover(() => isFull.value && fill(false))
  onScopeDispose(leave)
  return { isFull: readonly(isFull), toggle: () => set(!isFull.value), leave }
}
