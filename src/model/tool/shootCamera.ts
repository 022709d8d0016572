import { shell, type CameraRequest } from '@/packages/shell'
import { callModule } from './callModule'
import type { ResourceData } from './resourceData'

/** What the camera may take. */
export type CameraParams = Partial<Pick<CameraRequest, 'isOpenCapture' | 'isOpenRecord'>>

const camera = {
  minDuration: 1,
  maxDuration: 15,
  isBackCamera: true,
  isOpenCapture: true,
  isOpenRecord: true,
}

export const shootCamera = {
  /** One photo or video, or nothing when the user leaves the camera. On some phones this never settles then. */
  async getCameraData(params: CameraParams = {}): Promise<ResourceData | undefined> {
    const record = shell.nativeModule('weChatCamera')?.record
    const answer = await callModule(record, { ...camera, ...params }).catch(() => undefined)
    const { evenType, capturePath, data } = answer ?? {}
    if (capturePath && (evenType === 'capture' || data)) {
      return { status: true, type: 'image', filePath: capturePath }
    }
    return data && { ...data, status: true, type: 'video', filePath: data.videoPath }
  },
}
