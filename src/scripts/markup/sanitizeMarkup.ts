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

DOMPurify.addHook('afterSanitizeAttributes', (element) => {
  const attribute = embedded[element.nodeName]
  if (attribute && !isForeignWebAddress(element.getAttribute(attribute) ?? '')) element.remove()
  // A video plays; it must not lead the whole phone away.
  else if (element.nodeName === 'IFRAME') element.setAttribute('sandbox', 'allow-scripts allow-same-origin')
})

/**
 * Makes markup of the service or its users safe to show: without scripts, event handlers and script addresses.
 * Classes, inline styles and embedded videos stay. All markup passes here on its way into a page.
 */
export const sanitizeMarkup = (markup: string): string =>
  DOMPurify.sanitize(markup, {
    ADD_TAGS: ['iframe', 'embed', 'object', 'param'],
    // It would change the whole page, not only the markup.
    FORBID_TAGS: ['style'],
    ADD_ATTR: ['allow', 'allowfullscreen', 'data', 'frameborder', 'scrolling', 'target'],
  })

/** Puts a plain text, such as a user's name, into markup as it was typed. */
export const markupOfText = (text: string): string =>
  text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)
