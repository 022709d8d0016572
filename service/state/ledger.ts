import { randomUUID } from 'node:crypto'
import { beanPackages, type Good, goodOf, vipPackages } from '../content/sales.ts'
import { refuse } from '../core/refusal.ts'
import type { Account } from './accounts.ts'
import { type Coupon, discountOf } from './coupons.ts'
import type { World } from './world.ts'

export type Channel = 'wxpay' | 'alipay' | 'walletpay' | 'iap'

/** What a user wants to buy, and on which terms. */
export interface Terms {
  isGift?: boolean
  count?: number
  coupon?: number
}

export interface Order {
  /** 0 while it is only priced. */
  id: number
  code: string
  user: number
  good: Good
  isGift: boolean
  count: number
  /** Before the coupon, and what is to be paid. */
  total: number
  price: number
  coupon?: Coupon
  time: number
  state: 'init' | 'success' | 'fail'
  /** Free orders are complete without. */
  payment?: { channel: Channel; time: number }
  /** Who has taken one of the gifts, and when. */
  receivers: { user: number; time: number }[]
}

const day = 86_400
const cents = (amount: number) => Math.round(amount * 100) / 100

/**
 * All that was ordered and paid. Wallets, memberships, used coupons and own courses change through it alone, each
 * once for each order, however often its payment is reported.
 */
export class Ledger {
  private readonly orders: Order[] = []
  /** The payments that were begun, by a secret word that only the payment company is told. */
  private readonly payments = new Map<string, Order>()
  private readonly receipts = new Set<string>()

  constructor(private readonly world: World) {}

  /** What the user has bought, the newest first. */
  of(user: number): Order[] {
    const bought = this.orders.filter((order) => order.user === user && order.state === 'success')
    return bought.sort((one, other) => other.time - one.time || other.id - one.id)
  }

  byCode(user: number, code: string): Order {
    const order = this.orders.find((one) => one.user === user && one.code === code)
    return order ?? refuse('订单不存在')
  }

  byId(id: number): Order | undefined {
    return this.orders.find((order) => order.id === id)
  }

  /** What the good would cost the user. */
  price(
    user: Account,
    good: Good,
    { isGift = false, count: wanted = 1, coupon: couponId }: Terms = {},
  ): Order {
    const count = isGift ? wanted : 1
    if (!Number.isInteger(count) || count < 1 || count > 999) refuse('购买数量有误')
    const isMember = user.vipUntil > this.world.now()
    const total = cents(((isMember ? good.memberPrice : undefined) ?? good.price) * count)
    const held = this.world.coupons.of(user.id, 0).find(({ id }) => id === couponId)
    if (couponId && !held) refuse('该优惠券已失效，请重新选择')
    // Who now buys less than it is good for sees the price without it.
    const coupon = held && discountOf(held.kind, good, total) > 0 ? held : undefined
    const price = cents(total - (coupon ? discountOf(coupon.kind, good, total) : 0))
    const time = this.world.now()
    return {
      id: 0,
      code: '',
      user: user.id,
      good,
      isGift,
      count,
      total,
      price,
      coupon,
      time,
      state: 'init',
      receivers: [],
    }
  }

  /** The user's coupons that such an order could take. */
  usable(user: Account, good: Good, total: number): Coupon[] {
    return this.world.coupons.of(user.id, 0).filter(({ kind }) => discountOf(kind, good, total) > 0)
  }

  /** Places an order. What is free is the user's at once. */
  place(user: Account, good: Good, terms: Terms = {}): Order {
    const { lessons } = good
    const { belongings } = this.world
    if (!terms.isGift && lessons?.ids.every((id) => belongings.flag(lessons.kind, user.id, id)))
      refuse('您已拥有该课程，无需重复购买')
    const id = 9001 + this.orders.length
    const order = { ...this.price(user, good, terms), id, code: `${this.world.now()}${id}` }
    this.orders.push(order)
    if (order.price === 0) this.settle(order)
    return order
  }

  /** Begins a payment, and gives the word by which it is reported. */
  begin(order: Order): string {
    if (order.state === 'success') refuse('订单已支付，请勿重复付款')
    if (order.coupon?.isUsed) refuse('优惠券已被使用，请重新下单')
    const word = randomUUID()
    this.payments.set(word, order)
    return word
  }

