import { made, Mappable, type Field } from '@/packages/mappable'
import { keptEntry, type Knowledge } from '@/services/models/disease/knowledge'

/** Missing where the service sends none, which differs from a list that is empty. */
const entries: Field<Knowledge[] | undefined> = made((value) =>
  Array.isArray(value) ? keptEntry.map(value) : undefined,
)

/** The first of each kind that the user follows. */
export const followedKinds = new Mappable({ sickness: entries, symptom: entries, drug: entries })
