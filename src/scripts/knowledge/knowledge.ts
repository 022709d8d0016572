import type { Id } from '@/packages/mappable'
import { route } from '@/packages/route-func'
import { performAction, type ThingAction } from '@/scripts/request/performAction'
import { drugClient } from '@/services/api/drugClient'
import type { Answer } from '@/services/envelope'
import { kindOf } from '@/services/models/disease/knowledge'

/** Opens a disease, symptom or drug, by the service's name for its kind or by ours. What is none opens nothing. */
export function openKnowledge(type: string, id: Id): void {
  const kind = kindOf(type)
  if (kind === 'drug') route('/drug_detail', { id })
  else if (kind) route('/disease_detail', { id, type: kind })
}

type Params = Record<string, unknown>

interface Mark {
  flag: 'isSub' | 'isPraise' | 'isStore'
  requests: ThingAction<Params>['requests']
  toasts: readonly [string, string]
}

/** The service wants a name with each mark that is set but, when one is taken back, only with a follow. */
const unnamed =
  (request: (thing: Params) => Answer) =>
  ({ name: _name, ...thing }: Params) =>
    request(thing)

/** What a user does to a disease, symptom or drug. */
const marks = {
  follow: {
    flag: 'isSub',
    requests: [drugClient.attentionCommonCategoryInfo, drugClient.cancelAttentionCommonCategoryInfo],
    toasts: ['关注成功', '取关成功'],
  },
  praise: {
    flag: 'isPraise',
    requests: [drugClient.praiseCategoryInfo, unnamed(drugClient.cancelPraiseCategoryInfo)],
    toasts: ['点赞成功', '取消点赞'],
  },
  collect: {
    flag: 'isStore',
    requests: [drugClient.storeCategoryInfo, unnamed(drugClient.cancelStoreCategoryInfo)],
    toasts: ['收藏成功', '取消收藏'],
  },
} satisfies Record<string, Mark>
export type MarkName = keyof typeof marks

type Marked = { id: Id; type: string; title: string } & { [flag in Mark['flag']]?: boolean }

interface MarkOptions {
  /** Shows the new state, and tells who else must know. */
  apply: (change: { [flag in Mark['flag']]?: boolean }) => void
  /** What the toasts end with. */
  sign?: string
}

/** Follows, praises or collects a disease, symptom or drug, or takes that back. */
export function markKnowledge(
  name: MarkName,
  { id, type, title, ...flags }: Marked,
  { apply, sign = '' }: MarkOptions,
): void {
  const { flag, requests, toasts }: Mark = marks[name]
  performAction({
    undo: Boolean(flags[flag]),
    requests,
    params: { source_type: kindOf(type), source_id: id, name: title },
    apply: (now) => apply({ [flag]: now === 1 }),
    toasts: [toasts[0] + sign, toasts[1] + sign],
  })
}
