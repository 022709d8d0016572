import { aliCloudOss } from '@/model/tool/aliCloudOss'
import { imageCompression } from '@/model/tool/imageCompression'
import type { ResourceData } from '@/model/tool/resourceData'
import { videoCompression } from '@/model/tool/videoCompression'
import { submit } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { publicClient } from '@/services/api/publicClient'

type Kind = ResourceData['type']

const failures = { image: '图片上传失败，请稍后重试', video: '视频上传失败，请稍后重试' }

/** Nothing when the service refused and the user has been told. */
type Upload = (file: ResourceData) => Promise<Partial<ResourceData> | undefined>

const uploads: Record<Kind, Upload> = {
  async image({ filePath }) {
    const copy = await imageCompression.autoScaleCompress(filePath)
    const answer = await submit(publicClient.uploadImage({ file: copy }), { opensLogin: true })
    if (!answer) return undefined
    const { url, file } = answer.data ?? {}
    if (!url || !file) throw new Error('The service has not kept the picture.')
    return { filePath: copy, url, fileName: file }
  },

  async video(file) {
    const filePath = await videoCompression.compress(file.filePath)
    const answer = await submit(publicClient.getUploadSaveInfo({ business_type: 'dynamic_video' }), {
      opensLogin: true,
    })
    if (!answer) return undefined
    const target = answer.data?.cloud_param
    if (!target) throw new Error('The service has no place for the video.')
    return { filePath, ...(await aliCloudOss.uploadViewFile({ ...file, filePath }, target)) }
  },
}

/** Makes a picked file smaller and uploads it. Nothing after a failure, which the user has then been told. */
export async function uploadFile(file: ResourceData, kind: Kind): Promise<ResourceData | undefined> {
  try {
    if (!file.status || !file.filePath || file.type !== kind) throw new Error('The picked file is no good.')
    const uploaded = await uploads[kind](file)
    return uploaded && { ...file, ...uploaded }
  } catch (error) {
    console.warn('upload failed', error)
    messagePop.toast(failures[kind])
    return undefined
  }
}
