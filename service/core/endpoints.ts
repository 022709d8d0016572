import type { World } from '../state/world.ts'
import type { Visitor } from '../records/people.ts'
import type { Call, Endpoint, Endpoints } from './call.ts'
import { find } from './lists.ts'
import { missing } from './refusal.ts'

/** An action and its undoing on one path: POST marks the thing for the user, DELETE takes the mark back. */
export function toggle(
  { marks }: World,
  path: string,
  exists: (id: number, call: Call) => unknown,
  idField = 'id',
): Endpoints {
  const set = (on: boolean) => (call: Call) => {
    const { id: user } = call.user
    const ids = call.numbers(idField)
    if (!ids.length || !ids.every((id) => exists(id, call))) missing()
    for (const id of ids) marks.set(path, user, id, on)
    return null
  }
  return { [`POST ${path}`]: set(true), [`DELETE ${path}`]: set(false) }
}

/** Following people goes to two paths, both by POST, with the id under the kind's own name. */
export function follow(
  { marks }: World,
  kind: 'user' | 'doctor' | 'lecturer',
  exists: (id: number) => unknown,
): Endpoints {
  const set = (on: boolean) => (call: Call) => {
    const id = call.number(`${kind}_id`)
    if (!exists(id)) missing()
    marks.set(kind, call.user.id, id, on)
    return null
  }
  return { [`POST ${kind}/sub`]: set(true), [`POST ${kind}/un-sub`]: set(false) }
}

/** One item by its id, with the markup that the lists leave out. */
export const detail =
  <Item extends { id: number }>(
    world: World,
    items: readonly Item[],
    show: (world: World, visitor: Visitor) => (item: Item) => object,
    write: (item: Item) => string,
  ): Endpoint =>
  (call) => {
    const item = find(items, call.number('id'))
    return { ...show(world, call.visitor)(item), content: write(item) }
  }
