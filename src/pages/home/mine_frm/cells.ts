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
import type { UserInfo } from '@/services/models/common/userInfo'
import { openCustomerService } from './customer_service'

interface Counter {
  label: string
  count: (user: UserInfo) => number | string
  open: () => void
}

/** What others did with the user's posts, and whom the user follows. */
export const counters: Counter[] = [
  { label: '关注', count: (user) => user.attentionNum, open: () => route('/my_attented_list') },
  { label: '粉丝', count: (user) => user.fansNum, open: () => route('/my_fans_list', { userType: 'my' }) },
  { label: '评论', count: (user) => user.commentNum, open: () => route('/comment_list') },
  { label: '获赞', count: (user) => user.praiseNum, open: () => route('/like_me', { title: '点赞' }) },
  { label: '拥抱', count: (user) => user.hugNum, open: () => route('/like_me', { title: '拥抱' }) },
  { label: '收藏', count: (user) => user.collectNum, open: () => route('/like_me', { title: '收藏' }) },
]

export interface IconCell {
  title: string
  icon: Component
  colour: 'green-chosen' | 'orange' | 'blue' | 'red'
  open: () => void
}

export const shortcuts: IconCell[] = [
  { title: '我的课程', icon: BookOpen, colour: 'green-chosen', open: () => route('/my_course') },
  { title: '优惠券', icon: TicketPercent, colour: 'orange', open: () => route('/my_coupons') },
  { title: '我的圈圈', icon: MessagesSquare, colour: 'blue', open: () => route('/my_healthy_circle') },
]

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
