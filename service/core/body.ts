import type { IncomingMessage } from 'node:http'
import type { Upload } from './call.ts'
import { type Fields, fieldsOf } from './fields.ts'
import { refuse } from './refusal.ts'

export async function bytesOf(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk as Buffer)
  return Buffer.concat(chunks)
}

function readJSON(text: string): Fields {
  try {
    const read: unknown = JSON.parse(text)
    if (read && typeof read === 'object' && !Array.isArray(read)) return fieldsOf(Object.entries(read))
  } catch {
    // Not JSON: refused like any other text that is no record.
  }
  return refuse('请求格式错误')
}

/** The fields of a form, a multipart form or a JSON record, and the file that came with them. */
export async function readBody(request: IncomingMessage): Promise<{ fields: Fields; upload?: Upload }> {
  const type = request.headers['content-type'] ?? ''
  const bytes = await bytesOf(request)
  if (!bytes.length) return { fields: {} }
  if (type.startsWith('application/json')) return { fields: readJSON(bytes.toString()) }
  if (!/^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(type)) return { fields: {} }
  const body = new Response(new Uint8Array(bytes), { headers: { 'content-type': type } })
  const form = await body.formData().catch(() => refuse('请求格式错误'))
  const fields = fieldsOf(form)
  const { file } = fields
  if (!(file instanceof Blob)) return { fields }
  return {
    fields: { ...fields, file: file.type },
    upload: { type: file.type, bytes: new Uint8Array(await file.arrayBuffer()) },
  }
}
