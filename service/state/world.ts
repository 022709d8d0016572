import { allDoctors, allNews, allVideos, firstPosts, spread } from '../content/catalog.ts'
import { remarks, replies } from '../content/circle.ts'
import { type Picture, picture, sizes } from '../pictures/address.ts'
import type { Upload } from '../core/call.ts'
import { pick } from '../core/lists.ts'
import { refuse } from '../core/refusal.ts'
import { Accounts } from './accounts.ts'
import { Marks } from './marks.ts'

export interface Post {
  id: number
  author: number
  topic: number
  type: string
  content: string
  images: Picture[]
  media: string
  time: number
  /** Was here before any user came, so it has readers already. */
  seeded?: boolean
}

export type Commented = 'video' | 'information' | 'dynamic' | 'course_section'

export interface Comment {
  id: number
  source: Commented
  sourceId: number
  author: number
  content: string
  time: number
  /** The head comment that a reply belongs to, and the comment that it answers. */
  pid: number
  answers: number
  seeded?: boolean
}

export interface TestRecord {
  id: number
  user_id: number
  test_activity_id: number
  result: string
  created_time: number
  updated_time: number
}

const hour = 3600

/** Everything that users can change. Each service has a world of its own, seeded the same way each time. */
export class World {
  readonly accounts: Accounts
  readonly marks = new Marks()
  readonly posts: Post[]
  readonly comments: Comment[] = []
  readonly testRecords: TestRecord[] = []
  readonly uploads = new Map<string, Upload>()
  /** How far each user has played each course section, as a fraction, by `user/section`. */
  readonly progress = new Map<string, number>()
  advert = false
  private readonly shares = new Map<string, number>()

  constructor(readonly now: () => number) {
    this.accounts = new Accounts(now)
    this.posts = firstPosts.map(({ topic, content, pictures }, index) => ({
      id: 7001 + index,
      author: this.member(index).id,
      topic,
      type: 'default',
      content,
      images: pictures.map((art, seed) => picture('square', art, index * 9 + seed)),
      media: '',
      time: now() - index * 7 * hour - spread(index, 300, 3000),
      seeded: true,
    }))
    for (const { id } of allNews) this.seedComments('information', id)
    for (const { id } of allVideos) this.seedComments('video', id)
    for (const { id } of this.posts) this.seedComments('dynamic', id)
    this.seedFollowers()
  }

  /** One of the people who were here before the user; the first account is the user's own. */
  private member(seed: number) {
    return pick(this.accounts.all.slice(1), seed)
  }

  private seedComments(source: Commented, sourceId: number): void {
    // The first of each kind has enough for a list that loads on.
    const count = sourceId % 1000 === 1 ? 32 : spread(sourceId, 2, 13)
    for (let index = 0; index < count; index++) {
      const head = this.comment({
        source,
        sourceId,
        author: this.member(sourceId + index * 5).id,
        content: pick(remarks, sourceId + index * 3),
        time: this.now() - (count - index) * 5 * hour,
        seeded: true,
      })
      if ((sourceId + index) % 4 === 0)
        this.comment({
          source,
          sourceId,
          author: this.member(sourceId + index + 7).id,
          content: pick(replies, sourceId + index),
          time: head.time + hour,
          seeded: true,
          pid: head.id,
          answers: head.id,
        })
    }
  }

  private seedFollowers(): void {
    const members = this.accounts.all
    for (const { id } of members)
      for (let step = 1; step <= spread(id, 3, 9); step++) {
        const followed = pick(members, id + step * 4).id
        this.marks.set('user', id, followed, followed !== id)
      }
    for (const { id } of members.slice(1))
      for (const doctor of allDoctors) this.marks.set('doctor', id, doctor.id, (id + doctor.id) % 4 > 0)
  }

  /** How often users here have shared the thing; `type` as the sharing pages name it. */
  sharesOf(type: string, id: number): number {
    return this.shares.get(`${type}/${id}`) ?? 0
  }

  share(type: string, id: number): void {
    this.shares.set(`${type}/${id}`, this.sharesOf(type, id) + 1)
  }

  comment(given: Omit<Comment, 'id' | 'pid' | 'answers'> & { pid?: number; answers?: number }): Comment {
    const comment = { pid: 0, answers: 0, ...given, id: 80_001 + this.comments.length }
    this.comments.push(comment)
    return comment
  }

  /** Keeps an uploaded picture and gives the address at which it is served from now on. */
  keep(upload: Upload | undefined): { file: string; url: Picture } {
    // Only what can't hold a script: uploads are served on the app's own origin.
    const [, kind] = /^image\/(png|jpeg|gif|webp)$/.exec(upload?.type ?? '') ?? []
    if (!upload || !kind) return refuse('请选择一张图片')
    const file = `${this.uploads.size + 1}.${kind}`
    this.uploads.set(file, upload)
    return { file, url: sizes(`/service/uploads/${file}`) }
  }
}
