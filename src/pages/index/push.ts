import { UserStatus } from '@/globalData/UserStatus'
import { shell, type PhoneEvents } from '@/packages/shell'
import { ajPushService } from './ajPush'

let begin: (service: ajPushService) => void
/** Push begins once the user allows it. Without the permission it stays off for this run. */
const begun = new Promise<ajPushService>((resolve) => (begin = resolve))

/** Listens from the start of the app, which a notification may have opened: what it says waits until push begins. */
export function followNotifications() {
  shell.addEventListener('noticeclicked', (event) =>
    begun.then((service) => service.onNoticeClicked(event as PhoneEvents['noticeclicked'])),
  )
  shell.addEventListener('appintent', (event) =>
    begun.then((service) => service.onAppIntent(event as PhoneEvents['appintent'])),
  )
}

export async function startPush() {
  if (!(await ajPushService.requestPermision())) return
  const service = new ajPushService()
  service.initJPush()
  begin(service)
  shell.addEventListener('resume', () => service.onAppResume())

  const bindDueAlias = () =>
    UserStatus.val('info')?.pushid ? service.bindPushAlias() : service.unbindPushAlias()
  UserStatus.watch(bindDueAlias)
  // After a logout without a connection, messages for the former user would still come here: tell the service
  // again.
  shell.addEventListener('online', bindDueAlias)
  bindDueAlias()
}
