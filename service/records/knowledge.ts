import type { Entry } from '../content/knowledge/catalog.ts'
import { kindNames } from '../content/knowledge/sections.ts'
import { pick } from '../core/lists.ts'
import { film, picture } from '../pictures/address.ts'
import type { World } from '../state/world.ts'
import type { Visitor } from './people.ts'

const day = 86_400

/** Which films and recordings an entry has, by the titles of the sections that they belong to. */
const media: [titles: string, type: 'video' | 'audio'][][] = [
  [
    ['概述,预防', 'video'],
    ['概述', 'video'],
    ['预防', 'audio'],
  ],
  [],
  [['概述', 'video']],
  [],
  [['预防', 'audio']],
  [],
]

/** An entry as every list has it. */
export function knowledgeFor({ marks, now }: World, visitor: Visitor) {
  return ({ id, kind, name, keywords, summary, category, art, sections }: Entry) => {
    const flag = (deed: string) => marks.flag(`${deed}/category`, visitor?.id, id)
    const written = now() - (id % 1000) * 3 * day
    return {
      id,
      name,
      type: kindNames[kind],
      online: 1,
      category: category.name,
      // Lists have room for what it is alone: cut off, what else an overview says would mislead.
      field_data: { ...sections, 概述: summary || sections.概述 },
      // Those about which little is written yet have no picture either.
      img_urls: Array.from(
        { length: keywords || summary ? 1 + (id % 3) : 0 },
        (_, place) => picture('wide', art, id + place).o,
      ),
      media_urls: pick(media, id - 1).map(([titles, type], place) => ({
        id: id * 10 + place,
        bind_field_names: titles,
        type,
        file_url: film(art, id + place, type),
        created_time: written,
      })),
      created_time: written,
      updated_time: written,
      is_attention: flag('attention'),
      is_praise: flag('praise'),
      is_store: flag('store'),
    }
  }
}
