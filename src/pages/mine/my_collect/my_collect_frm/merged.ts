import { drugClient } from '@/services/api/drugClient'
import { lacksData, type Answer, type ListData } from '@/services/envelope'
import { myClient } from '@/services/api/myClient'

/**
 * One page of all collections. Two services keep them: each is asked for the same page, and the one that has run
 * out adds nothing. If one of them fails, so does the whole page: its rows would otherwise be skipped.
 */
export async function getAllCollected(params: Record<string, unknown>): Answer<ListData> {
  const parts: ListData[] = []
  for (const request of [myClient.getMyCollectList, drugClient.getCollectDiseaseList]) {
    const answer = await request(params)
    if (!answer || lacksData(answer)) return answer as Awaited<Answer<ListData>>
    parts.push(answer.data ?? {})
  }
  return {
    data: {
      list: parts.flatMap(({ list }) => list ?? []),
      total: parts.reduce((sum, { total }) => sum + (Number(total) || 0), 0),
    },
  }
}
