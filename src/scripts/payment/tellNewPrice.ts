import { pause } from '@/packages/utils'
import { messagePop } from '@/scripts/tool/messagePop'

/** Milliseconds in which a hurried second tap may still be meant for the price before. */
const readingTime = 1000

/** Says that something costs another price by now. Resolves once a tap means that one. */
export function tellNewPrice(): Promise<void> {
  messagePop.toast('价格有变化，请确认后再支付')
  return pause(readingTime)
}
