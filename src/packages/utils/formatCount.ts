type Count = number | string | null | undefined

/** The service may leave a count out, or send it as text. */
const whole = (count: Count) => Math.trunc(Number(count)) || 0

/** 250 reads "0.2k", 12345 reads "12.3k"; below 100 the number itself. */
export function formatNumber(count: Count): number | string {
  const value = whole(count)
  return value < 100 ? value : `${Math.floor(value / 1000)}.${Math.floor((value % 1000) / 100)}k`
}

/** 12345 reads "1万+", 123456789 reads "1亿+"; below 10000 the number itself, as text. */
export function formatNumber2(count: Count): string {
  const value = whole(count)
  if (value >= 100_000_000) return `${Math.floor(value / 100_000_000)}亿+`
  return value >= 10_000 ? `${Math.floor(value / 10_000)}万+` : String(value)
}
