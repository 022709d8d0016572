const year = 365 * 24 * 60 * 60

/** Whole years of 365 days since a birthday in Unix seconds; from its first moment on, a child counts as 1. */
export function calculateAgeByBirthday(birthday: number): number {
  const years = (Math.round(Date.now() / 1000) - birthday) / year
  return years > 0 && years < 1 ? 1 : Math.trunc(years)
}
