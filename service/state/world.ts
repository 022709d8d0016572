import { type Picture, sizes } from '../pictures/address.ts'
import type { Upload } from '../core/call.ts'
import { refuse } from '../core/refusal.ts'
import { type Account, Accounts } from './accounts.ts'
import { Coupons } from './coupons.ts'
import { Ledger } from './ledger.ts'
import { Marks } from './marks.ts'
import { Belongings } from './owned.ts'
import { seedSales } from './sales_seeds.ts'
import { seed } from './seeds.ts'

export interface Post {
  id: number
  /** 0 once the account is closed; the same goes for comments. */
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

/** What a user has told the service about the app. */
export interface Feedback {
  id: number
  author: number
  content: string
  /** Names of uploaded files. */
  images: string[]
  time: number
}

export interface TestRecord {
  id: number
  user_id: number
  test_activity_id: number
  result: string
  created_time: number
  updated_time: number
}

/** Everything that users can change. Each service has a world of its own, seeded the same way each time. */
export class World {
  readonly accounts: Accounts
  readonly marks: Marks
  readonly belongings: Belongings
  readonly coupons: Coupons
  readonly ledger: Ledger
  /** The newest first. */
  readonly posts: Post[] = []
  readonly comments: Comment[] = []
  readonly testRecords: TestRecord[] = []
  readonly feedback: Feedback[] = []
  readonly uploads = new Map<string, Upload>()
  /** How far each user has played each course section, as a fraction, by `user/section`. */
  readonly progress = new Map<string, number>()
  advert = false
  private readonly shares = new Map<string, number>()

  constructor(readonly now: () => number) {
    this.accounts = new Accounts(now)
    this.marks = new Marks(now)
    this.belongings = new Belongings(now)
    this.coupons = new Coupons(now)
    this.ledger = new Ledger(this)
    // `seed` comes last: it gives some of the ordered courses once more, on terms of its own.
    seedSales(this)
    seed(this)
  }

  /** How often users here have shared the thing; `type` as the sharing pages name it. */
  sharesOf(type: string, id: number): number {
    return this.shares.get(`${type}/${id}`) ?? 0
  }

  share(type: string, id: number): void {
    this.shares.set(`${type}/${id}`, this.sharesOf(type, id) + 1)
  }

  /** Closes an account; what it wrote stays, but has no author any more. */
  close(account: Account): void {
    for (const written of [...this.posts, ...this.comments])
      if (written.author === account.id) written.author = 0
    this.marks.forget(account.id)
    this.belongings.forget(account.id)
    this.ledger.forget(account.id)
    this.accounts.close(account)
  }

  /** All that was written below a comment, also in answer to answers, the newest first. */
  below(id: number): Comment[] {
    const ids = new Set([id])
    // One pass finds them all: answers stand behind what they answer.
    return this.comments.filter((one) => ids.has(one.answers) && ids.add(one.id)).toReversed()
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
