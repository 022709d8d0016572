import { get, postForm } from '@/services/endpoints'

export const paymentClient = {
  confirmVideoCourseOrder: postForm<'course_id' | 'confirm' | 'num' | 'present' | 'coupon_id'>(
    'course/order',
  ),
  confimLiveCourseOrder: postForm<'live_id' | 'confirm' | 'num' | 'present' | 'coupon_id'>('live/order'),
  confimVipOrder: postForm<'vip_config_id' | 'confirm'>('vip/order'),
  confimGoldenBeanOrder: postForm<'config_id' | 'confirm'>('wallet/order'),
  getPayParametersByPayType: postForm<'code' | 'type'>('pay'),
  checkPaymentResultStatus: get<'code'>('pay/result'),
  applePayUpReceipt: postForm<'receipt'>('pay/notify/iap'),
  alipayAutoRenew: postForm<'vip_config_id' | 'pay_type'>('vip/circle_agreement/param'),
}
