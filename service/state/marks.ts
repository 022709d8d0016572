/** What users have done to things, and when: followed, praised, collected, booked. Newest marks come last. */
export class Marks {
  private readonly marks = new Map<string, Map<number, Map<number, number>>>()

  constructor(private readonly now: () => number) {}

  private of(kind: string, user: number): Map<number, number> {
    const users = this.marks.get(kind) ?? new Map<number, Map<number, number>>()
    this.marks.set(kind, users)
    const things = users.get(user) ?? new Map<number, number>()
    users.set(user, things)
    return things
  }

  set(kind: string, user: number, thing: number, on: boolean, time = this.now()): void {
    if (on) this.of(kind, user).set(thing, time)
    else this.of(kind, user).delete(thing)
  }

  /** When the user marked the thing; 0 when they didn't. */
  time(kind: string, user: number, thing: number): number {
    return this.of(kind, user).get(thing) ?? 0
  }

  /** 1 or 0, the way the service writes its flags. */
  flag(kind: string, user: number | undefined, thing: number): 0 | 1 {
    return user !== undefined && this.of(kind, user).has(thing) ? 1 : 0
  }

  count(kind: string, thing: number): number {
    return this.users(kind, thing).length
  }

  /** Those who marked the thing. */
  users(kind: string, thing: number): number[] {
    return [...(this.marks.get(kind) ?? [])].filter(([, things]) => things.has(thing)).map(([user]) => user)
  }

  /** What the user marked, the newest first. */
  things(kind: string, user: number): number[] {
    return [...this.of(kind, user).keys()].toReversed()
  }

  /** Takes back all that a user has done. */
  forget(user: number): void {
    for (const users of this.marks.values()) users.delete(user)
  }
}
