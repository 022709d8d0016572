import { allActivities } from '../content/activities.ts'
import {
  allCourses,
  allDoctors,
  allLecturers,
  allLives,
  allNews,
  allTests,
  allVideos,
  firstPosts,
  ownPosts,
  spread,
} from '../content/catalog.ts'
import { remarks, replies } from '../content/circle.ts'
import { collectedAtFirst, followedAtFirst } from '../content/knowledge/catalog.ts'
import { messages } from '../content/messages.ts'
import { topicTags } from '../content/tags.ts'
import { newest, pick } from '../core/lists.ts'
import { picture } from '../pictures/address.ts'
import { sectionId } from '../records/lessons.ts'
import { noticeKinds, noticesOf } from './notices.ts'
import { fileResult } from './test_records.ts'
import type { Comment, Commented, Post, World } from './world.ts'

const hour = 3600
const day = 24 * hour

/** The topics that the README's account follows: whole fields with and without a test, and single tags. */
const followedTopics = (
  '心脑健康 睡眠情绪 邻里互助 晨跑打卡 控盐挑战 早睡挑战 低糖早餐打卡 护心餐桌 一周减盐食谱 第一个五公里 ' +
  '拯救低头族 节气养生 八段锦打卡 家庭急救箱'
).split(' ')

/**
 * What it has collected, newest day first. Among it are a post that its author has deleted, and a test, which pages do
 * not know as a thing to collect.
 */
const collectedByDay: [kind: string, id: number][][] = [
  [
    ['course', 3008],
    ['live', 4006],
    ['dynamic', 7010],
  ],
  [
    ['information', 1031],
    ['video', 2021],
    ['video', 2041],
    ['dynamic', 7000],
    ['video', 2071],
  ],
  [
    ['test', 6004],
    ['course', 3012],
    ['live', 4019],
  ],
  [
    ['dynamic', 7014],
    ['video', 2074],
  ],
  Array.from({ length: 14 }, (_, index) => ['information', 1035 + index]),
]

