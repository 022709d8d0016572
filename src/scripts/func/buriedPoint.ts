import { StatisticsBuriedPoint } from '@/globalData/statisticsBuriedPoint'
import { isToday } from '@/packages/utils/format'
import { publicClient } from '@/services/api/publicClient'

type ViewedContent = 'course' | 'dynamic' | 'information' | 'live' | 'video'

/** Reports to the service's usage log. Nobody waits for the outcome, and nobody hears of a failure. */
function report(event: Parameters<typeof publicClient.statisticsBuriedPoint>[0]) {
  publicClient.statisticsBuriedPoint(event).catch(() => undefined)
}

export const startBuriedPoint = () => report({ action_type: 'app_start' })

/** Reports the first start of each calendar day. */
export function startBuriedPointWithToday() {
  const last = StatisticsBuriedPoint.val('uvBuriedPointTimestamp')
  if (last && isToday(last)) return
  // Marked first: a failed report is not made up for on the same day.
  StatisticsBuriedPoint.val('uvBuriedPointTimestamp', Date.now())
  report({ action_type: 'app_start_uv' })
}

export const contentViewBuriedPoint = (contentType: ViewedContent, sourceId: number | string) =>
  report({
    action_type: 'view_content',
    action_context_source_type: contentType,
    action_context_source_id: sourceId,
  })

export const clickContentBuriedPoint = (contentType: 'banner', sourceId: number | string) =>
  report({
    action_type: 'click_content',
    action_context_source_type: contentType,
    action_context_source_id: sourceId,
  })
