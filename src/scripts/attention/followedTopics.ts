import type { Id } from '@/packages/mappable'
import { asUser } from '@/scripts/account/login'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { confirmAction } from '@/scripts/popup/openers'
import { erase } from '@/scripts/request/call'
import { attentionClient } from '@/services/api/attentionClient'
import { myClient } from '@/services/api/myClient'
import { AttentionDetailList } from '@/services/models/attention/AttentionDetailModel'
import { attentionList } from '@/services/models/attention/AttentionModel'
import { chooseFields } from './chooseFields'

/** What the signed-in user follows: single topics, and whole fields with all the topics in them. */
export function followedTopics() {
  const topics = loadedRecord({
    request: () => attentionClient.getAttentionList(),
    mapper: attentionList,
    ofLists: true,
  })
  const fields = loadedRecord({
    request: () => myClient.getMyAttentionDetailList(),
    mapper: AttentionDetailList,
    ofLists: true,
  })

  async function unfollow(id: Id) {
    if (!(await erase(() => myClient.deleteAttentionTopic({ id })))) return
    fields.patch(({ list }) => ({ list: list.filter((field) => field.id !== id) }))
  }

  return {
    topics,
    fields,
    /** The first of the two that has not been loaded, if any. */
    get missing() {
      return [topics, fields].find(({ value }) => !value)
    },
    refresh: () => Promise.all([topics.refresh(), fields.refresh()]),
    /** Lets the user choose more fields. */
    add: () => asUser(() => chooseFields((ids) => ids.length > 0 && fields.refresh())),
    /** Asks before the user leaves a field. */
    remove: (id: Id) => asUser(() => confirmAction('确定取消关注该话题吗?', () => unfollow(id))),
  }
}
