/*
 * Lets pages show, open and follow people of several kinds without knowing how these differ. One
 * table holds for each kind its requests, id field, profile page and texts, and the exported
 * functions look up the entry by kind. Following goes on to `performAction`, which gets the pair
 * of requests and whether to undo.
 */
import type { Id } from '@/packages/mappable'
import { route } from '@/packages/route-func'
import { isOwnName } from '@/packages/utils/ownEntry'
import { performAction, type ThingAction } from '@/scripts/request/performAction'
import { homeClient } from '@/services/api/homeClient'
import { myClient } from '@/services/api/myClient'

/** Whom a user follows or could follow. */
export interface Followed {
  id: Id
  /**
   * Only 1 means followed; 0, an empty string and a missing value all count as not followed.
   */
  isSub?: number | ''
  /** They follow the user. */
  isFans?: number
  isSelf?: number
}

/** What a row tells of a person. */
export interface Person {
  avatarUrl?: string | null
  name?: string
  showname?: string
  summary?: string
  field?: string
  hospital?: string
  position?: string
  division?: string | { name?: string } | null
}

interface Kind {
  /**
   * The entries name the request that follows first, and the one that ends it second.
   */
  requests: ThingAction<Record<string, Id>>['requests']
  /** The service's name for the id of whom to follow. */
  idField: string
  openProfile: (id: Id) => void
  nameOf: (person: Person) => string | undefined
  /** The line under the name. */
  aboutOf: (person: Person) => string | undefined
}

/**
 * A null or missing division gives undefined, which `aboutOf` then leaves out.
 */
const divisionOf = ({ division }: Person) => (typeof division === 'string' ? division : division?.name)

/** Whom users follow. */
const kinds = {
  user: {
    requests: [myClient.subcribeUser, myClient.unsubcribeUser],
    idField: 'user_id',
    openProfile: (userId) => route('/user_info', { userId }),
    nameOf: ({ showname }) => showname,
    aboutOf: ({ summary }) => summary,
  },
  doctor: {
    requests: [homeClient.attentionDoctor, homeClient.cancelAttentionDoctor],
    idField: 'doctor_id',
    openProfile: (doctorId) => route('/doctor_message_detail', { doctorId }),
    nameOf: ({ name }) => name,
    // Missing parts leave no stray dot: a hospital and a position alone give "hospital ·
    // position", and nothing at all gives an empty string. The no-break spaces keep the dot beside
    // its neighbours.
    aboutOf: (person) =>
      [person.hospital, divisionOf(person), person.position].filter(Boolean).join('\u00a0·\u00a0'),
  },
  teacher: {
    requests: [homeClient.attentionLecturer, homeClient.cancelAttentionLecturer],
    idField: 'lecturer_id',
    openProfile: (lecturerId) => route('/lecture_info_detail', { lecturerId }),
    nameOf: ({ name }) => name,
    aboutOf: ({ field }) => field,
  },
} satisfies Record<string, Kind>

export type PersonKind = keyof typeof kinds

/**
 * Check unknown values with this first: the functions below look the kind up unguarded and would
 * throw on one that isn't listed.
 */
export const isPersonKind = (kind: unknown): kind is PersonKind => isOwnName(kinds, kind)

export const openPerson = (kind: PersonKind, id: Id): void => kinds[kind].openProfile(id)

export const nameOf = (kind: PersonKind, person: Person) => kinds[kind].nameOf(person)
export const aboutOf = (kind: PersonKind, person: Person) => kinds[kind].aboutOf(person)

/** Follows a person, or ends that. */
export function followPerson(
  kind: PersonKind,
  { id, isSub }: Followed,
  rules: Pick<ThingAction<unknown>, 'apply' | 'login' | 'overlay' | 'signals'>,
): void {
  const { requests, idField }: Kind = kinds[kind]
  // `rules` is spread first, so it can't replace what is set here. For a doctor with id 5,
  // `params` becomes { doctor_id: 5 }.
  performAction({ ...rules, undo: isSub === 1, requests, params: { [idField]: id } })
}

/** What the button says of a follow: people may follow each other. */
export const followText = ({ isSub, isFans }: Omit<Followed, 'id'>): string => {
  // Someone who follows the user without being followed back still gets the plain offer to follow.
  if (isSub !== 1) return '关注'
  return isFans === 1 ? '互相关注' : '取消关注'
}
