import type { Component } from 'vue'
import { patchById, type Change } from '@/scripts/list/patch'
import { contentKinds, type ContentItem, type ContentKind } from './content_kinds'

interface BlockHead {
  /** Tells the block from all others on its page. */
  type: string
  title?: string
  /** Stands in the middle over the items, in place of a title. */
  heading?: string
}
export interface CardBlock extends BlockHead {
  kind: ContentKind
  /** The cards stand in one row, which scrolls sideways. */
  strip?: boolean
}
export interface OwnBlock extends BlockHead {
  /** Shows the `items` by itself, with the `rules` of their buttons. */
  view: Component
}

/** A part of a page with items of one kind. */
export type ContentBlock = (CardBlock | OwnBlock) & { items: readonly ContentItem[] }

/** How posts stand among other blocks. */
export const postBlock: CardBlock = {
  type: 'healthCircle',
  heading: '健康圈圈',
  kind: contentKinds.dynamic,
}

/** Changes one item of a block, and leaves the others and their cards alone. */
export const inBlock =
  (id: unknown, change: Change<ContentItem>) =>
  ({ items }: Pick<ContentBlock, 'items'>) => ({ items: patchById(items, id, change) })
