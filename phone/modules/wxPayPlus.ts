import type { ModuleTools, PhoneModule } from './module'
import { makePayment } from './payment'

export const wxPayPlus = (tools: ModuleTools): PhoneModule<'wxPayPlus'> => ({
  payOrder: async (payData, answer) => {
    const outcome = await makePayment(tools, '微信支付', payData)
    // WeChat answers the page at once. Of a late payment, only the service hears later.
    if (outcome === 'paid' || outcome === 'late') answer({ status: true })
    else answer({ status: false }, { code: outcome === 'cancelled' ? -2 : -1 })
  },
})
