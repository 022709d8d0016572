import type { Id } from '@/packages/mappable'
import { openForAnswer } from '@/packages/remote-callback'
import type { Loose } from '@/packages/utils/readsAs'
import { submit } from '@/scripts/request/call'
import { mayKeepPictures } from './mayKeepPictures'
import { shareImage, shareNews, type ShareChannel } from './shareService'
import { messagePop } from '@/scripts/tool/messagePop'
import { homeClient } from '@/services/api/homeClient'
import type { ImageRecord } from '@/services/envelope'

/** What the service can make a page for. */
export type SharedKind =
  | 'activity'
  | 'cms'
  | 'content'
  | 'course'
  | 'course_package'
  | 'dynamic'
  | 'live'
  | 'live_package'
  | 'present_order'
  | 'tcm_diagnosis'
  | 'test_activity_user_record'
  | 'video'

/** The user's choice in the share sheet: a channel, and the poster that was made for it. */
export interface ShareParams {
  shareType: ShareChannel
  posterUrl?: string
}

/** What a poster shows: the records of courses, lives and packages have it. */
export interface PosterData {
  title?: string
  mainLogoUrl?: string | null
  lecturer?: { id: Id; avatarUrl: string; name: string; field?: string } | null
  price?: Loose
  /** "course" or "living"; of a package neither. */
  courseType?: string
  startTime?: string
  courseSectionNum?: number | string
  /** The page that the poster's QR code leads to. */
  shareUrl?: string
}

interface ShareOptions {
  /** The size of the picture that goes along; the small one unless told. */
  picture?: keyof ImageRecord
  /** The service has prepared the share, and counts it. */
  onData?: () => void
  /** The share went out. */
  onShared?: () => void
}

/** Shares one thing on the chosen channel, and tells the user how it went. */
export async function shareTo(
  { shareType, posterUrl }: ShareParams,
  kind: SharedKind,
  id: number | string,
  { picture = 's', onData, onShared }: ShareOptions = {},
): Promise<void> {
  const request = homeClient.getShareData({ data_type: kind, data_id: id })
  const data = (await submit(request, { needs: ({ url }) => url, opensLogin: true }))?.data
  if (!data) return
  onData?.()

  const done = (ok: boolean) => {
    messagePop.toast(ok ? '分享成功' : '分享失败')
    if (ok) onShared?.()
  }
  const { url = '', image, title = '', summary = '' } = data
  if (posterUrl) shareImage.share(shareType, posterUrl, done)
  else shareNews.share(shareType, url, image?.[picture] ?? '', title, summary, done)
}

/**
 * Lets the user choose a channel and shares one thing there. With the record for a `poster`, the sheet offers
 * one too, which needs the phone's album. Tells whether the sheet opens.
 */
export async function shareItem(
  kind: SharedKind,
  id: number | string,
  { poster, ...options }: ShareOptions & { poster?: PosterData } = {},
): Promise<boolean> {
  if (poster && !(await mayKeepPictures())) return false
  const params = poster ? { sourceData: poster } : {}
  openForAnswer('/share_pop', params, (answer: ShareParams) => shareTo(answer, kind, id, options))
  return true
}
