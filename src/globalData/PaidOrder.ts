import { defineSignal } from '@/packages/global-data'

/** Something was bought: it shows another price now, and its coupon is used. */
export const PaidOrder = defineSignal('PaidOrder')
