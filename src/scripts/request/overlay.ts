import { messagePop } from '@/scripts/tool/messagePop'

/** Popups come so many milliseconds after they were asked for, and the overlay is one. */
export const popupDelay = 500
/** Once it has come, it stays a moment after the answer, so that it is seen to close and not to flash. */
const overlayRest = 1000

/** Covers the page while something is done. `uncover` shows it at once, where the user has to read what it says now. */
export async function withOverlay<Result>(work: (uncover: () => void) => Promise<Result>): Promise<Result> {
  let isCovered = true
  const began = performance.now()
  messagePop.openLoading()
  try {
    return await work(() => {
      isCovered = false
      messagePop.closeLoading()
    })
  } finally {
    // After a quick answer none comes: it would only take the next tap.
    const rest = performance.now() - began < popupDelay ? 0 : overlayRest
    if (isCovered) setTimeout(messagePop.closeLoading, rest)
  }
}
