/*
 * Builds the payment request, which posts its `pay_code` as a form.
 */
import { postForm } from '@/services/endpoints'

export const balanceClient = {
  balancePay: postForm<'pay_code'>('wallet/pay'),
}
