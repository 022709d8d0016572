export type OwnedKind = 'course' | 'live'

/** What a user has bought, subscribed to or been given. */
export interface Owned {
  id: number
  /** "general" from the user's own order, "present" from a friend. */
  source: 'general' | 'present'
  /** When it ends; 0 for what stays. */
  until: number
}

/** Which courses and lives belong to whom. Whatever gives a user one puts it here. */
export class Belongings {
  private readonly users = new Map<string, Map<number, Owned>>()

  constructor(private readonly now: () => number) {}

  give(kind: OwnedKind, user: number, id: number, terms: Partial<Omit<Owned, 'id'>> = {}): void {
    const key = `${kind}/${user}`
    const things = this.users.get(key) ?? new Map<number, Owned>()
    this.users.set(key, things)
    // What comes again counts as new.
    things.delete(id)
    things.set(id, { source: 'general', until: 0, ...terms, id })
  }

  /** What the user has now, the newest first. */
  of(kind: OwnedKind, user: number): Owned[] {
    const things = [...(this.users.get(`${kind}/${user}`)?.values() ?? [])]
    return things.filter(({ until }) => !until || until > this.now()).toReversed()
  }

  /** 1 or 0, the way the service writes its flags. */
  flag(kind: OwnedKind, user: number | undefined, id: number): 0 | 1 {
    return user !== undefined && this.of(kind, user).some((owned) => owned.id === id) ? 1 : 0
  }

  forget(user: number): void {
    for (const kind of ['course', 'live']) this.users.delete(`${kind}/${user}`)
  }
}
