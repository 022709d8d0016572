import type { ImageRecord } from '@/services/envelope'

/** A picked picture or video, and what the upload has made of it. */
export interface ResourceData {
  /** The file can be used. */
  status: boolean
  type: 'image' | 'video'
  /** First the picked file, then its smaller copy. */
  filePath: string
  size?: number
  time?: number | string
  sign?: string
  /** Seconds. */
  duration?: number
  /** An image at the service: its addresses, and the name that forms send. */
  url?: ImageRecord
  fileName?: string
  /** A video in the object storage; forms send its key. */
  bucket?: string
  objectKey?: string
  playUrl?: string
  coverUrl?: string
}
