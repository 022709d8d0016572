/*
 * Plays a looping sample clip as the camera's view and turns presses of the shutter into a photo
 * or a clip. A press starts a timer, and its release, or the timer at the longest duration,
 * decides what was taken. The user then takes another or uses the shot, which closes the view and
 * hands the result to `finish`. Leaving earlier gives `finish` nothing.
 */
import type { CameraRequest } from '@/packages/shell/contract'
import { sampleClip } from './album'
import type { ModuleTools } from './modules/module'
import { photograph } from './pictures'

type Request = Omit<CameraRequest, 'isBackCamera'>

export interface Shot {
  kind: 'image' | 'video'
  content: Blob
  /** Seconds; 0 for a photo. */
  duration: number
}

/** A press of the shutter that lasts longer, in milliseconds, records a clip. */
const held = 300
/** As wide as the photos of a phone: pages have to shrink them. */
const photoWidth = 3200

const parts = `
  <video muted loop autoplay playsinline></video>
  <button class="camera-leave" aria-label="关闭相机">
    <svg viewBox="0 0 24 24"><path d="M6 6l12 12M18 6 6 18" /></svg>
  </button>
  <footer>
    <p></p>
    <button class="camera-again" hidden>重拍</button>
    <button class="camera-shutter" aria-label="快门"></button>
    <button class="camera-use" hidden>使用</button>
  </footer>`

const hintFor = ({ isOpenCapture, isOpenRecord }: Request) =>
  [isOpenCapture && '轻触拍照', isOpenRecord && '按住摄像'].filter(Boolean).join('，')

/** A camera without a lens: it always sees the same scene, and a clip of any length holds all of it. */
export function openCamera(
  { cover }: Pick<ModuleTools, 'cover'>,
  request: Request,
  finish: (shot?: Shot) => void,
): void {
  const view = document.createElement('section')
  view.className = 'camera'
  view.innerHTML = parts
  const find = <Kind extends HTMLElement>(selector: string) => view.querySelector<Kind>(selector)!
  const scene = find<HTMLVideoElement>('video')
  const hint = find('p')
  const shutter = find('.camera-shutter')
  const close = cover(view, () => leave())
  let clip: Blob
  let kind: Shot['kind'] = 'image'
  // When the shutter went down, or 0 while no press counts.
  let pressed = 0
  let timer = 0

  function leave(shot?: Shot) {
    // A recording still under way would otherwise end by its timer after the view has gone.
    clearTimeout(timer)
    close()
    finish(shot)
  }

  /** Ready for a shot, or asking whether the last one will do. */
  function show(state: 'ready' | 'taken', text = '') {
    hint.textContent = text
    shutter.classList.remove('recording')
    shutter.hidden = state === 'taken'
    find('.camera-again').hidden = find('.camera-use').hidden = state === 'ready'
    // A photo is drawn from the frame at which the scene pauses, while a clip keeps playing for
    // the user to judge.
    if (state === 'ready' || kind === 'video') void scene.play()
    else scene.pause()
  }

  function take(taken: Shot['kind']) {
    clearTimeout(timer)
    // When the longest duration ends a clip, the finger is still down. The 0 makes `release`
    // ignore its lifting.
    pressed = 0
    kind = taken
    show('taken')
  }

  function press({ pointerId }: PointerEvent) {
    // The release reaches the shutter even if the finger has slid off it.
    shutter.setPointerCapture(pointerId)
    pressed = Date.now()
    if (!request.isOpenRecord) return
    const record = () => {
      shutter.classList.add('recording')
      hint.textContent = '松开结束'
      // The same `timer` first waits for the hold and then for the end, so one `clearTimeout`
      // stops either.
      timer = window.setTimeout(() => take('video'), request.maxDuration * 1000)
    }
    timer = window.setTimeout(record, held)
  }

  function release() {
    if (!pressed) return
    const time = Date.now() - pressed
    clearTimeout(timer)
    pressed = 0
    // With both kinds allowed and a `minDuration` of 3, 200 ms give a photo, 2000 ms only the
    // hint, and 3500 ms a clip. The time counts from the press, not from the start of recording.
    // Without recording, a press of any length is a photo.
    if (request.isOpenCapture && (time < held || !request.isOpenRecord)) take('image')
    else if (time >= request.minDuration * 1000) take('video')
    else show('ready', `至少录制 ${request.minDuration} 秒`)
  }

  async function use() {
    const { videoWidth, videoHeight, duration } = scene
    if (kind === 'video') return leave({ kind, content: clip, duration })
    // The height keeps the scene's proportions: 1920 by 1080 becomes 3200 by 1800.
    const content = await photograph(scene, photoWidth, (photoWidth * videoHeight) / videoWidth)
    leave({ kind, content, duration: 0 })
  }

  shutter.addEventListener('pointerdown', press)
  shutter.addEventListener('pointerup', release)
  shutter.addEventListener('pointercancel', release)
  find('.camera-leave').addEventListener('click', () => leave())
  find('.camera-again').addEventListener('click', () => show('ready', hintFor(request)))
  find('.camera-use').addEventListener('click', () => void use())
  void sampleClip().then((content) => {
    clip = content
    scene.src = URL.createObjectURL(content)
    show('ready', hintFor(request))
  })
}
