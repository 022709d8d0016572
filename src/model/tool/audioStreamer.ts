import type { AudioProgress } from '@/globalData/audioPlayStatus'
import { shell, type AudioOpening, type AudioState } from '@/packages/shell'
import { callModule } from './callModule'

/** How far one tap on "forward" or "back" goes, in seconds. */
const skip = 5
/** So many reports of progress pass before the time is compared again, to see whether playback has stalled. */
const ticksBetweenLooks = 10

/** Plays sound in the phone itself: it goes on behind other pages, and behind other apps. */
export class AudioStreamer {
  private readonly module = shell.nativeModule('audioStreamer')
  private address = ''
  private openings = 0
  private duration = 0
  private currentTime = 0
  private timeBefore = 0
  private ticks = 0

  /** Opens an address and starts it. An address that is open goes on from where it is. */
  async openPlayer(address: string): Promise<AudioOpening> {
    this.address = address
    this.openings++
    if (!this.module) return { status: false }
    return callModule(this.module.openPlayer, { path: address })
  }

  /** The same, but it stops another address first, and answers `status: false` where the other rejects. */
  async openAudioPlayer(address: string): Promise<AudioOpening> {
    if (this.address && this.address !== address) this.module?.stop()
    const answer = await this.openPlayer(address).catch(() => undefined)
    return answer?.status ? answer : { status: false }
  }

  checkUrlSameStatus(address: string): boolean {
    return this.address !== '' && this.address === address
  }

  setDuration(seconds: number): void {
    this.duration = Math.round(seconds)
  }

  play(): void {
    if (shell.device.systemType === 'ios') this.resume()
    else void this.openPlayer(this.address).catch(() => undefined)
  }

  resume(): void {
    this.module?.resume()
  }

  pause(): void {
    this.module?.pause()
  }

  close(): void {
    this.module?.stop()
    this.openings++
    this.duration = 0
    this.currentTime = 0
  }

  fastForward(): void {
    this.seekToTime(Math.min(this.currentTime + skip, this.duration))
  }

  fastBack(): void {
    this.seekToTime(Math.max(this.currentTime - skip, 0))
  }

  seekToTimeByPoint(point: number): void {
    this.seekToTime(this.duration * point)
  }

  seekToTime(time: number): void {
    this.module?.seekToTime({ time })
  }

  addPlayStatusListener(listener: (state?: AudioState) => void): void {
    this.module?.addEventListener(undefined, (event) => listener(event?.state))
  }

  addRealPlayInfoListener(listener: (progress: AudioProgress) => void): void {
    this.module?.addProgressListener(undefined, (report) => {
      const progress = report?.progress ?? 0
      const { openings } = this
      this.module?.getCurrentTime(undefined, (answer) => {
        const current = answer?.current ?? 0
        // The time of a track that has been closed meanwhile would count for the next one.
        if (openings !== this.openings) return
        this.currentTime = Math.round(current)
        listener({
          progressPercent: progress,
          progressPoint: progress / 100,
          duration: this.duration,
          currentTime: current,
          bufferStatus: this.hasStalled(current),
        })
      })
    })
  }

  /** Whether the time stands where it stood some ticks before. */
  private hasStalled(time: number): boolean {
    this.ticks++
    let stalled = false
    if (this.ticks > ticksBetweenLooks && this.timeBefore) {
      stalled = this.timeBefore === time
      this.timeBefore = 0
      this.ticks = 0
    }
    this.timeBefore ||= time
    return stalled
  }
}

export const audioStreamer = new AudioStreamer()
