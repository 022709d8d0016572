import { id, made, Mappable, text, texts, type Id, type ViewOf } from '@/packages/mappable'

export const testQuestion = new Mappable({
  id,
  title: text,
  options: texts,
  /** For each option the question that it leads to; nothing where the test ends with it, so no entry may go. */
  optionsSkip: made<(Id | null)[]>((next) => (Array.isArray(next) ? next : []), []),
})
export type TestQuestion = ViewOf<typeof testQuestion>
