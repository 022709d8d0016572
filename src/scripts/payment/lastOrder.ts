import { messagePop } from '@/scripts/tool/messagePop'
import type { OrderResult } from './openOrder'
import { readOutcome } from './payFunc'

/** Keeps who has ordered something from paying for it twice, while the payment is not confirmed. */
export function useLastOrder() {
  /** The order whose payment was not confirmed when its sheet closed. */
  let openCode: string | undefined
  return {
    note({ orderCode, payResultStatusType }: OrderResult) {
      openCode = payResultStatusType === 'fail' ? orderCode : undefined
    },
    /** Whether the last order may be paid. If so, its buyer is told. */
    async mayBePaid(): Promise<boolean> {
      if (!openCode) return false
      const { type, describe } = await readOutcome(openCode)
      if (type !== 'fail') messagePop.toast(describe)
      return type !== 'fail'
    },
  }
}
