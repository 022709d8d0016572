import { id, made, Mappable, text, texts, type Id, type ViewOf } from '@/packages/mappable'

export const testQuestion = new Mappable({
  id,
  title: text,
  options: texts,
  /** For each option the question that it leads to, or null where the test ends. All keep their places. */
  optionsSkip: made<(Id | null)[]>((next) => (Array.isArray(next) ? next : []), []),
})
export type TestQuestion = ViewOf<typeof testQuestion>
