import { list, Mappable, textIn, type Id } from '@/packages/mappable'

/** A row as the service sends it. */
export interface Condition {
  id: Id
  name: string
}

const conditionList = new Mappable({ list: list<Condition>() })

/** One of the lists that the service keeps for a choice or a notice. Rows without a name are left out. */
export const conditions = {
  map: (data: unknown): Condition[] => conditionList.map(data).list.filter(({ name }) => textIn(name)),
}
