import { onAppear, onPhoneEvent } from './onAppear'
import { isTopWindow } from './ownWindow'

/**
 * Calls back whenever another window comes to lie over this page's own, and tells whether one does. Popups cover
 * nothing: they open in the same window.
 */
export function useCover(onCover: () => void): () => boolean {
  // A page that loads under another window hears neither of the two events below.
  let covered = !isTopWindow()
  onAppear(() => (covered = false))
  onPhoneEvent('viewdisappear', () => {
    covered = true
    onCover()
  })
  return () => covered
}
