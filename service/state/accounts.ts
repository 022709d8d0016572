import { randomUUID } from 'node:crypto'
import { people } from '../content/people.ts'
import { pick } from '../core/lists.ts'
import { picture } from '../pictures/address.ts'

export const socialKinds = ['qq', 'weixin', 'apple'] as const
export type SocialKind = (typeof socialKinds)[number]

export interface Account {
  id: number
  phone: string
  email: string
  password: string
  nickname: string
  avatar: string
  gender: string
  birthday: number
  summary: string
  /** Codes of where the user lives. */
  province: string
  city: string
  county: string
  push: number
  vipUntil: number
  /** The kind of membership: "default", "monthly", "quarter" or "year". */
  vipMode: string
  vipRenews: boolean
  wallet: number
  /** Followers that are counted but stand in no list. */
  fame: number
  createdTime: number
  /** Identity at each social platform that the account is bound to. */
  social: Partial<Record<SocialKind, string>>
}

/** Some people show their face, others their cat. */
function avatarOf(gender: string | undefined, id: number): string {
  const art =
    gender && id % 4 !== 2 ? gender : pick(['paw', 'flower', 'mountain', 'tea', 'moon', 'sun'], id >> 2)
  return picture('avatar', art, id).o
}

export class Accounts {
  readonly all: Account[] = []
  /** Who is logged in. */
  readonly tokens = new Map<string, Account>()
  private nextId = 10001

  constructor(private readonly now: () => number) {
    people.forEach((person, index) => this.create({ ...person, createdTime: now() - (index + 30) * 86_400 }))
  }

  create(known: Partial<Account>): Account {
    const id = known.id ?? this.nextId
    this.nextId = Math.max(this.nextId, id) + 1
    const account: Account = {
      id,
      phone: '',
      email: '',
      password: '',
      nickname: `健康用户${String(id).slice(-4)}`,
      avatar: avatarOf(known.gender, id),
      gender: '',
      birthday: 0,
      summary: '',
      province: '',
      city: '',
      county: '',
      push: 1,
      vipUntil: 0,
      vipMode: 'default',
      vipRenews: false,
      wallet: 0,
      fame: 0,
      createdTime: this.now(),
      social: {},
      ...known,
    }
    this.all.push(account)
    return account
  }

  close(account: Account): void {
    this.all.splice(this.all.indexOf(account), 1)
    for (const [token, owner] of this.tokens) if (owner === account) this.tokens.delete(token)
  }

  byId(id: number): Account | undefined {
    return this.all.find((account) => account.id === id)
  }

  byName(name: string): Account | undefined {
    return name ? this.all.find(({ phone, email }) => phone === name || email === name) : undefined
  }

  bySocial(kind: SocialKind, identity: string): Account | undefined {
    return this.all.find(({ social }) => social[kind] === identity)
  }

  signIn(account: Account): string {
    const token = randomUUID()
    this.tokens.set(token, account)
    return token
  }

  /** Lets stay logged in who was so before the service was replaced, also those who had registered with that one. */
  keepSignedIn(tokens: Iterable<[string, Account]>): void {
    for (const [token, account] of tokens)
      this.tokens.set(token, this.byId(account.id) ?? this.create(account))
  }

  signOut(token: string): void {
    this.tokens.delete(token)
  }

  byToken(token: string): Account | undefined {
    return this.tokens.get(token)
  }
}