  /** The order whose payment goes by this word. */
  begun(word: string): Order | undefined {
    return this.payments.get(word)
  }

  /** How many beans a video was given. */
  tipped(video: number): number {
    return this.orders
      .filter(({ good, state }) => good.type === 'present_bean' && good.id === video && state === 'success')
      .reduce((sum, { price }) => sum + price, 0)
  }

  /** Hears how a payment ended. */
  report(word: string, channel: Channel, isPaid: boolean): void {
    const order = this.payments.get(word) ?? refuse('支付单不存在')
    if (isPaid) this.settle(order, channel)
    else if (order.state === 'init') order.state = 'fail'
  }

  payFromWallet(user: Account, word: string): void {
    const order = this.payments.get(word)
    if (order?.user !== user.id) return refuse('支付单不存在')
    if (order.state === 'success') return
    if (order.coupon?.isUsed) refuse('优惠券已被使用，请重新下单')
    if (order.price > user.wallet) refuse('余额不足')
    user.wallet = cents(user.wallet - order.price)
    this.settle(order, 'walletpay')
  }

  /** Takes what Apple's store has sold. Tells whether it is a sale at all; one that is known counts no second time. */
  redeemReceipt(user: Account, appleId: string, transaction: string): boolean {
    const beans = beanPackages.find(({ appleid }) => appleid === appleId)
    const vip = vipPackages.find(({ appleid }) => appleid === appleId)
    const good = beans ? goodOf('wallet', beans.id) : vip && goodOf('vip', vip.id)
    if (!good || !transaction) return false
    if (this.receipts.has(transaction)) return true
    this.receipts.add(transaction)
    this.settle(this.place(user, good), 'iap')
    return true
  }

  /** Gives one of the gifts to somebody, if any is left. */
  receive(order: Order, user: number, time = this.world.now()): boolean {
    const isOver = !order.isGift || order.state !== 'success' || order.receivers.length >= order.count
    if (isOver || order.receivers.some((one) => one.user === user)) return false
    order.receivers.push({ user, time })
    this.teach(order, user, 'present', time)
    return true
  }

  /** Lets a friend take a gift, as which counts whoever opens its link. */
  takeGift(orderId: number): void {
    const order = this.byId(orderId)
    const friends = this.world.accounts.all.filter(({ id }) => id !== order?.user)
    if (order) friends.some(({ id }) => this.receive(order, id))
  }

  /** Lengthens a membership by one of its packages. */
  extendMembership(user: Account, packageId: number, from = this.world.now()): void {
    const vip = vipPackages.find(({ id }) => id === packageId)
    if (!vip) return
    user.vipUntil = Math.max(user.vipUntil, from) + vip.days * day
    user.vipMode = vip.mode
    user.vipRenews ||= vip.is_consecutive
  }

  forget(user: number): void {
    for (const order of this.orders) if (order.user === user) order.user = 0
  }

  /** An order that was paid in the past. */
  record(
    user: Account,
    good: Good,
    { time, channel, ...terms }: Terms & { time: number; channel?: Channel },
  ): Order {
    const order = { ...this.price(user, good, terms), id: 9001 + this.orders.length, time }
    order.code = `${time}${order.id}`
    this.orders.push(order)
    this.settle(order, channel, time)
    return order
  }

  /** The order is paid. All that it brings comes from here. */
  private settle(order: Order, channel?: Channel, time = this.world.now()): void {
    if (order.state === 'success') return
    order.state = 'success'
    if (channel) order.payment = { channel, time }
    if (order.coupon) order.coupon.isUsed = true
    const user = this.world.accounts.byId(order.user)
    if (!user) return
    const { type, id } = order.good
    if (type === 'vip') this.extendMembership(user, id, time)
    if (type === 'wallet') user.wallet += beanPackages.find((beans) => beans.id === id)?.num ?? 0
    if (!order.isGift) this.teach(order, user.id, 'general', time)
  }

  private teach(
    { good: { lessons } }: Order,
    user: number,
    source: 'general' | 'present',
    time: number,
  ): void {
    if (!lessons) return
    const until = lessons.days && time + lessons.days * day
    for (const id of lessons.ids) this.world.belongings.give(lessons.kind, user, id, { source, until })
  }
}
