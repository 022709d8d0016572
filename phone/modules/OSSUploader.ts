import { fileAddress } from '../files'
import { openFilm, stillOf } from '../films'
import type { ModuleTools, PhoneModule } from './module'

/** A real object storage makes stills of its films by itself. The stand-in can't, so the phone sends one. */
async function sendStill(url: string, film: string): Promise<void> {
  await fetch(`${url}?x-oss-process`, { method: 'PUT', body: await stillOf(await openFilm(film)) })
}

export const OSSUploader = ({ http, online }: ModuleTools): PhoneModule<'OSSUploader'> => ({
  upload: async ({ bucket, name, path }, answer) => {
    const url = `service/${bucket}/${name}`
    // The film is uploaded even if there is no still of it.
    if (online()) await sendStill(url, fileAddress(path)).catch(() => undefined)
    const options = {
      tag: url,
      url,
      method: 'put',
      headers: {},
      data: { stream: path },
      cache: false,
      timeout: 300,
      dataType: 'text',
      report: true,
    } as const
    http(options, (result, error) => {
      const { status, progress, statusCode = 0 } = result ?? {}
      if (error) answer(undefined, error)
      else if (status !== 1) answer({ eventType: 'onProgress', progress })
      else if (statusCode < 300) answer({ success: true, eventType: 'onComplete' })
      else answer(undefined, { code: statusCode, msg: '存储拒绝了文件' })
    })
  },
})
