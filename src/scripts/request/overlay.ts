import { messagePop } from '@/scripts/tool/messagePop'

/** The overlay stays a moment after the answer, so that it is seen to close and not to flash. */
const overlayRest = 1000

/** Covers the page while something is done. */
export async function withOverlay<Result>(work: () => Promise<Result>): Promise<Result> {
  messagePop.openLoading()
  try {
    return await work()
  } finally {
    setTimeout(messagePop.closeLoading, overlayRest)
  }
}
