const minute = 60_000
const hour = 60 * minute
const day = 24 * hour
const ages: [length: number, ending: string][] = [
  [30 * day, '月前'],
  [7 * day, '周前'],
  [day, '天前'],
  [hour, '小时前'],
  [minute, '分钟前'],
]

/** How long ago a Unix time in seconds was; no text for a time to come or a missing one. */
export function formateTimeDtail(time: number | string | null | undefined): string {
  const elapsed = Date.now() - Number(time) * 1000
  if (!time || !(elapsed >= 0)) return ''
  const age = ages.find(([length]) => elapsed >= length)
  return age ? `${Math.floor(elapsed / age[0])}${age[1]}` : '刚刚'
}
