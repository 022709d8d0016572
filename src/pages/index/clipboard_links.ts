import { ConsentAgreementStatus } from '@/globalData/ConsentAgreementStatus'
import { UserToken } from '@/globalData/UserToken'
import { callModule } from '@/model/tool/callModule'
import { Routes } from '@/packages/routes'
import { appScheme } from '@/packages/routes/url'
import { shell } from '@/packages/shell'

const routeDelay = 1000

/** A link that came while nobody was logged in. */
let sharePathFromWX = ''
/** False from an app intent until a link is opened: the resume that comes with the intent must not read once more. */
let canRoute = true

async function getClipBoardInfo() {
  if (ConsentAgreementStatus.val('consentType') !== 'agree') return
  const clipboard = shell.nativeModule('clipBoard')
  if (!clipboard) return
  const { value } = await callModule(clipboard.get, undefined)
  if (!value?.includes(appScheme)) return
  clipboard.set({ value: '' })
  if (!UserToken.val('token')) {
    sharePathFromWX = value
    return
  }
  setTimeout(() => {
    canRoute = true
    Routes.route(value)
  }, routeDelay)
}

/** Opens links that other apps left in the clipboard. */
export function followClipboard() {
  shell.addEventListener('appintent', () => {
    canRoute = false
    void getClipBoardInfo()
  })
  shell.addEventListener('resume', () => {
    if (canRoute) void getClipBoardInfo()
  })
}

/** Opens the link that waited for a login. */
export function routePendingLink() {
  setTimeout(() => {
    const link = sharePathFromWX
    sharePathFromWX = ''
    if (link) Routes.route(link)
  }, routeDelay)
}
