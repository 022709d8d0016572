import { pause } from '@/packages/utils'
import { messagePop } from '@/scripts/tool/messagePop'

/** Milliseconds in which a hurried second tap may still be meant for the price before. */
const readingTime = 1000

/** Says that something costs another price by now, and why. Resolves once a tap means that one. */
export function tellNewPrice(reason = '价格有变化'): Promise<void> {
  messagePop.toast(`${reason}，请确认后再支付`)
  return pause(readingTime)
}
