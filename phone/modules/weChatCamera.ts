import { openCamera } from '../camera_view'
import { files } from '../files'
import type { ModuleTools, PhoneModule } from './module'

export const weChatCamera = (tools: ModuleTools): PhoneModule<'weChatCamera'> => ({
  record: (request, answer) => {
    openCamera(tools, request, async (shot) => {
      // As on some real phones, the page hears nothing when the user leaves the camera.
      if (!shot) return
      const { kind, content, duration } = shot
      if (kind === 'image') answer({ evenType: 'capture', capturePath: await files.keep(content, 'jpg') })
      else answer({ evenType: 'record', data: { videoPath: await files.keep(content, 'mp4'), duration } })
    })
  },
})
