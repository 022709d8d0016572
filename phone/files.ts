import { directories } from './addresses'

/** Where pages and the phone itself find a file. */
export const fileAddress = (path: string): string =>
  path.replace(/^(fs|cache|box):\/+/, (_prefix, root: keyof typeof directories) => `${directories[root]}/`)

async function ask(path: string, request?: RequestInit): Promise<Response> {
  const answer = await fetch(fileAddress(path), request)
  if (!answer.ok) throw new Error(`There is no file ${path}.`)
  return answer
}

let lastStamp = 0

/** The phone's files: what pages and modules save, where pages can show it. */
export const files = {
  write: async (path: string, content: Blob): Promise<void> =>
    void (await ask(path, { method: 'PUT', body: content })),

  /** A saved file, or the content of any other address. */
  read: async (path: string): Promise<Blob> => (await ask(path)).blob(),

  clearCache: async (): Promise<void> => void (await ask('cache://', { method: 'DELETE' })),

  /** Keeps content in a file of its own, and gives its whole path. */
  async keep(content: Blob, suffix: string): Promise<string> {
    lastStamp = Math.max(Date.now(), lastStamp + 1)
    const path = `${directories.cache}/media/${lastStamp}.${suffix}`
    await files.write(path, content)
    return path
  },
}

export const suffixOf = (name: string): string => /\.(\w+)$/.exec(name)?.[1]?.toLowerCase() ?? ''
