/*
 * Serves the home pages of courses and lives, and the contents of their subjects and rankings.
 * Collections hold catalogue items, which are shaped for the visitor anew on each call. Both sides
 * go through the same helpers: header describes a collection, rankingFor adds a preview of its
 * items, and itemsOf pages through all of them.
 */
import { allCourses, allLives, type Course, type Live } from '../content/catalog.ts'
import { courseRankings, courseSubjects, liveRankings, liveSubjects } from '../content/collections.ts'
import { divisionTags } from '../content/tags.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, page, take } from '../core/lists.ts'
import { picture } from '../pictures/address.ts'
import { courseFor, liveFor } from '../records/lessons.ts'
import type { Visitor } from '../records/people.ts'
import type { World } from '../state/world.ts'
import { bannersOf } from './home.ts'

type Collection = (typeof courseSubjects)[number]
type Ranking = (typeof courseRankings)[number]

/**
 * Worked out once on loading and shared by both home pages.
 */
const departments = divisionTags.tags.filter(({ level }) => level === 1)

export function collections(world: World): Endpoints {
  // Both shapers are made once per visitor and used for each item. A `state` field is what tells a
  // live from a course, so a course that gained one would be shaped as a live.
  const show = (visitor: Visitor) => {
    const course = courseFor(world, visitor)
    const live = liveFor(world, visitor)
    return (item: Course | Live) => ('state' in item ? live(item) : course(item))
  }
  // The lists are fixed when the endpoints are built, and the id comes with the call. Course and
  // live collections are searched as one list, so their ids must not overlap.
  const itemsOf = (lists: Collection[]) => (call: Call) =>
    page(call, find(lists, call.number('id')).items, show(call.visitor))

  // The id also serves as the order, so renumbering a collection changes the place it reports.
  const header = ({ id, name, type, art }: Collection) => ({
    id,
    name,
    type,
    order: id,
    status: 1,
    logo: `${id}.svg`,
    logo_url: picture('square', art, id),
  })
  // The last two keys depend on the type: a ranking of type 'course' gets `courses` and
  // `course_ids`. The first holds at most five shaped items, the second the ids of all, so a
  // ranking of eight shows five and names eight.
  const rankingFor = (visitor: Visitor) => (ranking: Ranking) => ({
    ...header(ranking),
    sub_name: ranking.subName,
    background_color: ranking.colour,
    banner_url: picture('strip', ranking.art, ranking.id, ranking.headline),
    [`${ranking.type}s`]: ranking.items.slice(0, 5).map(show(visitor)),
    [`${ranking.type}_ids`]: ranking.items.map(({ id }) => id),
  })

  return {
    'GET app/home/course': ({ visitor }) => ({
      banners: bannersOf('course'),
      subjects: courseSubjects.map(header),
      rank_list: courseRankings.map(rankingFor(visitor)),
      recommend: take(allCourses, 6, 2).map(courseFor(world, visitor)),
      division_tags: departments,
    }),
    'GET app/home/live': ({ visitor }) => ({
      banners: bannersOf('live'),
      subjects: liveSubjects.map(header),
      rank_list: liveRankings.map(rankingFor(visitor)),
      recommend: allLives.filter(({ state }) => state === 0).map(liveFor(world, visitor)),
      division_tags: departments,
    }),
    'GET subject/data': itemsOf([...courseSubjects, ...liveSubjects]),
    'GET ranking-list/data': itemsOf([...courseRankings, ...liveRankings]),
  }
}
