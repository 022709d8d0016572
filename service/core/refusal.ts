/** Ends a request with a message for the user. Status 200 with another code is how the service says no. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 400,
    readonly status = 200,
  ) {
    super(message)
  }
}

export function refuse(message: string, code?: number): never {
  throw new Refusal(message, code)
}

export function missing(message = '内容不存在或已下架'): never {
  throw new Refusal(message, 404, 404)
}

export function denied(): never {
  throw new Refusal('登录已失效，请重新登录', 403, 403)
}
