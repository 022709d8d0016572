/*
 * Plays sounds for pages, with one player and one audio element for each page, made at its first
 * call. The browser's media events are translated into the few states that pages listen for, and
 * openings wait in a list until the length is known or the sound fails. When a page's signal
 * aborts, its sound is paused and can't be started again.
 */
import type { AudioOpening, AudioState, ShellCallback } from '@/packages/shell/contract'
import type { Sound } from '../sound'
import type { Caller, ModuleTools, PhoneModule } from './module'

type Opening = ShellCallback<AudioOpening>

/** The sound of one page: it goes on beneath other windows, but ends with its page. */
class Player {
  readonly stateListeners: ShellCallback<{ state: AudioState }>[] = []
  readonly progressListeners: ShellCallback<{ progress: number }>[] = []
  readonly media = new Audio()
  private address = ''
  /** From an opening until its sound starts. */
  private preparing = false
  /**
   * Answers still owed to the page. Each is given once, as a success or a failure.
   */
  private openings: Opening[] = []

  constructor(
    private readonly gone: AbortSignal,
    sound: Sound,
  ) {
    const { media } = this
    media.addEventListener('play', () => sound.begins(media))
    media.addEventListener('loadedmetadata', () => this.answerOpenings())
    // Loading before the first sound is part of `prepare`, so only a later standstill is told as
    // buffering.
    media.addEventListener('waiting', () => !this.preparing && this.tell('buffering'))
    media.addEventListener('playing', () => this.sounds())
    // The browser tells of a pause at the end of a sound, too.
    media.addEventListener('pause', () => !media.ended && this.tell('pause'))
    media.addEventListener('ended', () => this.tell('finished'))
    media.addEventListener('error', () => {
      this.refuseOpenings('音频无法播放')
      // A sound that breaks off while it plays is told to the page as a pause.
      media.pause()
    })
    media.addEventListener('timeupdate', () => {
      // At its end a sound counts as paused, but its last report, 100 percent, must still go out.
      // Otherwise a paused sound is silent here, because `seek` reports by itself.
      if (!media.paused || media.ended) this.tellProgress()
    })
    gone.addEventListener('abort', () => media.pause())
  }

  /** Plays the address; one that is open already goes on where it stands. */
  open(address: string, answer: Opening): void {
    const { media } = this
    this.preparing = true
    this.tell('prepare')
    // Openings of the former address are refused before the new one joins the list, or they would
    // be answered with the wrong sound's length.
    if (address !== this.address) {
      this.refuseOpenings('已打开另一个音频')
      this.address = address
      media.src = address
    }
    this.openings.push(answer)
    // A sound that is already running raises no new `playing` event, so its state is told by hand.
    const sounding = !media.paused && media.readyState >= media.HAVE_FUTURE_DATA
    if (sounding) this.sounds()
    else this.play()
    // Once the length is known, `loadedmetadata` doesn't come again for the same address, so the
    // answer is given here.
    if (media.readyState > 0) this.answerOpenings()
  }

  play(): void {
    const { media, gone } = this
    if (gone.aborted) return
    if (media.error) {
      // After an error the element has to load anew, which sets it back to the start. The place is
      // remembered so that the sound goes on from there.
      const { currentTime } = media
      media.load()
      media.currentTime = currentTime
    }
    // What goes wrong is heard as an error of the element.
    media.play().catch(() => {})
  }

  stop(): void {
    this.media.pause()
    this.media.currentTime = 0
  }

  /** A paused sound tells where it stands now, too: the next step on or back is counted from there. */
  seek(seconds: number): void {
    this.media.currentTime = seconds
    this.tellProgress()
  }

  private tellProgress(): void {
    const { currentTime, duration } = this.media
    // 5 of 20 seconds gives 25. Before the length is known the division gives NaN, which is told
    // as 0.
    const progress = (currentTime / duration) * 100 || 0
    for (const report of this.progressListeners) report({ progress })
  }

  private sounds(): void {
    this.preparing = false
    this.tell('resume')
  }

  private tell(state: AudioState): void {
    for (const report of this.stateListeners) report({ state })
  }

  private answerOpenings(): void {
    const { duration } = this.media
    // `splice(0)` empties the list before the first answer runs, so an answer that opens another
    // sound can't be called twice.
    for (const answer of this.openings.splice(0)) {
      answer({ status: true, duration: Number.isFinite(duration) ? duration : 0 })
    }
  }

  private refuseOpenings(msg: string): void {
    for (const answer of this.openings.splice(0)) answer({ status: false }, { code: 1, msg })
  }
}

export const audioStreamer = ({ online, sound }: ModuleTools): PhoneModule<'audioStreamer'> => {
  // Keyed by the page object itself: a page has to pass the same one each time to reach its
  // player.
  const players = new WeakMap<Caller, Player>()
  const playerOf = (page: Caller): Player => {
    const player = players.get(page) ?? new Player(page.gone, sound)
    players.set(page, player)
    return player
  }
  return {
    openPlayer: ({ path }, answer, page) => {
      if (online()) playerOf(page).open(path, answer)
      else answer({ status: false }, { code: 0, msg: '网络不可用' })
    },
    // This and the next three leave the callback uncalled; a page learns of their effect through
    // its listeners.
    resume: (_params, _answer, page) => playerOf(page).play(),
    pause: (_params, _answer, page) => playerOf(page).media.pause(),
    stop: (_params, _answer, page) => playerOf(page).stop(),
    seekToTime: ({ time }, _answer, page) => playerOf(page).seek(time),
    getCurrentTime: (_params, answer, page) => answer({ current: playerOf(page).media.currentTime }),
    addEventListener: (_params, answer, page) => void playerOf(page).stateListeners.push(answer),
    addProgressListener: (_params, answer, page) => void playerOf(page).progressListeners.push(answer),
  }
}
