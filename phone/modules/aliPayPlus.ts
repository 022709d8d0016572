import type { ModuleTools, PhoneModule, Values } from './module'
import { makePayment } from './payment'

const codes = { paid: 9000, late: 8000, failed: 4000, cancelled: 6001 }

export const aliPayPlus = (tools: ModuleTools): PhoneModule => ({
  payOrder: async ({ orderInfo }, answer) =>
    answer({ code: codes[await makePayment(tools, '支付宝', orderInfo as Values)] }),
})
