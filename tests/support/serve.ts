import { testShell } from './test_shell'

/**
 * Answers what the page under test asks the service, until the next `restart`. `dataOf` gets the path below the
 * service's root, and the query. Without data a request fails; a promise of data answers late.
 */
export function serve(dataOf: (path: string, query: URLSearchParams) => unknown): void {
  testShell().use({
    http: async ({ url }, callback) => {
      const { pathname, searchParams } = new URL(url)
      const data = await dataOf(pathname.replace('/api/common/v1/', ''), searchParams)
      if (data) callback({ statusCode: 200, body: { code: 200, data } })
      else callback(undefined, { code: 0 })
    },
  })
}
