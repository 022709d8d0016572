import { UserStatus } from '@/globalData/UserStatus'
import { shell } from '@/packages/shell'
import { ajPushService } from './ajPush'

/** Without the permission, push stays off for this run. */
export async function startPush() {
  if (!(await ajPushService.requestPermision())) return
  const service = new ajPushService()
  service.initJPush()
  service.setAjPushEventListener()
  shell.addEventListener('appintent', (event) => service.onAppIntent(event as object | undefined))
  shell.addEventListener('resume', () => service.onAppResume())

  UserStatus.watch(() => {
    if (UserStatus.val('info')) service.bindPushAlias()
    else service.unbindPushAlias()
  })
  // The user may have become known while the permission was asked for.
  service.bindPushAlias()
}
