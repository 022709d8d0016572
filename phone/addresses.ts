import { ownName } from './store'

/** Where the path roots of the app lie for its pages. Phones on one server keep their files apart. */
const root = (name: string) => new URL(name, document.baseURI).pathname
const own = (name: string) => root(`${name}/${ownName}`)
export const directories = { widget: root('widget'), fs: own('fs'), cache: own('cache'), box: own('box') }

export interface PageAddress {
  href: string
  /** A web page that is not the app's own. */
  foreign: boolean
}

const isWebAddress = (url: string) => URL.canParse(url) && /^https?:$/.test(new URL(url).protocol)

/**
 * Finds a page: one of the app's package, or a page of the web. A path that leads out of the package is a web
 * page beside it, such as those of the service; whatever else there is counts as a name in the package. What is
 * judged here is the very address that opens.
 */
export function addressOf(url: string): PageAddress {
  const isWhole = isWebAddress(url)
  const path =
    isWhole || url.startsWith('/') ? url : `${directories.widget}/${url.replace(/^widget:\/+/, '')}`
  const { href, origin, pathname } = new URL(path, document.baseURI)
  const isOwn = !isWhole && origin === location.origin && pathname.startsWith(`${directories.widget}/`)
  return { href, foreign: !isOwn }
}
