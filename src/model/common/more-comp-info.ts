import { shallowRef, watch, type ShallowRef } from 'vue'

export interface SectionTitle {
  title: string
  /** "comments" shows the count; the others choose the mark before the title. */
  type: string
  /** The text of the link at the right; without one there is no link. */
  tipsMsg?: string
  commentsNum?: number | string
}

/** What a section title says, as it was when the record was made. */
export class moreCompInfoObj {
  private readonly content: SectionTitle

  constructor(content: SectionTitle) {
    this.content = { ...content }
  }

  getTitle() {
    return this.content.title
  }

  getType() {
    return this.content.type
  }

  getTipsMsg() {
    return this.content.tipsMsg
  }

  getCommentsNum() {
    return this.content.commentsNum || 0
  }
}

/** The record of a title bar. Of what may change later it follows the count alone. */
export function useSectionTitle(content: () => SectionTitle): ShallowRef<moreCompInfoObj> {
  const record = shallowRef(new moreCompInfoObj(content()))
  watch(
    () => content().commentsNum,
    () => (record.value = new moreCompInfoObj(content())),
  )
  return record
}
