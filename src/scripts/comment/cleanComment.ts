import { markupOfText } from '@/scripts/markup/sanitizeMarkup'
import { emojiList } from './emoji'

const unseen = 'script, style, title, noscript'
const ownLine =
  'address, article, aside, blockquote, dd, div, dl, dt, figure, footer, form, h1, h2, h3, h4, h5, h6, header, hr, li, main, nav, ol, p, pre, section, table, tr, ul'

/** Leaves of any markup what a comment may hold: text, lines, mentions and the app's own emoji. */
export function cleanComment(markup: string): string {
  const emojis = new Map(
    emojiList().map(({ imgUrl, domImg }) => [new URL(imgUrl, document.baseURI).href, domImg]),
  )
  let comment = ''
  let lineEnded = false

  const add = (content = '') => {
    if (!content) return
    comment += lineEnded && comment ? `<br>${content}` : content
    lineEnded = false
  }
  const atLineStart = () => lineEnded || !comment || comment.endsWith('<br>')
  const endLine = () => (lineEnded = !atLineStart() || lineEnded)

  const read = (node: Node): void => {
    if (node instanceof Text) {
      const text = node.data.replace(/[\t\n\r ]+/g, ' ')
      // A blank between two blocks only lays out the source.
      if (text !== ' ' || !atLineStart()) add(markupOfText(text))
    } else if (node instanceof HTMLBRElement) {
      add('<br>')
    } else if (node instanceof HTMLImageElement) {
      add(emojis.get(node.src))
    } else if (node instanceof Element && !node.matches(unseen)) {
      const person = node.matches('span[id^=user_]') && node.getAttribute('at_id')
      if (person) {
        add(
          `<span id="${markupOfText(node.id)}" at_id="${markupOfText(person)}">${markupOfText(node.textContent)}</span>`,
        )
        return
      }
      const isLine = node.matches(ownLine)
      if (isLine) endLine()
      node.childNodes.forEach(read)
      if (isLine) endLine()
    }
  }
  read(new DOMParser().parseFromString(markup, 'text/html').body)
  return comment
}

/** What is pasted comes as text, unless the app's own emoji or mentions are in it. */
export function pastedComment(pasted: DataTransfer): string {
  const text = pasted.getData('text/plain')
  const comment = cleanComment(pasted.getData('text/html'))
  return !text || /<(img|span)/.test(comment) ? comment : markupOfText(text).replace(/\r\n?|\n/g, '<br>')
}
