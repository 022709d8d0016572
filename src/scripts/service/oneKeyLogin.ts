import { shell } from '@/packages/shell'
import { promisifyApi } from '@/packages/utils'

/** The colours and the logo of the carrier's own screen, which shows the phone's number. */
const theme = {
  background: '#FFFFFF',
  logo: { path: 'widget://assets/common/logo_fillet.png' },
  phone: { phoneColor: '#333333', sloganColor: '#999999' },
  login: { bgColor: '#9AD64C', textColor: '#FFFFFF' },
  other: { textColor: '#666666', borderColor: '#9AD64C' },
  privacy: { textColor: '#999999', linkColor: '#9ad64c' },
}

export interface OneKeyError {
  code?: number
  type?: string
  msg?: string
}

/** Login with the number that the carrier knows, on the carrier's own screen. */
export const oneKeyLogin = {
  async isAvailable(): Promise<boolean> {
    const check = shell.nativeModule('ShanYan')?.checkEnvAvailable
    if (!check) return false
    const answer = await promisifyApi<{ success?: boolean }>(check)().catch(() => undefined)
    return answer?.success === true
  },

  /** The carrier's token, for the service to exchange. Rejects with a `OneKeyError` when the user gives none. */
  async getToken(look: Partial<typeof theme> = {}): Promise<string> {
    const ask = shell.nativeModule('ShanYan')?.getLoginToken
    if (!ask) throw {} satisfies OneKeyError
    return (await promisifyApi<{ token: string }>(ask)({ ...theme, ...look })).token
  },
}
