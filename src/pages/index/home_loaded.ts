import { StartupInfo } from '@/globalData/StartupInfo'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { shell } from '@/packages/shell'
import { startBuriedPoint, startBuriedPointWithToday } from '@/scripts/func/buriedPoint'
import { APP_KEYS } from '@/services/config'
import { checkLoginStatus } from './login_state'
import { startPush } from './push'

let started = false

/** The home frame calls this once it stands: what can wait until then starts here. */
export function defineHomeLoaded() {
  DefineRemoteFunction('homeLoaded', (reply) => {
    // Another home frame may open later in the run.
    if (started) return reply.success()
    started = true
    void startPush()
    void import('@/scripts/func/audioPlay')
    shell.removeLaunchView({ duration: 500 })
    checkLoginStatus()
    // If the app was started without a connection, it loads all this as soon as there is one.
    shell.addEventListener('online', () => {
      if (!StartupInfo.val('data')) checkLoginStatus()
    })
    shell.nativeModule('meiQia')?.initMeiQia({ appkey: APP_KEYS.customerService })
    reply.success()
    startBuriedPoint()
    startBuriedPointWithToday()
  })
}
