import DOMPurify from 'dompurify'

/** What shows another document inside the page, and the attribute that names it. */
const embedded: Record<string, string> = { IFRAME: 'src', EMBED: 'src', OBJECT: 'data' }

/** A page of the app, or anything else of the page's own origin, would reach the phone from inside a frame. */
function isForeignWebAddress(address: string): boolean {
  try {
    const { protocol, origin } = new URL(address, location.href)
    return /^https?:$/.test(protocol) && origin !== location.origin
  } catch {
    return false
  }
}

/** A frame with the look and the document of an embedded object. */
function frameOf(element: Element, address: string): Element {
  const frame = document.createElement('iframe')
  for (const { name, value } of element.attributes) {
    if (['class', 'style', 'width', 'height'].includes(name)) frame.setAttribute(name, value)
  }
  frame.src = address
  element.replaceWith(frame)
  return frame
}

/** Media that would sound by themselves get controls instead, for the user to start them. */
function leaveStartToUser(media: HTMLMediaElement) {
  if (!media.hasAttribute('autoplay') || media.hasAttribute('muted')) return
  media.removeAttribute('autoplay')
  media.setAttribute('controls', '')
}

DOMPurify.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLMediaElement) leaveStartToUser(element)
  // Comments hold their emoji without a text that a screen reader could say.
  if (element.matches('img.emoji-icon:not([alt])')) element.setAttribute('alt', '表情')
  const attribute = embedded[element.nodeName]
  if (!attribute) return
  const address = element.getAttribute(attribute) ?? ''
  if (!isForeignWebAddress(address)) return element.remove()
  // The embedded page may play its video, but not open another in place of the app: only a frame can forbid that.
  const frame = element.nodeName === 'IFRAME' ? element : frameOf(element, address)
  frame.setAttribute('sandbox', 'allow-scripts allow-same-origin')
})

/** What would lay an element over the whole page, where no box around the markup holds it. */
const topLayer = ['popover', 'popovertarget', 'popovertargetaction', 'command', 'commandfor']

/** The addresses that stay: of the web, of the app, to call or write to somebody, and those without a scheme. */
const addresses = /^(?:(?:https?|lanwei|tel|sms|mailto):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i

/** A comment could ask for a password with them, as if the app did. */
const fields = ['form', 'input', 'button', 'select', 'textarea']

/**
 * Makes markup of the service or its users safe to show: without scripts, event handlers and script addresses.
 * Classes, inline styles and embedded videos stay; `quiet` leaves out all that plays, `byUser` also all fields. All
 * markup passes here on its way into a page.
 */
export const sanitizeMarkup = (
  markup: string,
  { byUser = false, quiet = byUser }: { byUser?: boolean; quiet?: boolean } = {},
): string =>
  DOMPurify.sanitize(markup, {
    ADD_TAGS: quiet ? [] : Object.keys(embedded).map((name) => name.toLowerCase()),
    // A style would change the whole page, not only the markup; a dialog lies over it.
    FORBID_TAGS: ['style', 'dialog', ...(quiet ? ['video', 'audio'] : []), ...(byUser ? fields : [])],
    FORBID_ATTR: topLayer,
    ADD_ATTR: ['allow', 'allowfullscreen', 'data', 'frameborder', 'scrolling'],
    ALLOWED_URI_REGEXP: addresses,
  })

/** Puts a plain text, such as a user's name, into markup as it was typed. */
export const markupOfText = (text: string): string =>
  text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Whether the text holds a tag. "体重<BMI 24，血压>120" only looks as if it did. */
const hasTag = (text: string) =>
  [...text.matchAll(/<[/!]?([a-z][\w-]*)[^<>]*>/gi)].some(
    ([, name = '']) => !(document.createElement(name) instanceof HTMLUnknownElement),
  )

/** Markup of a text that was written as markup, or typed as plain text, whose lines and signs then stay. */
export const asMarkup = (text: string): string =>
  hasTag(text) ? text : text.replace(/</g, '&lt;').replace(/\r?\n/g, '<br>')
