/*
 * Serves the pages of doctors and lecturers, and who follows whom among users, doctors and
 * lecturers. Following is kept in `world.marks` under three kinds: `things` gives whom a user
 * follows, `users` gives who follows somebody. Handlers turn those ids into people and page them
 * as records for the one who asks.
 */
import { allDoctors, allLecturers } from '../content/catalog.ts'
import { profile } from '../content/markup.ts'
import { detail, follow } from '../core/endpoints.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { doctorFor, lecturerFor, userFor } from '../records/people.ts'
import type { World } from '../state/world.ts'

/** Courses name the doctor who leads them as their lecturer. */
const teachers = [...allLecturers, ...allDoctors]

export function people(world: World): Endpoints {
  const { accounts, marks } = world
  // Ids without an account are dropped, since `flatMap` flattens the empty list to nothing: of [3,
  // 9] with no account 9, only user 3 remains. This happens before paging, so pages have no gaps.
  const users = (call: Call, ids: number[]) =>
    page(
      call,
      ids.flatMap((id) => accounts.byId(id) ?? []),
      userFor(world, call.visitor),
    )
  // Keeps the order in which the marks give the ids. `all` must be the list that the kind was
  // checked against when following.
  const followed = <Person extends { id: number }>(kind: string, user: number, all: Person[]) =>
    marks.things(kind, user).map((id) => find(all, id))

  // A doctor can be followed as 'doctor' and, being among `teachers`, also as 'lecturer'. The two
  // marks are separate, so one does not show up in the list of the other.
  return {
    ...follow(world, 'user', (id) => accounts.byId(id)),
    ...follow(world, 'doctor', (id) => allDoctors.some((doctor) => doctor.id === id)),
    ...follow(world, 'lecturer', (id) => teachers.some((lecturer) => lecturer.id === id)),
    'GET doctor/detail': detail(world, allDoctors, doctorFor, profile),
    'GET doctor/fans': (call) => users(call, marks.users('doctor', call.number('id'))),
    'GET lecturer/detail': detail(world, teachers, lecturerFor, profile),
    'GET user/sub-users': (call) => users(call, marks.things('user', call.number('user_id'))),
    'GET user/fans-users': (call) => users(call, marks.users('user', call.number('user_id'))),
    'GET auth/user/sub-users': (call) => users(call, marks.things('user', call.user.id)),
    'GET auth/user/fans-users': (call) => users(call, marks.users('user', call.user.id)),
    'GET auth/user/sub-doctors': (call) =>
      page(call, followed('doctor', call.user.id, allDoctors), doctorFor(world, call.user)),
    'GET auth/user/sub-lecturers': (call) =>
      page(call, followed('lecturer', call.user.id, teachers), lecturerFor(world, call.user)),
  }
}
