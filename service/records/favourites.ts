import { allCourses, allLives, allNews, allTests, allVideos } from '../content/catalog.ts'
import type { Account } from '../state/accounts.ts'
import type { World } from '../state/world.ts'
import { newsFor, videoFor } from './articles.ts'
import { postFor } from './circle.ts'
import { courseFor, liveFor, testFor } from './lessons.ts'

/** The ids of collection records begin here, so that none is taken for the id of the collected thing. */
const firstRecord = 600_000

/** What a user has collected outside the knowledge base, the newest first. */
export function collectedBy(world: World, user: Account) {
  const { marks, posts } = world

  const shelf = <Item extends { id: number }>(
    mark: string,
    type: string,
    items: readonly Item[],
    show: (item: Item) => { title?: string; content?: string },
    filterOf: (item: Item) => string = () => type,
  ) =>
    marks.things(mark, user.id).map((id) => {
      const item = items.find((one) => one.id === id)
      // What its author has deleted stays in the collection, without the thing itself.
      const source = item ? show(item) : null
      const time = marks.time(mark, user.id, id)
      return {
        mark,
        /** The name by which the list of one kind asks for it. */
        filter: item ? filterOf(item) : type,
        words: `${source?.title ?? ''}${source?.content ?? ''}`,
        record: {
          id: firstRecord + id,
          source_id: id,
          source_type: type,
          created_time: time,
          updated_time: time,
          store_time: time,
          source,
        },
      }
    })

  return [
    ...shelf('course/store', 'course', allCourses, courseFor(world, user)),
    ...shelf('live/store', 'live', allLives, liveFor(world, user)),
    ...shelf('dynamic/store', 'dynamic', posts, postFor(world, user)),
    ...shelf('information/store', 'content', allNews, newsFor(world, user), () => 'information'),
    ...shelf('video/store', 'video', allVideos, videoFor(world, user), ({ type }) => type),
    // Newer versions of the app collect tests, too.
    ...shelf('test/store', 'test_activity', allTests, testFor(world, user)),
  ].sort((one, other) => other.record.store_time - one.record.store_time)
}
