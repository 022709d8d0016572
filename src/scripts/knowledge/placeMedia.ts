import { lastOf } from '@/packages/utils/lastOf'
import type { Medium } from '@/services/models/disease/knowledge'

/**
 * Where the films and recordings of a disease or symptom play: at the top of its page what belongs to several
 * sections, under its title what belongs to a single one.
 */
export function placeMedia(media: readonly Medium[]) {
  const bound = media
    .filter(({ bindFieldNames }) => bindFieldNames)
    .map((medium) => ({ medium, titles: medium.bindFieldNames.split(',') }))
  return {
    /** There is room for one. */
    top: bound.find(({ titles }) => titles.length > 1)?.medium,
    /** Of two for the same section the later one counts. */
    under: (section?: string) =>
      lastOf(bound.filter(({ titles }) => titles.length === 1 && titles[0] === section))?.medium,
  }
}
