import { callModule } from '@/model/tool/callModule'
import { shell } from '@/packages/shell'
import { permission } from './permission'

export const aMapLbs = {
  /** Where the phone is, with the official codes of the area. Nothing when the user does not want to tell. */
  async getCurrentCityAddress() {
    // Pages look for the place unasked: once the system asks no more, a request would throw users into its settings.
    if (shell.permission('location')?.never) return undefined
    const { status } = await permission.checkAndGetPermissions({ location: '定位' })
    if (!status) return undefined
    const places = shell.nativeModule('aMapLBS')
    await callModule(places?.configManager, undefined)
    const answer = await callModule(places?.singleAddress, undefined)
    const code = String(answer.address.adcode)
    const codes = {
      provinceDistrictsCode: `${code.slice(0, 2)}0000`,
      cityDistrictsCode: `${code.slice(0, 4)}00`,
      areaDistrictsCode: code,
    }
    return { ...answer, address: { ...answer.address, ...codes } }
  },
}
