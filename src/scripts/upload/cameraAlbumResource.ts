import { shell } from '@/packages/shell'
import { albumBrowser, type AlbumParams, type AlbumResult } from '@/model/tool/albumBrowser'
import type { ResourceData } from '@/model/tool/resourceData'
import { shootCamera, type CameraParams } from '@/model/tool/shootCamera'
import { permission } from '@/scripts/tool/permission'

const refuse = (type: 'gettype' | 'permission', describe: string) =>
  Promise.reject({ status: false, type, describe })

export const cameraAlbumResource = {
  /**
   * Has the user take a picture or video, or choose some, after asking for all that this needs. Rejects with the
   * reason when it may not be done, and with nothing when the album was left. `onChosen` hears of a choice from
   * the album while its files are still being made ready.
   */
  async getResource(
    gettype?: string,
    params?: AlbumParams | CameraParams,
    openType?: string,
    onChosen?: (count: number) => void,
  ): Promise<AlbumResult | ResourceData | undefined> {
    if (!gettype) return refuse('gettype', '缺少获取资源方式_"camera/album"')
    const storage = shell.device.systemType === 'ios' ? '' : '存储'
    const needed = {
      camera: '相机',
      photos: '相册',
      storage,
      ...(gettype === 'camera' && { microphone: '麦克风' }),
    }
    const { status } = await permission.checkAndGetPermissions(needed)
    if (!status) return refuse('permission', '权限获取失败')
    if (gettype === 'album')
      return albumBrowser.getPhotoVideoResource(params as AlbumParams, openType, onChosen)
    if (gettype === 'camera') return shootCamera.getCameraData(params as CameraParams)
    return refuse('gettype', '不支持的获取方式')
  },
}
