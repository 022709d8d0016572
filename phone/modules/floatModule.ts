import type { ModuleTools, PhoneModule, Values } from './module'

/** How a tap is reported. */
const taps = { picture: 1, play: 2, pause: 3, close: 4 }

const signs = {
  play: '<svg viewBox="0 0 24 24"><path d="M7 4.5v15l13-7.5z" /></svg>',
  pause: '<svg viewBox="0 0 24 24"><path d="M6 5h4.2v14H6zM13.8 5H18v14h-4.2z" /></svg>',
  close: '<svg viewBox="0 0 24 24"><path d="M5 5l14 14M19 5 5 19" /></svg>',
}

const pixels = (length: unknown) => `${Number(length) || 0}px`

/** The small control of a sound, over all windows: one at a time. */
export const floatModule = ({ top }: ModuleTools): PhoneModule => {
  let float: HTMLElement | undefined
  const close = () => float?.remove()

  const setPlaying = (playing: boolean) => {
    const button = float?.querySelector<HTMLElement>('.float-switch')
    if (!button) return
    button.innerHTML = playing ? signs.pause : signs.play
    button.ariaLabel = playing ? '暂停' : '播放'
    button.dataset.tap = playing ? 'pause' : 'play'
  }

  return {
    openFloat: ({ bg, radius, state, avatar, rect }, answer, page) => {
      close()
      const { x, y, w, h } = (rect ?? {}) as Values
      float = document.createElement('div')
      float.className = 'float'
      Object.assign(float.style, {
        left: pixels(x),
        top: pixels(y),
        width: pixels(w),
        height: pixels(h),
        borderRadius: pixels(radius),
        background: String(bg ?? ''),
      })
      float.innerHTML = `
        <button class="float-picture" data-tap="picture" aria-label="封面"><img alt="" /></button>
        <button class="float-switch"></button>
        <button class="float-close" data-tap="close" aria-label="关闭">${signs.close}</button>`
      const picture = float.querySelector('img')
      if (picture && avatar) picture.src = String(avatar)
      float.addEventListener('click', ({ target }) => {
        const tap = target instanceof Element && target.closest('button')?.dataset.tap
        if (tap) answer({ clickType: taps[tap as keyof typeof taps] })
      })
      setPlaying(state !== 1)
      top.append(float)
      const opened = float
      page.gone.addEventListener('abort', () => opened.remove())
    },
    changeState: ({ state }) => setPlaying(state !== 1),
    close,
  }
}
