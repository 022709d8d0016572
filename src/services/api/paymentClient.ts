import type { Loose } from '@/packages/utils/readsAs'
import { get, postForm } from '@/services/endpoints'
import type { OrderAnswer } from '@/services/models/my/order/placedOrder'

type LessonTerms = 'confirm' | 'num' | 'present' | 'coupon_id'

export const paymentClient = {
  // With `confirm` 1 an order is only priced, with 0 it is placed.
  confirmVideoCourseOrder: postForm<'course_id' | LessonTerms, OrderAnswer>('course/order'),
  confimLiveCourseOrder: postForm<'live_id' | LessonTerms, OrderAnswer>('live/order'),
  confimVipOrder: postForm<'vip_config_id' | 'confirm', OrderAnswer>('vip/order'),
  confimGoldenBeanOrder: postForm<'config_id' | 'confirm', OrderAnswer>('wallet/order'),
  /** What the payment company's app is to be given: `pay`, or all of the data if there is none. */
  getPayParametersByPayType: postForm<'code' | 'type', { pay?: unknown }>('pay'),
  /** "init" while nobody knows, "success", or how else it ended. */
  checkPaymentResultStatus: get<'code', { status?: string }>('pay/result'),
  applePayUpReceipt: postForm<'receipt', { status?: Loose }>('pay/notify/iap'),
  /** `param` is the address at which the user agrees to it. */
  alipayAutoRenew: postForm<'vip_config_id' | 'pay_type', { param?: string }>('vip/circle_agreement/param'),
}
