import { listIn, made, textIn, type Field } from '@/packages/mappable'
import { isSet, type Loose } from '@/packages/utils/readsAs'
import { formatSeconds } from '@/packages/utils/format'
import type { ImageRecord } from '@/services/envelope'

/** The address of a picture in one of its sizes. */
export const addressIn = (image: unknown, size: keyof ImageRecord) =>
  textIn((image as ImageRecord | null | undefined)?.[size])

export const imageOf = (size: keyof ImageRecord, fallback = ''): Field<string> =>
  made((image) => addressIn(image, size), fallback)

/** The address in full size, or null. */
export const pictureOrNull: Field<string | null> = made((image) => addressIn(image, 'o'), null)

/** The addresses of all pictures in a list, in full size. */
export const pictures: Field<string[]> = made((images) =>
  listIn(images).flatMap((image) => addressIn(image, 'o') ?? []),
)

/** A flag that the service sends as a number or as text. */
export const flag: Field<boolean> = made((value) => isSet(value as Loose))

/** An amount of money or beans, as the service sends it: "19.90" stays so. Compare it by its number. */
export const amount: Field<number | string> = made(
  (value) => (typeof value === 'number' || typeof value === 'string' ? value || null : null),
  0,
)

type Count = number | string

/** A count in short form, such as `formatNumber2` gives it. */
export const countOf = (format: (count: Count) => Count): Field<Count> =>
  made((count) => (count === null ? null : format(count as Count)), 0)

/** Seconds as a clock shows them: "02:05", or "01:00:00" from an hour on. */
export const clockText = (seconds: unknown): string => {
  if (seconds === null || seconds === undefined || seconds === '') return ''
  const { h, m, s } = formatSeconds(seconds as Count)
  return [h, m, s].filter(Boolean).join(':')
}

/** A list in which a null element stands as a record of defaults, so that places are kept. */
export const everyOf = <Item>(model: { map(data: unknown): Item }): Field<Item[]> =>
  made((value) => (Array.isArray(value) ? value.map((element: unknown) => model.map(element)) : []))
