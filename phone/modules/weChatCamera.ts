import { openCamera } from '../camera_view'
import { files } from '../files'
import type { ModuleTools, PhoneModule } from './module'

const seconds = (value: unknown, other: number) => (typeof value === 'number' ? value : other)

export const weChatCamera = (tools: ModuleTools): PhoneModule => ({
  record: ({ minDuration, maxDuration, isOpenCapture, isOpenRecord }, answer) => {
    const request = {
      photos: isOpenCapture !== false,
      clips: isOpenRecord !== false,
      shortest: seconds(minDuration, 1),
      longest: seconds(maxDuration, 15),
    }
    openCamera(tools, request, async (shot) => {
      // As on some real phones, the page hears nothing when the user leaves the camera.
      if (!shot) return
      const { kind, content, duration } = shot
      if (kind === 'image') answer({ evenType: 'capture', capturePath: await files.keep(content, 'jpg') })
      else answer({ evenType: 'record', data: { videoPath: await files.keep(content, 'mp4'), duration } })
    })
  },
})
