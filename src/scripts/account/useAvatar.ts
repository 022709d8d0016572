import { ref } from 'vue'
import { openForAnswer } from '@/packages/remote-callback'
import { shell } from '@/packages/shell'
import { promisifyApi } from '@/packages/utils'
import { changeUser } from './changeUser'
import { messagePop } from '@/scripts/tool/messagePop'
import { permission } from '@/scripts/tool/permission'
import type { HeaderContent } from '@/scripts/window/windowParams'
import { myClient } from '@/services/api/myClient'

const headerContent: HeaderContent = { showType: 'image-clip', headerType: 'image-clip', title: '头像裁剪' }

const getPicture = promisifyApi(shell.getPicture, shell, {
  sourceType: 'library',
  destinationType: 'url',
  mediaValue: 'pic',
  quality: 100,
  targetWidth: 800,
  targetHeight: 800,
})

/** Lets the user change the avatar: `avatarPath` is the address of the one uploaded here, empty until then. */
export function useAvatar() {
  const avatarPath = ref('')

  let newest: Promise<unknown> = Promise.resolve()

  async function uploadImage(answer?: { type?: string; destPath?: string }) {
    if (answer?.type !== 'save') return
    messagePop.openLoading('上传中')
    // Who closes the overlay can choose another picture meanwhile. Uploads wait in turn, so the last one stays.
    const send = () => changeUser(myClient.uploadAvatar({ file: answer.destPath, is_save: '1' }))
    const own = newest.then(send)
    newest = own
    const uploaded = await own
    if (own === newest) messagePop.closeLoading()
    if (uploaded) avatarPath.value = uploaded.data?.url?.o ?? ''
  }

  async function changeAvatar() {
    const isIos = shell.device.systemType === 'ios'
    const needed = { camera: '相机', photos: '相册', ...(isIos ? {} : { storage: '存储' }) }
    if (!(await permission.checkAndGetPermissions(needed)).status) return
    const picture = await getPicture().catch(() => undefined)
    if (picture?.data) openForAnswer('/image_clip', { headerContent, imagePath: picture.data }, uploadImage)
  }

  return { avatarPath, changeAvatar }
}
