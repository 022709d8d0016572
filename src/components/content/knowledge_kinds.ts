import DrugNameCard from '@/components/common/drug_name_card_comp.vue'
import { openKnowledge } from '@/scripts/knowledge/knowledge'
import { entryOf, type KnowledgeKind } from '@/services/models/disease/knowledge'
import type { ContentKind } from './content_kinds'

const kindOf = (kind: KnowledgeKind): ContentKind => ({
  mapper: entryOf[kind],
  card: DrugNameCard,
  takes: 'drugData',
  settings: { showType: 'weight500', showMore: true },
  lined: true,
  listen: ({ id }) => ({ clickInfo: () => openKnowledge(kind, id) }),
})

/** Apart from the other kinds, whose cards and players their pages would load for nothing. */
export const knowledgeKinds = {
  sickness: kindOf('sickness'),
  symptom: kindOf('symptom'),
  drug: kindOf('drug'),
} satisfies Record<KnowledgeKind, ContentKind>
