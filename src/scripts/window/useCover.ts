import { onScopeDispose } from 'vue'
import { shell } from '@/packages/shell'
import { isTopWindow } from './ownWindow'

/**
 * Calls back whenever another window comes to lie over this page's own, and tells whether one does. Popups cover
 * nothing: they open in the same window.
 */
export function useCover(onCover: () => void): () => boolean {
  // A page that loads under another window is told of neither.
  let covered = !isTopWindow()
  const appear = () => (covered = false)
  const disappear = () => {
    covered = true
    onCover()
  }
  shell.addEventListener('viewappear', appear)
  shell.addEventListener('viewdisappear', disappear)
  onScopeDispose(() => {
    shell.removeEventListener('viewappear', appear)
    shell.removeEventListener('viewdisappear', disappear)
  })
  return () => covered
}
