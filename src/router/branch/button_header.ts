/*
 * Describes the order window as two frames of one page, told apart by orderType.
 */
import { framesOf, type WindowTable } from '../entry'

export const buttonHeader = {
  my_order: {
    isLogin: true,
    headerType: 'order',
    frames: framesOf('mine/my_order/my_order_frm', 'orderType', {
      my_bright_frm: 'general',
      my_send_frm: 'present',
    }),
  },
} satisfies WindowTable
