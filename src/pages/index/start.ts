import '@/router'
import { ConsentAgreementStatus } from '@/globalData/ConsentAgreementStatus'
import { openForAnswer } from '@/packages/remote-callback'
import { shell } from '@/packages/shell'
import { followClipboard } from './clipboard_links'
import { followConnection } from './connection'
import { defineHomeLoaded } from './home_loaded'
import { followLogin } from './login_state'
import { defineLoginFunctions } from './login_functions'

function openHomeWin() {
  followClipboard()
  shell.openWindow({
    name: 'main',
    url: 'widget://pages/main.html',
    animation: { type: 'none' },
    slidBackEnabled: false,
  })
}

function askForConsent() {
  openForAnswer('/start_consent_agreement', {}, (answer?: { chooseType?: 'agree' | 'disagree' }) => {
    const choice = answer?.chooseType ?? ''
    ConsentAgreementStatus.val('consentType', choice)
    if (choice === 'agree') openHomeWin()
    else shell.closeApp({ silent: true })
  })
  setTimeout(() => shell.removeLaunchView({ duration: 500 }), 500)
}

if (ConsentAgreementStatus.val('consentType') === 'agree') openHomeWin()
else askForConsent()
shell.setStatusBar({ style: 'dark', color: 'rgba(0, 0, 0, 0)' })

defineHomeLoaded()
defineLoginFunctions()
followLogin()
followConnection()
