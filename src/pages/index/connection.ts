import { NetworkStatusModel } from '@/globalData/networkStatus'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { shell } from '@/packages/shell'

function setNetworkStatus() {
  const type = shell.device.connectionType
  NetworkStatusModel.val('isOnline', type !== 'unknown' && type !== 'none')
  NetworkStatusModel.val('networkType', type)
}

/** Keeps the shared record of the connection. */
export function followConnection() {
  shell.addEventListener('offline', setNetworkStatus)
  shell.addEventListener('online', setNetworkStatus)
  setNetworkStatus()
  DefineRemoteFunction('networkOnlineToContinue', (reply) => {
    if (NetworkStatusModel.val('isOnline')) reply.success()
    else reply.failure()
  })
}
