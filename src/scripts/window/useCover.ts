import { onAppear, onPhoneEvent } from './onAppear'
import { isTopWindow } from './ownWindow'

/**
 * Calls back whenever another window comes to lie over this page's own, and tells whether one does. Popups cover
 * nothing: they open in the same window.
 */
export function useCover(onCover: () => void): () => boolean {
  // A page that starts under another window hears of that only once it has loaded.
  let covered = !isTopWindow()
  onAppear(() => (covered = false))
  onPhoneEvent('viewdisappear', () => {
    covered = true
    onCover()
  })
  return () => covered
}
