import { from, id, Mappable, number, or, text, type Id } from '@/packages/mappable'

/** A hospital department as a tag; `type` and `title` are what tag strips read. */
export const divisionTagInfo = new Mappable({
  id,
  type: from('id', id),
  title: from('name', text),
  order: number,
  pid: or<Id>(0),
  status: number,
  createdTime: number,
  updatedTime: number,
  level: number,
})
