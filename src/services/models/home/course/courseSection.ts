import { from, made, Mappable, number, or, text, type Id, type ViewOf } from '@/packages/mappable'
import { amount, clockText, imageOf } from '@/services/models/fields'

/** One lesson of a course. */
export const courseSection = new Mappable({
  buyPrice: or<number | string>(''),
  isHave: number,
  /** Not zero: it plays whole. */
  canView: number,
  isFree: number,
  num: number,
  id: or<Id>(0),
  customNum: or<number | string>(''),
  /** 1: open for a trial of `auditionTime` seconds. */
  isAudition: or<number | boolean>(false),
  courseId: or<Id>(0),
  logoUrl: imageOf('o'),
  title: text,
  summary: text,
  content: text,
  /** "video" or "audio". */
  type: text,
  order: number,
  duration: or<number | string>(''),
  showDuration: from(
    'media_data',
    made((media) => clockText((media as { duration?: number } | null)?.duration)),
  ),
  price: amount,
  isShowOrgPrice: number,
  orgPrice: amount,
  status: number,
  createdTime: number,
  updatedTime: number,
  mediaPath: text,
  mediaUrl: text,
  /** Whole percent, cut: 0.29 makes 28, as a computer's 0.29 × 100 lies just below 29. */
  studyDegree: from(
    'current_user_progress',
    made((progress) => Math.trunc(Number(progress) * 100) || 0),
  ),
  auditionTime: number,
})
export type CourseSection = ViewOf<typeof courseSection>
