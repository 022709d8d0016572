/** Where the path roots of the app lie for its pages. */
const root = (name: string) => new URL(name, document.baseURI).pathname
export const directories = { widget: root('widget'), fs: root('fs'), cache: root('cache'), box: root('box') }

export interface PageAddress {
  href: string
  /** A web page that is not the app's own. */
  foreign: boolean
}

/** Finds a page: one of the app's package, or any page of the web. Nothing else can be opened. */
export function addressOf(url: string): PageAddress {
  if (/^https?:/i.test(url)) return { href: url, foreign: true }
  const path = url.replace(/^widget:\/+/, '').replace(/^\/+/, '')
  const inside = `/${path}`.startsWith(directories.widget + '/')
    ? `/${path}`
    : `${directories.widget}/${path}`
  return { href: new URL(inside, document.baseURI).href, foreign: false }
}
