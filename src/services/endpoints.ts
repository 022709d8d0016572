import { BasisClient, type Params } from './basisClient'
import type { Answer } from './envelope'

/** The fields that ask for one page of a list. */
export type Paging = 'limit' | 'page'

/** One call of the service: takes the fields that it knows, gives the service's envelope. */
export type Endpoint<Field extends string, Data> = (params?: {
  [field in Field]?: unknown
}) => Answer<Data>

const client = new BasisClient()

const encode = (value: unknown) =>
  encodeURIComponent(String(value ?? '')).replace(
    /[!'()*]/g,
    (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`,
  )

/** Fills the placeholders in braces; a parameter that went into the path is not sent once more. */
function fillPath(path: string, params: Params): [path: string, rest: Params] {
  const rest = { ...params }
  const filled = path.replace(/\{(\w+)\}/g, (_placeholder, name: string) => {
    delete rest[name]
    return encode(params[name])
  })
  return [`/api/common/v1/${filled}`, rest]
}

/** Makes the word that tables of endpoints write before a path, such as `get<'id'>('video/detail')`. */
const endpoint =
  (send: <Data>(url: string, params: Params) => Answer<Data>) =>
  <Field extends string = never, Data = unknown>(path: string): Endpoint<Field, Data> =>
  (params: Params = {}) =>
    send(...fillPath(path, params))

export const get = endpoint((url, params) => client.simpleGet(url, params))
export const remove = endpoint((url, params) => client.makeJSONRequest(url, 'DELETE', params))
export const postForm = endpoint((url, params) => client.postForm(url, params))
export const postJSON = endpoint((url, params) => client.postJSON(url, params))

/** Seconds that a photo may take on a weak line. */
const uploadTime = 120

/** Sends the local file that `file` names; the other fields travel beside it, in the query. */
export const upload = endpoint((url, { file, ...query }) => {
  console.info(url, { file, ...query })
  return client.makeJSONRequest(url, 'POST', query, (request) =>
    request.timeout(uploadTime).attach('file', file as string),
  )
})
