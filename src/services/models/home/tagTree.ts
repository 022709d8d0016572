import { id, listOf, Mappable, text, type Id } from '@/packages/mappable'

/** A tag with those below it, on as many levels as its tree has. */
export interface TagBranch {
  id: Id
  name: string
  items?: TagBranch[]
}

const leaf = { id, name: text }
const branch = { ...leaf, items: listOf(new Mappable(leaf)) }

export const twoLevelTags = new Mappable({ list: listOf(new Mappable(branch)) })
export const threeLevelTags = new Mappable({
  list: listOf(new Mappable({ ...leaf, items: listOf(new Mappable(branch)) })),
})
