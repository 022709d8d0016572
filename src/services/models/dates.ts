import dayjs from 'dayjs'
import { made, type Field } from '@/packages/mappable'

/** A Unix time in seconds as local text; the service sends 0 for a time that is not set. */
export const dateOf = (pattern: string): Field<string> =>
  made((time) => (Number(time) ? dayjs.unix(Number(time)).format(pattern) : ''))
