/** Asks the object storage for the picture that a stored video shows at 10 seconds. */
export const getOssVideoFirstFramePicture = (videoUrl: string | null | undefined) =>
  videoUrl ? `${videoUrl}?x-oss-process=video/snapshot,t_10000,m_fast` : ''
