/*
 * Holds the two sets of icon cells, each with a title, an icon, a colour and what a tap opens.
 * Nothing is opened while the lists are built: each `open` is a function that runs when it is
 * called. All cells lead to a page by `route`, except the customer service, which opens a native
 * chat.
 */
import {
  BookOpen,
  ClipboardCheck,
  ClipboardList,
  Headset,
  Heart,
  Info,
  MessageSquareText,
  MessagesSquare,
  ReceiptText,
  Settings,
  ShieldCheck,
  Star,
  TicketPercent,
  Wallet,
} from '@lucide/vue'
import type { Component } from 'vue'
import { route } from '@/packages/route-func'
import { openCustomerService } from './customer_service'

export interface IconCell {
  title: string
  icon: Component
  /**
   * A closed set of names, so a misspelt colour fails the type check.
   */
  colour: 'green-chosen' | 'orange' | 'blue' | 'red'
  /**
   * The result is ignored, which is why the asynchronous `openCustomerService` fits here too.
   */
  open: () => void
}

export const shortcuts: IconCell[] = [
  { title: '我的课程', icon: BookOpen, colour: 'green-chosen', open: () => route('/my_course') },
  { title: '优惠券', icon: TicketPercent, colour: 'orange', open: () => route('/my_coupons') },
  { title: '我的圈圈', icon: MessagesSquare, colour: 'blue', open: () => route('/my_healthy_circle') },
]

/**
 * The cells stand in the order in which a list drawn from this array shows them.
 */
export const services: IconCell[] = [
  { title: '我的余额', icon: Wallet, colour: 'orange', open: () => route('/my_balance') },
  { title: '我的订单', icon: ClipboardList, colour: 'blue', open: () => route('/my_order') },
  { title: '我的关注', icon: Heart, colour: 'red', open: () => route('/my_attented_list') },
  { title: '我的收藏', icon: Star, colour: 'orange', open: () => route('/my_collect') },
  {
    title: '测测记录',
    icon: ClipboardCheck,
    colour: 'green-chosen',
    open: () => route('/evaluation_records'),
  },
  { title: '交易记录', icon: ReceiptText, colour: 'blue', open: () => route('/transaction_records') },
  { title: '账户安全', icon: ShieldCheck, colour: 'green-chosen', open: () => route('/account_safety') },
  { title: '意见反馈', icon: MessageSquareText, colour: 'orange', open: () => route('/feedback') },
  { title: '联系客服', icon: Headset, colour: 'green-chosen', open: openCustomerService },
  { title: '关于我们', icon: Info, colour: 'blue', open: () => route('/about_us') },
  { title: '设置', icon: Settings, colour: 'green-chosen', open: () => route('/setting') },
]