/** What people have done before any user came. The first account is the README's, the others are its members. */
export function seed(world: World): void {
  const { accounts, marks, now } = world
  const [own, ...members] = accounts.all.map(({ id }) => id) as [number, ...number[]]

  const accountOf = (name?: string) => accounts.all.find(({ nickname }) => nickname === name)?.id
  const postOf = (
    { topic, content, pictures, film }: (typeof firstPosts)[number],
    given: Pick<Post, 'id' | 'author' | 'time' | 'seeded'>,
  ): Post => ({
    topic,
    type: film ? 'video' : 'default',
    content,
    images: pictures.map((art, index) => picture(film ? 'wide' : 'square', art, given.id * 9 + index)),
    media: film ? `/service/media/${film}.mp4` : '',
    ...given,
  })
  const written = [
    ...firstPosts.map((post, index) =>
      postOf(post, {
        id: 7001 + index,
        author: post.orphan ? 0 : (accountOf(post.by) ?? pick(members, index)),
        time: now() - index * 7 * hour - spread(index, 300, 3000),
        seeded: true,
      }),
    ),
    ...ownPosts.map((post, index) =>
      postOf(post, { id: 7501 + index, author: own, time: now() - (index * 2 + 1) * day }),
    ),
  ]
  world.posts.push(...newest(written))

  /** A time after the given one, for the first to the last of some events. */
  const after = (time: number, index: number, count: number) =>
    time + Math.floor(((now() - time) * (index + 1)) / (count + 1))

  function answer(head: Comment, count: number): void {
    let answered = head
    for (let index = 0; index < count; index++) {
      const written = world.comment({
        source: head.source,
        sourceId: head.sourceId,
        author: pick(members, head.id + index * 5),
        content: pick(replies, head.id + index),
        time: after(head.time, index, count),
        seeded: true,
        pid: head.id,
        answers: answered.id,
      })
      answered = index % 2 ? head : written
    }
  }

  function discuss(source: Commented, sourceId: number, count: number, since: number): void {
    for (let index = 0; index < count; index++) {
      const seed = sourceId + index
      const head = world.comment({
        source,
        sourceId,
        author: seed % 17 === 5 ? 0 : pick(members, sourceId + index * 5),
        content: pick(remarks[source], sourceId + index * 3),
        time: after(since, index, count),
        seeded: true,
      })
      // Some threads are long enough for a list that loads on.
      if (seed % 4 === 0) answer(head, seed % 28 === 0 ? 23 : spread(seed, 1, 4))
    }
  }
  // Of each kind, the first thing has comments for several pages, the second for just one, and the third none.
  const commentsOf = (id: number) => [undefined, 32, 10, 0][id % 1000] ?? spread(id, 2, 13)
  for (const { id } of allNews) discuss('information', id, commentsOf(id), now() - 6 * day)
  for (const { id } of allVideos) discuss('video', id, commentsOf(id), now() - 6 * day)
  for (const { id, time } of world.posts)
    discuss('dynamic', id, firstPosts[id - 7001]?.comments ?? commentsOf(id), time)

  const people = [own, ...members]
  for (const id of people)
    for (let step = 1; step <= spread(id, 3, 9); step++) {
      const followed = pick(people, id + step * 4)
      marks.set('user', id, followed, followed !== id)
    }
  for (const id of members)
    for (const doctor of allDoctors) marks.set('doctor', id, doctor.id, (id + doctor.id) % 4 > 0)

  // The README's account has talked with the members, and follows more than fits one page.
  for (const { id, time } of world.posts.filter(({ author }) => members.includes(author)).slice(6, 18)) {
    const said = {
      source: 'dynamic',
      sourceId: id,
      author: own,
      content: pick(remarks.dynamic, id * 3),
    } as const
    answer(world.comment({ ...said, time: after(time, 0, 9) }), id % 3)
  }
  const mark = (kind: string, { id, time }: Post | Comment, share: number) =>
    members
      .filter((member) => (member * 7 + id) % share === 0)
      .forEach((member, index, { length }) => marks.set(kind, member, id, true, after(time, index, length)))
  for (const post of world.posts.filter(({ author }) => author === own)) {
    mark('dynamic/praise', post, 3)
    mark('dynamic/store', post, 8)
  }
  for (const comment of world.comments.filter(({ author }) => author === own))
    mark('comment/praise', comment, 6)
  // It has read its older messages, and all notices but the last three of each kind.
  for (const index of messages.slice(12).keys()) marks.set('message/read', own, 8013 + index, true)
  const notices = noticesOf(world, own)
  for (const kind of noticeKinds) marks.set(`${kind}/read`, own, 0, true, notices[kind][3]?.time)
  for (const { id } of allDoctors.slice(-12)) marks.set('doctor', own, id, true)
  for (const { id } of allLecturers.slice(0, 3)) marks.set('lecturer', own, id, true)
  allActivities
    .filter(({ joined, places }, index) => index % 2 && joined < places)
    .forEach(({ id }, index) => marks.set('activity', own, id, true, now() - (20 - index) * day))
  // Its courses are at all stages, some were given to it, some are about to end; the first and the last are for sale.
  allCourses.slice(8, 22).forEach((course, index) => {
    world.belongings.give('course', own, course.id, {
      source: index % 4 === 2 ? 'present' : 'general',
      until: index % 4 === 1 ? now() + (index * 3 - 1) * day : 0,
    })
    const learned = [0, 0.45, 1][index % 3] ?? 0
    const played = course.lessons.slice(0, learned === 1 ? undefined : 2)
    for (const [place] of played.entries())
      world.progress.set(`${own}/${sectionId(course.id, place + 1)}`, place ? learned : Math.ceil(learned))
  })
  for (const [index, { id }] of allLives.slice(-8, -3).entries())
    world.belongings.give('live', own, id, { source: index % 3 ? 'general' : 'present' })
  // All tests but the first two, and the last of them once more.
  const taken = allTests.slice(2)
  for (const [index, test] of [...taken, ...taken.slice(-1)].entries())
    fileResult(world, own, test, ((index * 7) % 10) / 10, now() - (24 - index * 2) * day)
  collectedByDay.forEach((things, age) =>
    things.forEach(([kind, id], index) =>
      marks.set(`${kind}/store`, own, id, true, now() - age * day - index),
    ),
  )
  collectedAtFirst.forEach(({ id }, index) =>
    marks.set('store/category', own, id, true, now() - (collectedAtFirst.length - index) * (day / 2)),
  )
  for (const { id } of followedAtFirst) marks.set('attention/category', own, id, true)
  for (const { id, name } of topicTags.tags)
    if (followedTopics.includes(name)) marks.set('topic-tag/attention', own, id, true)
  // Of courses, the first lesson is what people talk about.
  for (const { id } of allCourses.filter(({ lessons }) => lessons.length > 0))
    discuss('course_section', sectionId(id, 1), commentsOf(id), now() - 6 * day)
}
