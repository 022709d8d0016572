import { drugClient } from '@/services/api/drugClient'
import { lacksData, type Answer, type Envelope, type ListData } from '@/services/envelope'
import { myClient } from '@/services/api/myClient'

export const pageSize = 5

/**
 * All collections, page by page. Two services keep them: each is asked for the same page, and the one that has run
 * out adds nothing. If one of them fails, so does the whole page: its rows would otherwise be skipped. Several pages
 * are asked for at once, but each by itself, or their rows would change places.
 */
export async function getAllCollected(params: Record<string, unknown>): Answer {
  const asked: Answer[] = []
  for (let rows = 0; rows < Number(params.limit); rows += pageSize) {
    const one = { ...params, limit: pageSize, page: Number(params.page) + rows / pageSize }
    asked.push(myClient.getMyCollectList(one), drugClient.getCollectDiseaseList(one))
  }
  const answers = await Promise.all(asked)
  const isMissing = (answer?: Envelope) => !answer || lacksData(answer)
  if (answers.some(isMissing)) return answers.find(isMissing)
  const parts = answers.map((answer) => (answer?.data ?? {}) as ListData)
  const [general = 0, knowledge = 0] = parts.map(({ total }) => Number(total) || 0)
  return { data: { list: parts.flatMap(({ list }) => list ?? []), total: general + knowledge } }
}
