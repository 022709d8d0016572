import { MessageInfo, type UnreadMessages } from '@/globalData/MessageInfo'
import { StartupInfo, type StartupData } from '@/globalData/StartupInfo'
import type { Id } from '@/packages/mappable'
import { get, postForm, upload, type Endpoint } from '@/services/endpoints'
import type { ImageRecord, ListData } from '@/services/envelope'
import { askNewest } from '@/services/newestAnswer'
import { unreadMessages } from '@/services/models/common/unreadMessages'

/** Where a large file goes in the object storage, and the address that it has there. */
export interface UploadParam {
  cloud_param: { bucket: string; object: string; domain: string }
}

/** Hands the answer's data to a shared record, so that every page learns of it. `ask` is told of each request. */
const kept =
  <Data>(read: Endpoint<never, Data>, keep: (data: Data | null) => void, ask = () => () => true) =>
  async () => {
    const counts = ask()
    const answer = await read()
    if (Number(answer?.code) === 200 && counts()) keep(answer?.data ?? null)
    return answer
  }

export const publicClient = {
  getStartupInfo: kept(get<never, StartupData>('app/start-up'), (data) => StartupInfo.val('data', data)),
  getUnreadMessageData: kept(
    get<never, UnreadMessages>('auth/user/message/unread'),
    (data) => MessageInfo.val('data', data && unreadMessages.map(data)),
    () => askNewest('unread'),
  ),
  uploadImage: upload<'file', { url: ImageRecord; file: string }>('upload/image'),
  getCustomFiledList: get<'type', ListData<{ id: Id; name: string }>>('custom-field'),
  getUploadSaveInfo: get<'business_type', UploadParam>('upload/param'),
  statisticsBuriedPoint: get<'action_type' | 'action_context_source_type' | 'action_context_source_id'>(
    'log',
  ),
  recordResourceFootprint: postForm<'type' | 'course_section_id' | 'progress'>(
    'auth/user/course/study-record',
  ),
}
