/*
 * Shows a package of courses or of lives as one thing with a price, and lists what it holds
 * through the same makers that show single courses and lives. Its kind decides both which
 * belongings are asked and whether the content comes as item_courses or item_lives.
 */
import { allCourses, allLives } from '../content/catalog.ts'
import type { Package } from '../content/sales.ts'
import { find } from '../core/lists.ts'
import { picture } from '../pictures/address.ts'
import type { World } from '../state/world.ts'
import { courseFor, liveFor } from './lessons.ts'
import type { Visitor } from './people.ts'

export function packageFor(world: World, visitor: Visitor) {
  const course = courseFor(world, visitor)
  const live = liveFor(world, visitor)
  return ({ id, kind, title, headline, summary, price, art, holds }: Package) => {
    // Owning a part isn't enough: with two of three lessons the package still counts as not owned.
    // An empty package would count as owned, as every() is true for an empty list.
    const owned = holds.every((lesson) => world.belongings.flag(kind, visitor?.id, lesson)) ? 1 : 0
    return {
      id,
      title,
      summary,
      status: 1,
      logo_url: picture('wide', art, id, headline),
      price,
      is_free: price ? 0 : 1,
      is_have: owned,
      can_view: owned,
      lecturer: null,
      share_url: `/service/share/${kind}_package/${id}`,
      ...(kind === 'course'
        ? { item_courses: holds.map((lesson) => course(find(allCourses, lesson))) }
        : { item_lives: holds.map((lesson) => live(find(allLives, lesson))) }),
    }
  }
}
