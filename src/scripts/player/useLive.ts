import { onScopeDispose, reactive } from 'vue'

/** The seconds of a live: those since it began, and those that may still be watched. Both stop while it does. */
export function useLive(options: { isFlowing: () => boolean; onOver: () => void }) {
  let timer: ReturnType<typeof setInterval> | undefined
  const live = reactive({ elapsed: 0, left: 0 })
  const stop = () => clearInterval(timer)

  function start({ beganAt, trial = 0 }: { beganAt?: number; trial?: number }) {
    stop()
    const began = beganAt || Math.round(Date.now() / 1000)
    live.left = trial
    timer = setInterval(() => {
      if (!options.isFlowing()) return
      live.elapsed = Math.round(Date.now() / 1000) - began
      if (trial <= 0) return
      live.left -= 1
      if (live.left > 0) return
      trial = 0
      options.onOver()
    }, 1000)
  }

  onScopeDispose(stop)
  return { live, start, stop }
}
