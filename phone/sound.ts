import type { PageWindow } from './page'

const isHeard = (media: HTMLMediaElement) => !media.paused && !media.muted && media.volume > 0

/**
 * A phone lets one film or track sound at a time: whatever begins pauses what sounded before, in any window. Nothing
 * goes on again by itself.
 */
export class Sound {
  private sounding: HTMLMediaElement | undefined

  /** To be told of all that begins, or is no longer muted. */
  take(media: HTMLMediaElement): void {
    if (media === this.sounding || !isHeard(media)) return
    if (this.sounding && isHeard(this.sounding)) this.sounding.pause()
    this.sounding = media
  }

  /** Hears the films of a page. Their events don't bubble, and "playing" would come again after each stall. */
  hear(view: PageWindow): void {
    for (const event of ['play', 'volumechange'])
      view.addEventListener(
        event,
        ({ target }) => target instanceof view.HTMLMediaElement && this.take(target),
        true,
      )
  }
}
