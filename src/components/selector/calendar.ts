export interface CalendarDate {
  year: number
  month: number
  day: number
}

export const firstYear = 1900

export const dateOf = (time: Date): CalendarDate => ({
  year: time.getFullYear(),
  month: time.getMonth() + 1,
  day: time.getDate(),
})

/** Time stamps come in seconds or, with more than ten digits, in milliseconds; as numbers or as text. */
export function timeOf(timestamp: number | string): Date {
  const time = Number(timestamp)
  return new Date(Math.abs(time) < 1e10 ? time * 1000 : time)
}

/** How many months a year offers up to today. */
export const monthsOf = (year: number, today: CalendarDate): number =>
  year === today.year ? today.month : 12

/** How many days a month offers up to today. */
export const daysOf = (year: number, month: number, today: CalendarDate): number =>
  year === today.year && month === today.month ? today.day : new Date(year, month, 0).getDate()

/** The date itself, or the nearest one that there is to choose: no later month or day, and no unknown year. */
export function offered({ year, month, day }: CalendarDate, today: CalendarDate): CalendarDate {
  const known = year >= firstYear && year <= today.year ? year : today.year
  const shown = Math.min(month, monthsOf(known, today))
  return { year: known, month: shown, day: Math.min(day, daysOf(known, shown, today)) }
}
