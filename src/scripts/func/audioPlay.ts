import { AudioPlayControl, type AudioControl } from '@/globalData/audioPlayControl'
import { AudioPlayResource, type VideoAudioData } from '@/globalData/audioPlayResource'
import { AudioPlayStatus } from '@/globalData/audioPlayStatus'
import { audioStreamer } from '@/model/tool/audioStreamer'
import { floatModule, type FloatTap } from '@/model/tool/floatModule'
import { createStudyReporter } from '@/scripts/player/studyReporter'

/*
 * Plays one track at a time, whichever pages are open and until the app ends. Only the start page loads this
 * file. The other pages speak to it through the records `AudioPlayResource`, `AudioPlayControl` and
 * `AudioPlayStatus` alone.
 */

/** The track that is open, as it was handed over. */
let track: VideoAudioData | undefined
let isListening = false
let hasPlayed = false
const reportStudy = createStudyReporter()

const states = new Map<string | undefined, Pick<AudioControl, 'isPlay' | 'playStatusType'>>([
  ['prepare', { isPlay: false, playStatusType: 'waiting' }],
  ['finished', { isPlay: false, playStatusType: 'ended' }],
  ['buffering', { isPlay: true, playStatusType: 'buffer' }],
  ['pause', { isPlay: false, playStatusType: 'pause' }],
  ['resume', { isPlay: true, playStatusType: 'play' }],
])

function listen() {
  if (isListening) return
  isListening = true
  audioStreamer.addPlayStatusListener((state) => {
    const told = states.get(state)
    if (!told) return
    AudioPlayControl.val('isPlay', told.isPlay)
    AudioPlayControl.val('playStatusType', told.playStatusType)
  })
  audioStreamer.addRealPlayInfoListener((progress) => AudioPlayStatus.val('playStatus', progress))
}

function close() {
  track = undefined
  audioStreamer.close()
  floatModule.close()
}

function open(next: VideoAudioData) {
  if (!track) {
    // What was true of the last track, such as its end, would be reported as this one's progress.
    AudioPlayStatus.reset({ duration: 0, playStatus: null })
    AudioPlayControl.val('playStatusType', '')
  }
  track = next
  listen()
  void start(next)
  floatModule.open(next.coverUrl, onFloatTap)
  floatModule.setPlayStatus(AudioPlayControl.val('isPlay'))
}

async function start(opened: VideoAudioData) {
  const answer = await audioStreamer.openPlayer(opened.url ?? '').catch(() => undefined)
  // By now another track may be open.
  if (track !== opened) return
  if (answer?.status) {
    audioStreamer.setDuration(answer.duration ?? 0)
    AudioPlayStatus.val('duration', answer.duration ?? 0)
  } else if (!AudioPlayControl.val('playStatusType')) {
    // Refused before it began: without this, the buttons would offer to pause it.
    AudioPlayControl.val('isPlay', false)
  }
}

function play() {
  if (!track) return
  // A track that could not be opened is tried again as a whole: its length is missing too.
  if (AudioPlayStatus.val('duration')) audioStreamer.play()
  else void start(track)
}

function onFloatTap(tap?: FloatTap) {
  AudioPlayControl.val('from', 'floatModule')
  if (tap === 'play') play()
  if (tap === 'pause' || tap === 'close') audioStreamer.pause()
  if (tap === 'close') AudioPlayResource.val('resource', null)
}

const playOrPause = () => (AudioPlayControl.val('isPlay') ? audioStreamer.pause() : play())

function obey({ buttonType, point = 0 }: NonNullable<AudioControl['controlInfo']>) {
  if (buttonType === 'barPlayPause' || buttonType === 'centerPlayPause') playOrPause()
  else if (buttonType === 'fastForward') audioStreamer.fastForward()
  else if (buttonType === 'fastBack') audioStreamer.fastBack()
  else if (buttonType === 'progressBar') audioStreamer.seekToTimeByPoint(point)
}

function report() {
  if (!track) return
  const { isPlay, playStatusType } = AudioPlayControl.val()
  const { currentTime, duration } = AudioPlayStatus.val('playStatus') ?? {}
  // While a track plays on, any news of it is one of its progress.
  const type = isPlay && hasPlayed ? 'timeupdate' : playStatusType
  hasPlayed = isPlay && playStatusType !== ''
  reportStudy(track, { type, currentTime, duration })
}

AudioPlayResource.watch(() => {
  const next = AudioPlayResource.val('resource')
  // Two quick writes are both heard after the second, so the null between two tracks may go unseen.
  if (!next || (track && (String(next.id) !== String(track.id) || next.url !== track.url))) close()
  if (next) open(next)
})

AudioPlayControl.watch((path) => {
  if (path === 'isPlay') floatModule.setPlayStatus(AudioPlayControl.val('isPlay'))
  const control = AudioPlayControl.val('controlInfo')
  if (path === 'controlInfo' && control) {
    obey(control)
    AudioPlayControl.val('from', '')
  }
  report()
})

AudioPlayStatus.watch(report)
