import { shell } from '@/packages/shell'

const taps = { 1: 'avatar', 2: 'play', 3: 'pause', 4: 'close' } as const
export type FloatTap = (typeof taps)[keyof typeof taps]

const size = { w: 70, h: 40 }
const stateOf = (isPlaying: boolean) => (isPlaying ? 0 : 1)

/** The small control of the background sound, which the phone lays over all windows. */
export class FloatModule {
  private readonly module = shell.nativeModule('floatModule')

  /** Shows it with a picture. */
  open(avatar: string | undefined, onTap: (tap?: FloatTap) => void): void {
    const rect = { x: Math.round(window.innerWidth - size.w - 10), y: 80, ...size }
    this.module?.openFloat({ bg: '#86C730', state: stateOf(true), radius: 100, avatar, rect }, (tap) =>
      onTap(tap && taps[tap.clickType]),
    )
  }

  setPlayStatus(isPlaying: boolean): void {
    this.module?.changeState({ state: stateOf(isPlaying) })
  }

  close(): void {
    this.module?.close()
  }
}

export const floatModule = new FloatModule()
