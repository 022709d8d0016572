import { ReadMessageInfo } from '@/globalData/ReadMessageInfo'
import { signal } from '@/packages/global-data'
import { submit } from '@/scripts/request/call'
import { myClient } from '@/services/api/myClient'

/** Marks all messages or notices of one kind as read, or without a kind all there are; the counts then load anew. */
export async function markRead(type?: string): Promise<boolean> {
  const isDone = Boolean(await submit(myClient.readMessageList(type ? { type } : {})))
  if (isDone) signal(ReadMessageInfo)
  return isDone
}
