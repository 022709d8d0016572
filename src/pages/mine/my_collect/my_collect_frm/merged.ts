import { drugClient } from '@/services/api/drugClient'
import { lacksData, type Answer, type ListData } from '@/services/envelope'
import { myClient } from '@/services/api/myClient'

export const pageSize = 5

/**
 * All collections, page by page. Two services keep them: each is asked for the same page, and the one that has run
 * out adds nothing. If one of them fails, so does the whole page: its rows would otherwise be skipped. Several pages
 * at once are asked for one after another, or their rows would change places.
 */
export async function getAllCollected(params: Record<string, unknown>): Answer<ListData> {
  const first = Number(params.page)
  const end = first + Number(params.limit) / pageSize
  const list: unknown[] = []
  let total = 0
  for (let page = first; page < end; page++) {
    total = 0
    for (const request of [myClient.getMyCollectList, drugClient.getCollectDiseaseList]) {
      const answer = await request({ ...params, limit: pageSize, page })
      if (!answer || lacksData(answer)) return answer as Awaited<Answer<ListData>>
      const data: ListData = answer.data ?? {}
      list.push(...(data.list ?? []))
      total += Number(data.total) || 0
    }
  }
  return { data: { list, total } }
}
