import type { Shell } from './contract'

export function bindPhone(): Shell {
  throw new Error('No phone around this page.')
}
