/** How an order was paid, by the service's name of the way. Pages have names of their own for Apple's store. */
export const payChannelTitles: ReadonlyMap<unknown, string> = new Map([
  ['wxpay', '微信支付'],
  ['alipay', '支付宝支付'],
  ['walletpay', '钱包支付'],
])
