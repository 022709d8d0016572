import type { Shell } from '@/packages/shell/contract'
import { keepKeysFrom } from './focus'
import type { Settings } from './settings'

/** Milliseconds until the launch picture goes, even if the app never says that it is ready. */
const longestLaunch = 6000

export const part = <Kind extends HTMLElement = HTMLElement>(name: string): Kind => {
  const found = document.querySelector<Kind>(`#${name}`)
  if (!found) throw new Error(`The phone's document has no #${name}.`)
  return found
}

/** Keeps the keyboard out of what lies beneath a question, the phone's album or the like, or its home screen. */
export function keepKeysInFront(): void {
  const layers = [...part('screen').querySelectorAll<HTMLElement>(':scope > :not([hidden])')]
  const front = layers.findLastIndex(
    (layer) => layer.matches('#home') || layer.querySelector('.cover, .dialog'),
  )
  keepKeysFrom(layers, (_layer, place) => place < front)
}

/** The phone around the app: its size on the desk, status bar, launch picture and home screen. */
export class Body {
  private readonly launch = part('launch')

  constructor(settings: Settings) {
    document.body.classList.toggle('bare', settings.bare)
    if (settings.page || settings.launch === 'off') this.launch.hidden = true
    else setTimeout(() => this.removeLaunchView({ duration: 300 }), longestLaunch)
    if (settings.bare) return
    addEventListener('resize', () => this.fit())
    this.fit()
    this.tick()
  }

  removeLaunchView({ duration }: Parameters<Shell['removeLaunchView']>[0]): void {
    if (this.launch.hidden) return
    const fading = this.launch.animate({ opacity: 0 }, { duration, fill: 'forwards' })
    fading.addEventListener('finish', () => (this.launch.hidden = true))
  }

  setStatusBar({ style, color }: Parameters<Shell['setStatusBar']>[0]): void {
    part('status').classList.toggle('light', style === 'light')
    part('status').style.background = color
  }

  /** The app holds the screen upright or sideways, or ("auto") lets it follow the phone. */
  setOrientation({ orientation }: Parameters<Shell['setScreenOrientation']>[0]): void {
    const { classList } = document.body
    classList.toggle('upright', orientation === 'portrait_up')
    classList.toggle('sideways', orientation === 'auto_landscape')
    if (orientation !== 'auto') classList.remove('turned')
    this.fit()
  }

  /** Turns the phone on the desk; one that is held in a hand is turned by its user. */
  turn(): void {
    document.body.classList.toggle('turned')
    this.fit()
  }

  /** Whether the app itself holds the screen upright or sideways. */
  get isHeld(): boolean {
    return document.body.matches('.upright, .sideways')
  }

  get isAtHome(): boolean {
    return !part('home').hidden
  }

  showHome(): void {
    part('home').hidden = false
    keepKeysInFront()
  }

  leaveHome(): void {
    part('home').hidden = true
    keepKeysInFront()
  }

  private fit(): void {
    if (document.body.classList.contains('bare')) return
    const { offsetHeight, offsetWidth } = part('body')
    const scale = Math.min(1, (innerHeight - 32) / offsetHeight, (innerWidth - 32) / offsetWidth)
    part('body').style.transform = scale < 1 ? `scale(${scale})` : ''
  }

  private tick(): void {
    const now = new Date()
    const time = now.toLocaleTimeString('zh-CN', { hour: 'numeric', minute: '2-digit', hour12: false })
    part('status').querySelector('time')!.textContent = time
    setTimeout(() => this.tick(), 60_000 - (now.getTime() % 60_000))
  }
}
