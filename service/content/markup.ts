import { picture } from '../pictures/address.ts'
import type { Expert } from './catalog.ts'
import type { Subject } from './subject.ts'

export const paragraph = (text: string) => `<p>${text}</p>`
const heading = (text: string) => `<h5>${text}</h5>`
export const listed = (items: readonly string[]) =>
  `<ol>${items.map((item) => `<li>${item}</li>`).join('')}</ol>`
export const figure = (subject: Pick<Subject, 'name' | 'art'>, seed: number) =>
  `<p><img class="fr-dib" alt="${subject.name}" src="${picture('wide', subject.art, seed).o}"></p>`

/** The body of an article, in the markup of the service's editor. */
export const article = (subject: Subject, lead: string, seed: number): string =>
  [
    paragraph(lead),
    heading(`${subject.name}，先弄清为什么`),
    paragraph(subject.why),
    figure(subject, seed),
    heading('可以这样做'),
    listed(subject.tips),
    heading('什么时候该就医'),
    paragraph(`<strong>${subject.alarm}</strong>`),
    paragraph('本文仅供健康科普，不能代替医生的诊断和治疗建议。'),
  ].join('')

export const introduction = (subject: Subject, lead = ''): string =>
  [lead && paragraph(lead), paragraph(subject.why), heading('你将学到'), listed(subject.tips)].join('')

export const profile = ({ name, position, field }: Expert): string =>
  [
    paragraph(`${name}，${position}。${field}。`),
    paragraph('从业十余年，坚持用听得懂的话讲清楚每一个健康问题。'),
  ].join('')
