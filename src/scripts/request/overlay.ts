import { messagePop } from '@/scripts/tool/messagePop'

/** The overlay stays a moment after the answer, so that it is seen to close and not to flash. */
const overlayRest = 1000

/** Covers the page while something is done. `uncover` shows it at once, where the user has to read what it says now. */
export async function withOverlay<Result>(work: (uncover: () => void) => Promise<Result>): Promise<Result> {
  let isCovered = true
  messagePop.openLoading()
  try {
    return await work(() => {
      isCovered = false
      messagePop.closeLoading()
    })
  } finally {
    if (isCovered) setTimeout(messagePop.closeLoading, overlayRest)
  }
}
