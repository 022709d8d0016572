/*
 * Runs an order through `makePayment` and answers with the code of its outcome: a paid one gives
 * 9000.
 */
import type { ModuleTools, PhoneModule } from './module'
import { makePayment } from './payment'

const codes = { paid: 9000, late: 8000, failed: 4000, cancelled: 6001 }

export const aliPayPlus = (tools: ModuleTools): PhoneModule<'aliPayPlus'> => ({
  payOrder: async ({ orderInfo }, answer) =>
    answer({ code: codes[await makePayment(tools, '支付宝', orderInfo)] }),
})
