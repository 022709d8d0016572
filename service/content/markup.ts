import { picture } from '../pictures/address.ts'
import type { Expert } from './catalog.ts'
import type { Subject } from './subject.ts'

export const paragraph = (text: string) => `<p>${text}</p>`
export const heading = (text: string) => `<h5>${text}</h5>`
const itemsOf = (items: readonly string[]) => items.map((item) => `<li>${item}</li>`).join('')
export const listed = (items: readonly string[]) => `<ol>${itemsOf(items)}</ol>`
export const bulleted = (items: readonly string[]) => `<ul>${itemsOf(items)}</ul>`
/** Only a headline says what the text beside the picture doesn't. */
const image = ({ art }: Pick<Subject, 'art'>, seed: number, headline = '') =>
  `<img class="fr-dib" alt="${headline}" src="${picture('wide', art, seed, headline).o}">`
const more = (subject: Subject, seed: number) =>
  `<a href="/search_result?searchWord=${subject.name}">${image(subject, seed, `更多${subject.name}内容`)}</a>`
export const figure = (...given: Parameters<typeof image>) => paragraph(image(...given))

export const warning = ({ alarm }: Subject): string =>
  heading('什么时候该就医') + paragraph(`<strong>${alarm}</strong>`)

/** The body of an article, in the markup of the service's editor; some have more pictures, the last of which leads on. */
export const article = (subject: Subject, lead: string, seed: number): string =>
  [
    paragraph(lead),
    heading(`${subject.name}，先弄清为什么`),
    paragraph(subject.why),
    figure(subject, seed),
    heading('可以这样做'),
    listed(subject.tips),
    ...(seed % 3 ? [figure(subject, seed + 1), figure(subject, seed + 2)] : []),
    warning(subject),
    seed % 3 && paragraph(more(subject, seed + 3)),
    paragraph('本文仅供健康科普，不能代替医生的诊断和治疗建议。'),
  ]
    .filter(Boolean)
    .join('')

export const introduction = ({ why, tips }: Subject, lead = '', lessons: { title: string }[] = []): string =>
  [
    lead && paragraph(lead),
    paragraph(why),
    heading('你将学到'),
    listed(lessons.length > 0 ? lessons.map(({ title }) => title) : tips),
  ].join('')

export const profile = ({ name, position, field }: Expert): string =>
  [
    paragraph(`${name}，${position}。${field}。`),
    paragraph('从业十余年，坚持用听得懂的话讲清楚每一个健康问题。'),
  ].join('')
