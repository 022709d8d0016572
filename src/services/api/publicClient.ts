import { MessageInfo, type UnreadMessages } from '@/globalData/MessageInfo'
import { StartupInfo, type StartupData } from '@/globalData/StartupInfo'
import type { Id } from '@/packages/mappable'
import { get, postForm, upload } from '@/services/endpoints'
import type { ImageRecord, ListData } from '@/services/envelope'
import { askNewest } from '@/services/newestAnswer'
import { unreadMessages } from '@/services/models/common/unreadMessages'

/** Where a large file goes in the object storage, and the address that it has there. */
export interface UploadParam {
  cloud_param: { bucket: string; object: string; domain: string }
}

const readStartup = get<never, StartupData>('app/start-up')
const readUnread = get<never, UnreadMessages>('auth/user/message/unread')

export const publicClient = {
  /** Keeps the answer in `StartupInfo`, so that every page learns of it. */
  async getStartupInfo() {
    const answer = await readStartup()
    if (Number(answer?.code) === 200) StartupInfo.val('data', answer?.data ?? null)
  },
  /** Keeps the answer in `MessageInfo`, if it is the newest. */
  async getUnreadMessageData() {
    const isNewest = askNewest('unread')
    const answer = await readUnread()
    if (Number(answer?.code) === 200 && isNewest())
      MessageInfo.val('data', answer?.data ? unreadMessages.map(answer.data) : null)
    return answer
  },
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
