import { UserToken } from '@/globalData/UserToken'
import { defineRecord } from '@/packages/global-data'

/**
 * `asked` counts the requests for shared records since the app was started. `user` and `unread` hold the number
 * of the request that each record was written from.
 */
const AnswerTurns = defineRecord<{ asked: number; user: number; unread: number }>('AnswerTurns', {
  asked: 0,
  user: 0,
  unread: 0,
})

/**
 * Several pages ask the service for what a shared record holds, and answers may overtake each other. Call this
 * when asking: the function that it returns tells whether the answer may be written. It may not if that of a
 * later request is there already, or if the login has changed.
 */
export function askNewest(record: 'user' | 'unread'): () => boolean {
  const token = UserToken.val('token')
  const turn = AnswerTurns.val('asked') + 1
  AnswerTurns.val('asked', turn)
  return () => {
    if (UserToken.val('token') !== token || turn < AnswerTurns.val(record)) return false
    AnswerTurns.val(record, turn)
    return true
  }
}
