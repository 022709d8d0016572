import '@/router'
import { ConsentAgreementStatus } from '@/globalData/ConsentAgreementStatus'
import { openForAnswer } from '@/packages/remote-callback'
import { shell } from '@/packages/shell'
import { isOpenWindow } from '@/scripts/window/ownWindow'
import { followClipboard } from './clipboard_links'
import { followConnection } from './connection'
import { defineHomeLoaded } from './home_loaded'
import { followLogin } from './login_state'
import { defineLoginFunctions } from './login_functions'
import { followNotifications } from './push'

const hasAgreed = () => ConsentAgreementStatus.val('consentType') === 'agree'

function openHomeWin() {
  // A quick second tap on "同意" comes here again.
  if (isOpenWindow('main')) return
  shell.openWindow({
    name: 'main',
    url: 'widget://pages/main.html',
    animation: { type: 'none' },
    slidBackEnabled: false,
  })
}

function askForConsent() {
  openForAnswer('/start_consent_agreement', {}, (answer?: { chooseType?: 'agree' | 'disagree' }) => {
    ConsentAgreementStatus.val('consentType', answer?.chooseType ?? '')
    if (hasAgreed()) openHomeWin()
    else shell.closeApp({ silent: true })
  })
  setTimeout(() => shell.removeLaunchView({ duration: 500 }), 500)
}

const openFirstWindow = () => (hasAgreed() ? openHomeWin() : askForConsent())
openFirstWindow()
// The back key closes even a first window that is still loading. Only this blank page would be left: open it
// again.
shell.addEventListener('viewappear', () => {
  if (shell.windows().length === 1) openFirstWindow()
})
shell.setStatusBar({ style: 'dark', color: 'rgba(0, 0, 0, 0)' })

defineHomeLoaded()
defineLoginFunctions()
followLogin()
followClipboard()
followConnection()
followNotifications()
