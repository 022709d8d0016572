import type { UploadParam } from '@/services/api/publicClient'
import { shell } from '@/packages/shell'
import { callModule } from './callModule'
import type { ResourceData } from './resourceData'

interface StoredFile {
  bucket: string
  path: string
  objectKey: string
}

/** Behind the address of a stored video, this gives the picture at its tenth second. */
const still = '?x-oss-process=video/snapshot,t_10000,m_fast'

export const aliCloudOss = {
  uploadFile: ({ bucket, path, objectKey }: StoredFile) =>
    callModule(
      shell.nativeModule('OSSUploader')?.upload,
      { bucket, name: objectKey.replace(/^\//, ''), path },
      ({ success }) => success === true,
    ),

  /** Stores a picked file, and tells where it can be seen. */
  async uploadViewFile(
    { filePath, type }: ResourceData,
    { bucket, object, domain }: UploadParam['cloud_param'],
  ) {
    await aliCloudOss.uploadFile({ bucket, path: filePath, objectKey: object })
    const stored = { bucket, objectKey: object }
    const address = domain + object
    return type === 'video'
      ? { ...stored, playUrl: address, coverUrl: address + still }
      : { ...stored, showUrl: address }
  },
}
