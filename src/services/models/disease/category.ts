import { from, id, listOf, Mappable, number, recordOf, text, type ViewOf } from '@/packages/mappable'
import { entryOf } from './knowledge'

const subcategory = new Mappable({ id, name: text })
const category = new Mappable({ id, name: text, children: listOf(subcategory) })

/** The categories of diseases or symptoms, on two levels, and how many entries they hold together. */
export const categoryTree = new Mappable({
  list: listOf(category),
  total: from('result_total', number),
})
export type Category = ViewOf<typeof category>
export type Subcategory = ViewOf<typeof subcategory>

/** A category of drugs, with the first of them. */
export const drugCategory = new Mappable({
  model: recordOf(new Mappable({ id, name: text, effect: from('summary', text) })),
  list: listOf(entryOf.drug),
  total: number,
})
export type DrugCategory = ViewOf<typeof drugCategory>
