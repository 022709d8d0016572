import { uid } from '@/packages/utils'

/** Random letters and digits. */
export const getFixedRandomCode = uid

export interface DurationParts {
  /** Only when there are hours. */
  h?: string
  m: string
  s: string
}

/** Splits seconds for display, in two digits or, with `noAdd`, in plain numbers. */
export function formatSeconds(value: number | string | null | undefined, noAdd = false): DurationParts {
  const seconds = Math.max(0, Math.round(Number(value) || 0))
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.floor(seconds / 60) % 60
  const text = (part: number) => (noAdd ? String(part) : String(part).padStart(2, '0'))
  return {
    ...(hours > 0 && { h: text(hours) }),
    m: minutes ? text(minutes) : '00',
    s: text(seconds % 60),
  }
}

/** Whether a time in milliseconds lies on the current calendar day. */
export const isToday = (time?: number | null) =>
  new Date(time || Date.now()).toDateString() === new Date().toDateString()
