import type { PageWindow } from './page'

const isHeard = (media: HTMLMediaElement) => !media.paused && !media.muted && media.volume > 0

/**
 * A phone lets one film or track sound at a time: whatever begins pauses what sounded before, in any window. Nothing
 * goes on again by itself.
 */
export class Sound {
  private source: object | undefined
  private silence = () => {}
  private isOfPage = false

  constructor() {
    // The phone can't look into web pages: those of the service say that their film begins, and hear when it has to stop.
    addEventListener('message', ({ source, data }) => {
      if (source && data === 'sounds')
        this.take(source, true, () => source.postMessage('silence', { targetOrigin: '*' }))
    })
  }

  /** To be told of all that begins, or is no longer muted. */
  begins(media: HTMLMediaElement, isOfPage = false): void {
    if (isHeard(media)) this.take(media, isOfPage, () => isHeard(media) && media.pause())
  }

  /** Leaves only what the phone itself plays. */
  silencePages(): void {
    if (this.isOfPage) this.silence()
  }

  /** Hears the films of a page. Their events don't bubble, and "playing" would come again after each stall. */
  hear(view: PageWindow): void {
    for (const event of ['play', 'volumechange'])
      view.addEventListener(
        event,
        ({ target }) => target instanceof view.HTMLMediaElement && this.begins(target, true),
        true,
      )
  }

  private take(source: object, isOfPage: boolean, silence: () => void): void {
    if (source === this.source) return
    this.silence()
    this.source = source
    this.silence = silence
    this.isOfPage = isOfPage
  }
}
