import { callModule } from './callModule'
import type { ResourceData } from './resourceData'

/** What the camera may take. */
export interface CameraParams {
  isOpenCapture?: boolean
  isOpenRecord?: boolean
}

interface CameraAnswer {
  evenType?: string
  capturePath?: string
  data?: { videoPath: string }
}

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
    const answer = await callModule<CameraAnswer>('weChatCamera', 'record', { ...camera, ...params }).catch(
      () => undefined,
    )
    const { evenType, capturePath, data } = answer ?? {}
    if (capturePath && (evenType === 'capture' || data)) {
      return { status: true, type: 'image', filePath: capturePath }
    }
    return data && { ...data, status: true, type: 'video', filePath: data.videoPath }
  },
}
