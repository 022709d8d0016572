import { testShell } from './test_shell'

interface Sent {
  method: string
  /** The fields of the form or of the record in the body. */
  body: Record<string, unknown>
}

/**
 * Answers what the page under test asks the service, until the next `restart`. `dataOf` gets the path below the
 * service's root, the query, and what was sent. Without data a request fails; a promise of data answers late.
 */
export function serve(dataOf: (path: string, query: URLSearchParams, sent: Sent) => unknown): void {
  testShell().use({
    http: async ({ url, method, data: sent }, callback) => {
      const { pathname, searchParams } = new URL(url)
      const body = { ...sent?.values, ...(sent?.body as object) }
      const data = await dataOf(pathname.replace('/api/common/v1/', ''), searchParams, { method, body })
      if (data) callback({ statusCode: 200, body: { code: 200, data } })
      else callback(undefined, { code: 0 })
    },
  })
}
