/*
 * Answers a request for the current address with one fixed place in Hangzhou.
 */
import { noted, type PhoneModule } from './module'

const address = { province: '浙江省', city: '杭州市', district: '西湖区', adcode: '330106' }

export const aMapLBS = (): PhoneModule<'aMapLBS'> => ({
  configManager: noted,
  singleAddress: (_params, answer) => answer({ status: true, address }),
})
