import { shell } from '@/packages/shell'
import { permission } from '@/scripts/tool/permission'

/** Asks for all that a poster needs to be kept on the phone. Tells whether it may be. */
export async function mayKeepPictures(): Promise<boolean> {
  const storage = shell.device.systemType === 'ios' ? '' : '存储'
  return (await permission.checkAndGetPermissions({ photos: '相册', storage })).status
}
