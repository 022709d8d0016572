import { id, Mappable, number, text } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'

export const lecturerLine = {
  id,
  avatarUrl: imageOf('o'),
  name: text,
  title: text,
  summary: text,
  /** One line under the name. */
  field: text,
}

/** The lecturer as course and live cards name them; all members are empty when there is none. */
export const courseLecturer = new Mappable({ ...lecturerLine, content: text })

/** A lecturer on their own page, in a package or in the user's own courses. */
export const lecturer = new Mappable({
  ...lecturerLine,
  avatar: text,
  content: text,
  createdTime: number,
  updatedTime: number,
  isSub: number,
})
