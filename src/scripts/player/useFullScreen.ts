import { onScopeDispose, readonly, ref, type Ref } from 'vue'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { watchRecord } from '@/packages/global-data'
import { shell } from '@/packages/shell'
import { useCover } from '@/scripts/window/useCover'

export interface FullScreen {
  readonly isFull: Readonly<Ref<boolean>>
  toggle(): void
  leave(): void
}

/** A player over the whole screen: the phone may be turned as told, and the back key ends it. */
export function useFullScreen(orientation: 'auto' | 'auto_landscape' = 'auto'): FullScreen {
  const isFull = ref(false)
  const set = (full: boolean) => {
    if (isFull.value === full) return
    isFull.value = full
    shell.setScreenOrientation({ orientation: full ? orientation : 'portrait_up' })
    KeyBackStatus.val('canBack', !full)
  }
  const leave = () => set(false)

  watchRecord(KeyBackStatus, (path) => path === 'clickTime' && leave())
  // The window above has taken the key and the orientation already.
  useCover(() => (isFull.value = false))
  onScopeDispose(leave)
  return { isFull: readonly(isFull), toggle: () => set(!isFull.value), leave }
}
