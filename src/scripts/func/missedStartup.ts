import { StartupInfo } from '@/globalData/StartupInfo'
import { publicClient } from '@/services/api/publicClient'

/** For what needs the start-up information: asks for it again if it did not come at the start of the app. */
export function askForMissedStartup(): void {
  if (!StartupInfo.val('data')) publicClient.getStartupInfo().catch(() => undefined)
}
