import type { HttpOptions } from '@/packages/shell'
import { testShell } from './test_shell'

interface Sent {
  method: string
  /** The fields of the form or of the record in the body. */
  body: Record<string, unknown>
}

const root = '/api/common/v1/'

/**
 * Answers what the page under test asks the service, until the next `restart`. `dataOf` gets the path below the
 * service's root, the query, and what was sent. Without data a request fails; a promise of data answers late.
 */
export function serve(dataOf: (path: string, query: URLSearchParams, sent: Sent) => unknown): void {
  testShell().use({
    http: async ({ url, method, data: sent }, callback) => {
      const { pathname, searchParams } = new URL(url)
      const body = { ...sent?.values, ...(sent?.body as object) }
      const data = await dataOf(pathname.replace(root, ''), searchParams, { method, body })
      if (data) callback({ statusCode: 200, body: { code: 200, data } })
      else callback(undefined, { code: 0 })
    },
  })
}

/** An answer of the service: the envelope's fields, or an HTTP status that refuses. */
export interface GivenAnswer {
  code?: number
  message?: string
  data?: unknown
  status?: number
}

/**
 * A service that does whatever the page under test asks, until the next `restart`. The returned record changes what
 * it answers, by path; a promise answers late.
 */
export function obey(): Record<string, GivenAnswer | Promise<GivenAnswer>> {
  const answers: Record<string, GivenAnswer | Promise<GivenAnswer>> = {}
  testShell().use({
    http: async ({ url }, callback) => {
      const given = answers[new URL(url).pathname.replace(root, '')]
      const { status = 200, ...envelope } = (given instanceof Promise ? await given : given) ?? {}
      const body = { code: 200, message: 'success', data: null, ...envelope }
      if (status === 200) callback({ statusCode: 200, body })
      else callback(undefined, { statusCode: status, body })
    },
  })
  return answers
}

/** What the page under test has sent to the service: the path of each request with its form or body. */
export const sent = () =>
  testShell()
    .calls('http')
    .map(({ args }) => args[0] as HttpOptions)
    .map(({ url, data }) => ({
      path: new URL(url).pathname.replace(root, ''),
      fields: data?.values ?? data?.body,
    }))
