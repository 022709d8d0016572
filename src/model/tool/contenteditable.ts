export interface Person {
  id: number | string
  name: string
}

/** What a released key has done. */
export interface KeyReport {
  type?: 'deleteAtPerson' | 'canCharacter'
  /** The character that begins a mention stands before the caret, whose place in the box comes with it. */
  status?: boolean
  cursorPosition?: { left: number; top: number; height: number }
}

/** Makes an element a box for text, emoji and mentions of persons. */
export class ContenteditableBox {
  readonly personList: Person[] = []
  /** Where the writing was last. Once the box has lost the focus, the page's own selection may be anywhere. */
  private last = document.createRange()

  /** The character is the one that users begin a mention with. */
  constructor(
    private readonly element: HTMLElement,
    private readonly character = '@',
  ) {
    element.setAttribute('contenteditable', 'true')
    document.addEventListener('selectionchange', () => this.followCaret())
  }

  getCurrentContent(): string {
    return this.element.innerHTML
  }

  /** Pictures count as one character each, but not those on later lines, which lie in elements of their own. */
  getContentTextLength(): number {
    return this.element.textContent.length + this.element.querySelectorAll(':scope > img').length
  }

  clearCurrentContent(): void {
    this.element.replaceChildren()
  }

  clearHtmlLabelStyleAttr(): void {
    for (const styled of this.element.querySelectorAll('[style]')) styled.removeAttribute('style')
  }

  /** Goes on where the caret was last. */
  focus(): void {
    const { caret } = this
    this.element.focus({ preventScroll: true })
    const selection = getSelection()
    selection?.removeAllRanges()
    selection?.addRange(caret)
    this.showCaret()
  }

  /** The keyboard goes down, so that more emoji can be chosen. */
  insertEmoji({ domImg }: { domImg: string }): void {
    this.element.blur()
    this.insetHtmlDom(domImg)
  }

  insetHtmlDom(markup: string): void {
    const template = document.createElement('template')
    template.innerHTML = markup
    this.insert(template.content)
  }

  /** Puts a mention in the place of the character that asked for it. */
  addAtPerson({ id, name }: Person): void {
    const mention = document.createElement('span')
    mention.id = `user_${this.personList.length}`
    mention.setAttribute('at_id', String(id))
    mention.textContent = `@${name}`
    const { endContainer: node, endOffset: end } = this.caret
    if (node instanceof Text && end > 0) node.deleteData(end - 1, 1)
    const both = document.createDocumentFragment()
    both.append(mention, '\u00a0')
    this.insert(both)
    this.focus()
    this.personList.push({ id, name })
  }

  delAtPersonListById(id: unknown): { el: Person; index: number } | false {
    const index = this.personList.map((person) => String(person.id)).lastIndexOf(String(id))
    const [el] = index < 0 ? [] : this.personList.splice(index, 1)
    return el ? { el, index } : false
  }

  /** Hears of every released key. A mention that a backspace reaches goes as a whole. */
  listenInputCharacterStatus(listener: (report: KeyReport) => void): void {
    this.element.addEventListener('keyup', ({ key }) => {
      // After a quick tap of a key, this may come before the "selectionchange" that tells where the caret is.
      this.followCaret()
      listener(key === 'Backspace' ? this.deleteMention() : this.findCharacter())
    })
  }

  /**
   * Where insertions go: to the end, before the user has set a caret or after the box has been moved in the page.
   */
  private get caret(): Range {
    if (!this.element.contains(this.last.commonAncestorContainer)) {
      this.last.selectNodeContents(this.element)
      this.last.collapse()
    }
    return this.last
  }

  private followCaret(): void {
    const selection = getSelection()
    if (document.activeElement !== this.element || !selection?.rangeCount) return
    const range = selection.getRangeAt(0)
    if (this.element.contains(range.commonAncestorContainer)) this.last = range.cloneRange()
  }

  private insert(content: DocumentFragment): void {
    const { caret } = this
    caret.deleteContents()
    caret.insertNode(content)
    caret.collapse()
    this.showCaret()
  }

  private showCaret(): void {
    const { caret, element } = this
    const before = document.createRange()
    before.setStart(element, 0)
    before.setEnd(caret.endContainer, caret.endOffset)
    const end = element.getBoundingClientRect().top + element.clientTop + element.clientHeight
    element.scrollTop += Math.max(before.getBoundingClientRect().bottom - end, 0)
  }

  private deleteMention(): KeyReport {
    const mention = this.caret.endContainer.parentElement?.closest('span[id*=user_]')
    if (!mention) return {}
    const id = mention.getAttribute('at_id')
    // The backspace has deleted only the space behind the mention, which is still whole.
    if (
      this.personList.some((person) => String(person.id) === id && mention.textContent === `@${person.name}`)
    )
      return {}
    this.delAtPersonListById(id)
    mention.remove()
    return { type: 'deleteAtPerson' }
  }

  private findCharacter(): KeyReport {
    const { endContainer: node, endOffset: end } = this.caret
    if (!(node instanceof Text) || end < 1 || node.data[end - 1] !== this.character) return { status: false }
    const before = document.createRange()
    before.setStart(node, end - 1)
    before.setEnd(node, end)
    const { right, top, height } = before.getBoundingClientRect()
    const box = this.element.getBoundingClientRect()
    const cursorPosition = { left: right - box.left, top: top - box.top, height }
    return { status: true, cursorPosition, type: 'canCharacter' }
  }
}
