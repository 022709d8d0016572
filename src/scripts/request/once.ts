/** What is under way, each named by who does it and with what. */
const running: { doer: unknown; params: string }[] = []

/**
 * Does something, unless the same is under way: until its answer comes the page looks as before, and a second tap
 * would order, pay or send once more. `doer` is the function that does it; `params` tells one thing from another.
 */
export async function once<Result>(
  doer: unknown,
  params: unknown,
  work: () => Promise<Result>,
): Promise<Result | undefined> {
  const own = { doer, params: JSON.stringify(params) ?? '' }
  if (running.some((other) => other.doer === own.doer && other.params === own.params)) return undefined
  running.push(own)
  try {
    return await work()
  } finally {
    running.splice(running.indexOf(own), 1)
  }
}
