/*
 * Turns a picked picture or video into an uploaded one: uploadFile checks the file, the entry for
 * its kind compresses it, asks the service through ask and returns the new fields, which are laid
 * over the original. Failures take two ways: a refusal by the service comes back as undefined or
 * "ended", while an error thrown on the way is logged and told in a toast.
 */
import { aliCloudOss } from '@/model/tool/aliCloudOss'
import { imageCompression } from '@/model/tool/imageCompression'
import type { ResourceData } from '@/model/tool/resourceData'
import { videoCompression } from '@/model/tool/videoCompression'
import { attempt } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { publicClient } from '@/services/api/publicClient'
import type { Answer } from '@/services/envelope'

type Kind = ResourceData['type']

const failures = { image: '图片上传失败，请稍后重试', video: '视频上传失败，请稍后重试' }

/** Nothing when the service refused and the user has been told, "ended" when it no longer takes the login. */
type Uploaded<File> = Promise<File | 'ended' | undefined>

/**
 * A success without data becomes an empty object, so callers can tell it from a refusal and throw
 * for the missing fields.
 */
async function ask<Data extends object>(request: Answer<Data>): Uploaded<Partial<Data>> {
  const ending = await attempt(request, { opensLogin: true })
  if (ending.state === 'done') return ending.result.data ?? {}
  return ending.needsLogin ? 'ended' : undefined
}

const uploads: Record<Kind, (file: ResourceData) => Uploaded<Partial<ResourceData>>> = {
  async image({ filePath }) {
    const copy = await imageCompression.autoScaleCompress(filePath)
    const answer = await ask(publicClient.uploadImage({ file: copy }))
    if (!answer || answer === 'ended') return answer
    const { url, file } = answer
    if (!url || !file) throw new Error('The service has not kept the picture.')
    return { filePath: copy, url, fileName: file }
  },

  async video(file) {
    const filePath = await videoCompression.compress(file.filePath)
    const answer = await ask(publicClient.getUploadSaveInfo({ business_type: 'dynamic_video' }))
    if (!answer || answer === 'ended') return answer
    const target = answer.cloud_param
    if (!target) throw new Error('The service has no place for the video.')
    // The compressed path replaces the picked one here, so the smaller file is handed over for
    // upload.
    return { filePath, ...(await aliCloudOss.uploadViewFile({ ...file, filePath }, target)) }
  },
}

/** Makes a picked file smaller and uploads it. Nothing after a failure, which the user has then been told. */
export async function uploadFile(file: ResourceData, kind: Kind): Uploaded<ResourceData> {
  try {
    if (!file.status || !file.filePath || file.type !== kind) throw new Error('The picked file is no good.')
    const uploaded = await uploads[kind](file)
    // Both undefined and "ended" pass through as they are, so that a caller with several files can
    // tell an ended login from one failed file.
    return uploaded && uploaded !== 'ended' ? { ...file, ...uploaded } : uploaded
  } catch (error) {
    console.warn('upload failed', error)
    messagePop.toast(failures[kind])
    return undefined
  }
}
