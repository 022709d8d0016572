import { topics } from './circle.ts'
import { emergencies, selfRescues } from './rescues.ts'
import type { Subject } from './subject.ts'
import { subjects } from './subjects.ts'

export interface Tag {
  id: number
  name: string
  pid: number
  level: number
}

/** A tree of three levels, kept flat: parents come before their children. */
export class TagTree {
  readonly tags: Tag[] = []

  constructor(
    private readonly firstId: number,
    paths: Iterable<readonly string[]>,
  ) {
    for (const path of paths) {
      let pid = 0
      path.forEach((name, index) => (pid = this.grow(name, pid, index + 1).id))
    }
  }

  private grow(name: string, pid: number, level: number): Tag {
    const known = this.tags.find((tag) => tag.name === name && tag.pid === pid)
    if (known) return known
    const tag = { id: this.firstId + this.tags.length, name, pid, level }
    this.tags.push(tag)
    return tag
  }

  byId(id: number): Tag | undefined {
    return this.tags.find((tag) => tag.id === id)
  }

  /** The tag that carries the subject's or topic's own name. */
  leaf(name: string): Tag | undefined {
    return this.tags.findLast((tag) => tag.name === name && tag.level === 3)
  }

  /** The tag of the first level above the given one. */
  first(id: number): Tag | undefined {
    const tag = this.byId(id)
    return tag?.pid ? this.first(tag.pid) : tag
  }

  /** True for a tag and for everything below it; without an ancestor everything is within. */
  within(tag: number, ancestor: number): boolean {
    if (!ancestor || tag === ancestor) return true
    const parent = this.byId(tag)?.pid
    return parent ? this.within(parent, ancestor) : false
  }
}

/** The subjects' tags, and one about which nothing has been published yet. */
const pathsOf = (list: readonly Subject[], ...empty: string[]): string[][] => [
  ...list.map(({ division, name }) => [...division, name]),
  empty,
]

export const divisionTags = new TagTree(101, pathsOf(subjects, '肿瘤科', '肿瘤内科', '化疗护理'))
export const emergencyTags = new TagTree(301, pathsOf(emergencies, '孕产急症', '产科', '临产征兆'))
export const selfRescueTags = new TagTree(401, pathsOf(selfRescues, '出行安全', '汽车', '车辆落水'))
export const topicTags = new TagTree(
  501,
  topics.flatMap(({ name, wards }) =>
    Object.entries(wards).flatMap(([ward, leaves]) => leaves.map((leaf) => [name, ward, leaf])),
  ),
)
