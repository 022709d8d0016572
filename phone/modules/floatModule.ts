import type { ModuleTools, PhoneModule } from './module'

/** How a tap is reported. */
const taps = { picture: 1, play: 2, pause: 3, close: 4 } as const

const signs = {
  play: '<svg viewBox="0 0 24 24"><path d="M7 4.5v15l13-7.5z" /></svg>',
  pause: '<svg viewBox="0 0 24 24"><path d="M6 5h4.2v14H6zM13.8 5H18v14h-4.2z" /></svg>',
  close: '<svg viewBox="0 0 24 24"><path d="M5 5l14 14M19 5 5 19" /></svg>',
}

const pixels = (length: number | 'auto') => `${Number(length) || 0}px`

/** A press that moves further drags the control, and is no tap. */
const slop = 8
/** Pixels at the sides, and above, for the cross that sticks out of the control's corner. */
const side = 10
const above = 18

/** Lets a finger or the mouse drag the control. `move` gets its new place, in pixels of the phone's screen. */
function makeDraggable(float: HTMLElement, move: (x: number, y: number) => void): void {
  let grip = { x: 0, y: 0 }
  let dragged = false
  float.addEventListener('pointerdown', ({ target, pointerId, offsetX, offsetY }) => {
    const held = target as Element
    held.setPointerCapture(pointerId)
    grip = { x: offsetX, y: offsetY }
    dragged = false
  })
  float.addEventListener('pointermove', ({ target, pointerId, offsetX, offsetY }) => {
    const held = target as Element
    if (!held.hasPointerCapture(pointerId)) return
    // Counted from what is held, which moves along: so it doesn't matter how the phone is drawn or turned.
    const x = offsetX - grip.x
    const y = offsetY - grip.y
    dragged ||= Math.hypot(x, y) > slop
    if (dragged) move(float.offsetLeft + x, float.offsetTop + y)
  })
  // Chromium would take the drag for a flick, and refuse the next tap.
  float.addEventListener('touchmove', (event) => dragged && event.preventDefault(), { passive: false })
  const refuse = (event: MouseEvent) => {
    // A key's click has no count.
    if (dragged && event.detail > 0) event.stopPropagation()
  }
  float.addEventListener('click', refuse, { capture: true })
  // As part of the phone, it leaves the keyboard to whoever writes in the app.
  float.addEventListener('mousedown', (event) => event.preventDefault())
}

/** The small control of a sound, over all windows: one at a time. */
export const floatModule = ({ top: screen, settings }: ModuleTools): PhoneModule<'floatModule'> => {
  let float: HTMLElement | undefined
  /** Where the user has dragged it: the next sound's control opens there, too. */
  let chosen: { x: number; y: number } | undefined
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
      const { x, y, w, h } = rect
      const opened = document.createElement('div')
      float = opened
      float.className = 'float'
      // By styles, it stays on a screen that becomes smaller.
      const highest = Math.max(above, settings.top)
      const place = (left: number, top: number) =>
        Object.assign(opened.style, {
          left: `clamp(${side}px, ${pixels(left)}, 100% - ${pixels(w)} - ${side}px)`,
          top: `clamp(${highest}px, ${pixels(top)}, 100% - ${pixels(h)} - ${settings.bottom}px)`,
        })
      place(chosen?.x ?? x, chosen?.y ?? y)
      makeDraggable(float, (left, top) => {
        chosen = { x: left, y: top }
        place(left, top)
      })
      Object.assign(float.style, {
        width: pixels(w),
        height: pixels(h),
        borderRadius: pixels(radius),
        background: bg,
      })
      float.innerHTML = `
        <button class="float-picture" data-tap="picture" aria-label="封面"><img alt="" /></button>
        <button class="float-switch"></button>
        <button class="float-close" data-tap="close" aria-label="关闭">${signs.close}</button>`
      const picture = float.querySelector('img')
      if (picture && avatar) picture.src = avatar
      float.addEventListener('click', ({ target }) => {
        const tap = target instanceof Element && target.closest('button')?.dataset.tap
        if (tap) answer({ clickType: taps[tap as keyof typeof taps] })
      })
      setPlaying(state !== 1)
      screen.append(float)
      page.gone.addEventListener('abort', () => opened.remove())
    },
    changeState: ({ state }) => setPlaying(state !== 1),
    close,
  }
}
