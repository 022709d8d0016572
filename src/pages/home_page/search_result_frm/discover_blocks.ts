import { postBlock, type ContentBlock } from '@/components/content/content_blocks'
import { contentKind, type ContentType } from '@/components/content/content_kinds'
import { homeClient } from '@/services/api/homeClient'
import { lacksData, type Answer } from '@/services/envelope'

interface Head {
  type: string
  title?: string
  strip?: boolean
}

/** The blocks from top to bottom, by the names under which the service sends the hits of each kind. */
const heads: [ContentType, Head][] = [
  ['emergency', { type: 'emergencySave', title: '急救' }],
  ['self_rescue', { type: 'selfSave', title: '自救' }],
  ['course', { type: 'healthyCourse', title: '健康课堂' }],
  ['live', { type: 'livingVideo', title: '直播', strip: true }],
  ['dynamic', postBlock],
  ['information', { type: 'news', title: '最新资讯' }],
  ['encyclopedia', { type: 'encyclopediaVideo', title: '疾病百科' }],
  ['test_activity', { type: 'healthyTest', title: '健康测测' }],
  ['sickness', { type: 'sickness', title: '疾病' }],
  ['symptom', { type: 'symptom', title: '症状' }],
  ['drug', { type: 'drug', title: '药品' }],
]

/** What has been found of each kind, without the kinds of which there is nothing. */
export function discoverBlocks(result: Partial<Record<string, unknown>> = {}): ContentBlock[] {
  return heads.flatMap(([name, head]) => {
    const kind = contentKind(name)
    const found = result[name]
    const items = (Array.isArray(found) ? found : []).filter(Boolean).map((hit) => kind.mapper.map(hit))
    return items.length > 0 ? [{ ...head, kind, items }] : []
  })
}

/**
 * The hits of all kinds as a list of blocks, which comes whole. An answer that refuses the search is passed on as
 * it is.
 */
export async function findBlocks({ keywords }: Record<string, unknown>): Answer {
  const answer = await homeClient.getDiscoverSearchList({ keywords })
  if (!answer || lacksData(answer)) return answer
  const { result } = (answer.data ?? {}) as { result?: Record<string, unknown> | null }
  const list = discoverBlocks(result ?? undefined)
  return { ...answer, data: { list, total: list.length } }
}
