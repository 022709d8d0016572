import { pick } from '../../core/lists.ts'
import { bulleted, figure, listed, paragraph } from '../markup.ts'
import type { Subject } from '../subject.ts'
import { subjects } from '../subjects.ts'
import { signs } from './signs.ts'

export const kindNames = { sickness: '疾病', symptom: '症状', drug: '药品' }
export type Kind = keyof typeof kindNames

interface Source {
  cells: string[]
  category: { name: string; facts: string[] }
  art: string
  id: number
  /** What the articles know about the same thing; their texts are longer. */
  subject?: Subject
}
type Sections = Record<string, string>

const makers = [
  '云溪制药有限公司',
  '江畔药业股份有限公司',
  '青禾药业有限公司',
  '南岭中药厂',
  '海棠湾生物制药有限公司',
]

const sentences = (cell = '') => cell.split('；').map((text) => `${text.replace(/。$/, '')}。`)
const points = (cell = '') => bulleted(cell.split('、'))

/** What to do stands out, from the signs that call for it. */
const urgent = (text: string) => paragraph(text.replace(/^[^：]+：?/, '<strong>$&</strong>'))

/** What it is, then what must not wait: a page shows no more than the first lines until its user unfolds them. */
const overview = (what: string | undefined, hurry: string | undefined, { art, id, subject }: Source) =>
  what
    ? [
        paragraph(what),
        ...(hurry ? sentences(hurry) : []).map(urgent),
        subject && urgent(subject.alarm) + paragraph(subject.why),
        figure({ art }, id),
      ].join('')
    : ''

const advice = (prevention: string | undefined, { subject }: Source) =>
  subject || prevention ? listed(subject?.tips ?? sentences(prevention)) : ''

/** Texts by the section's name; a section whose facts are missing comes as a blank, as the editors leave it. */
const written: Record<Kind, (source: Source) => Sections> = {
  sickness(source) {
    const { cells, category, art, id, subject } = source
    const [name, others = '', what, signs, treatment, risks, prevention, hurry, department] = cells
    const [, checks] = category.facts
    return {
      概述:
        overview(what, hurry, source) +
        // The examinations of its ward tell nothing of what another department sees to.
        (what && !department
          ? paragraph(`${category.name}常做的检查有${checks}，需要做哪几项，由医生决定。`)
          : ''),
      症状要点: signs ? paragraph(`${name}常见的表现有：`) + points(signs) : '',
      治疗: treatment
        ? [
            listed(sentences(treatment)),
            subject && figure({ art }, id + 1),
            paragraph('每个人的情况不同，用药和手术请由医生当面决定。'),
          ].join('')
        : '',
      预防: advice(prevention, source),
      常见并发症: risks
        ? paragraph(`可能出现${risks}。`) + paragraph('发现和治疗得越早，越有机会避免。')
        : '',
      就诊科室: department || category.name,
      别名: others,
    }
  },

  symptom(source) {
    const [, others = '', what, causes, checks, department = '', prevention, hurry] = source.cells
    return {
      概述: overview(what, hurry, source),
      病因: causes
        ? paragraph('常见的原因有：') + points(causes) + paragraph('同样的不适，原因可能完全不同。')
        : '',
      预防: advice(prevention, source),
      诊断检查: checks ? paragraph(`医生会先做体格检查，必要时安排${checks}。`) : '',
      就诊科室: department,
      别名: others,
    }
  },

  drug({ cells, art, id }) {
    const [, what, use, dosage, effects, taboos] = cells
    return {
      概述: what ? paragraph(what) + figure({ art }, id) : '',
      适应症: use ? paragraph(`用于${use}。`) : '',
      用法用量: dosage
        ? listed(sentences(dosage)) +
          paragraph('怀孕、哺乳、给孩子用，或者正在吃别的药，先问医生或药师。请以药品说明书和医嘱为准。')
        : '',
      不良反应: effects
        ? paragraph(`${effects}。`) +
          paragraph(
            `严重过敏（${signs.allergy}），立即停药并拨打 120。只出皮疹，停药去看医生；长期用的药，当天问过医生再停。`,
          )
        : '',
      禁忌: taboos ? paragraph('有下列情况时不要使用：') + points(taboos) : '',
      生产厂家: pick(makers, id),
    }
  },
}

/** Keeps 120 and 140/90 on one line, where a page would break its lines between any two letters. */
const unbroken = (markup: string) =>
  markup.replace(/\d[\d/.]*\d(?=[^<>]*<)/g, '<span style="white-space: nowrap">$&</span>')

export function sectionsOf(kind: Kind, source: Omit<Source, 'subject'>): Sections {
  const subject = subjects.find(({ name }) => name === source.cells[0])
  return Object.fromEntries(
    Object.entries(written[kind]({ ...source, subject })).map(([name, text]) => [
      name,
      unbroken(text) || ' ',
    ]),
  )
}
