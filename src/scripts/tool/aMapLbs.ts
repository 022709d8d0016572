import { callModule } from '@/model/tool/callModule'
import { permission } from './permission'

interface Address {
  province?: string
  city?: string
  district?: string
  adcode?: number | string
}

export const aMapLbs = {
  /** Where the phone is, with the official codes of the area. Nothing when the user does not want to tell. */
  async getCurrentCityAddress() {
    const { status } = await permission.checkAndGetPermissions({ location: '定位' })
    if (!status) return undefined
    await callModule('aMapLBS', 'configManager')
    const answer = await callModule<{ status?: boolean; address: Address }>('aMapLBS', 'singleAddress')
    const code = String(answer.address.adcode)
    const codes = {
      provinceDistrictsCode: `${code.slice(0, 2)}0000`,
      cityDistrictsCode: `${code.slice(0, 4)}00`,
      areaDistrictsCode: code,
    }
    return { ...answer, address: { ...answer.address, ...codes } }
  },
}
