export type Post = (work: () => void) => void

/** Runs pieces of work one by one, in the order given, each as a step of its own after the running script. */
export function createTasks(): Post {
  const waiting: (() => void)[] = []
  const channel = new MessageChannel()
  channel.port1.addEventListener('message', () => waiting.shift()?.())
  channel.port1.start()
  return (work) => {
    waiting.push(work)
    channel.port2.postMessage(null)
  }
}
