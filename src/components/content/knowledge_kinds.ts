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

/** In a file of their own: pages that show only these would otherwise load the cards and players of all kinds. */
export const knowledgeKinds = {
  sickness: kindOf('sickness'),
  symptom: kindOf('symptom'),
  drug: kindOf('drug'),
} satisfies Record<KnowledgeKind, ContentKind>
