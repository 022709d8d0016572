import { shell } from '@/packages/shell'
import { permission } from '@/scripts/tool/permission'

/** Asks for the permissions to keep a poster on the phone, and tells whether they are given. */
export async function mayKeepPictures(): Promise<boolean> {
  const storage = shell.device.systemType === 'ios' ? '' : '存储'
  return (await permission.checkAndGetPermissions({ photos: '相册', storage })).status
}
