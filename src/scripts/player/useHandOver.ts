import { onScopeDispose, ref } from 'vue'
import { audioStreamer } from '@/model/tool/audioStreamer'
import { onPhoneEvent } from '@/scripts/window/onAppear'

/** The sound that the phone plays for this page. */
const sound = {
  /** Seconds. */
  time: 0,
  isPlaying: false,
  /** It has come to the place where the page left off: until then its times mean nothing. */
  isInPlace: false,
}
let isListening = false

function listen() {
  if (isListening) return
  isListening = true
  audioStreamer.addRealPlayInfoListener(({ currentTime }) => {
    if (sound.isInPlace) sound.time = currentTime
  })
  audioStreamer.addPlayStatusListener((state) => {
    if (state === 'resume') sound.isPlaying = true
    if (state === 'pause' || state === 'finished') sound.isPlaying = false
  })
}

/**
 * Pages may fall silent while the app is in the background: the phone itself goes on with what the user listens to,
 * and gives it back to the page's player. `playing` tells what that is at the moment, if anything.
 */
export function useHandOver(playing: () => { url: string; time: number } | undefined) {
  /** The page's player is to keep still. */
  const isHeld = ref(false)
  /** Where it goes on, in seconds. */
  const time = ref<number>()
  let isAway = false

  async function handOver() {
    const current = playing()
    if (!current) return
    isAway = isHeld.value = true
    time.value = current.time
    Object.assign(sound, { time: current.time, isPlaying: true, isInPlace: false })
    listen()
    const { status } = await audioStreamer.openAudioPlayer(current.url)
    if (!isAway) {
      // The user was back before it sounded.
      audioStreamer.pause()
    } else if (status) {
      audioStreamer.seekToTime(current.time)
      sound.isInPlace = true
    } else {
      isAway = isHeld.value = false
    }
  }

  function takeBack() {
    if (!isAway) return
    isAway = false
    time.value = sound.time
    // What has ended meanwhile must not begin anew.
    isHeld.value = !sound.isPlaying
    audioStreamer.pause()
  }

  onPhoneEvent('pause', handOver)
  onPhoneEvent('resume', takeBack)
  onScopeDispose(takeBack)

  return { isHeld, time, release: () => (isHeld.value = false) }
}
