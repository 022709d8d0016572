/*
 * Lets the user move and scale a picture behind a fixed box, and saves what the box shows. An
 * opening lays one view of cropper elements over a page's frame, and a listener corrects each
 * movement before it takes effect. Saving draws the canvas of that same view, so it needs an
 * opening whose view is still in a document.
 */
import type { CropperCanvas, CropperImage } from 'cropperjs'
import { fileAddress, files } from '../files'
import { photograph } from '../pictures'
import type { Caller, ModuleTools, PhoneModule } from './module'

/** Pixels of the saved picture for each one of the box. */
const density = 2

/** The picture lies in a box that shows what is outside of it too; the picture always fills the box. */
const parts = `
  <cropper-canvas>
    <cropper-image initial-fit="cover" min-fit="cover" scalable translatable></cropper-image>
    <cropper-handle action="move" plain></cropper-handle>
  </cropper-canvas>
  <div class="clip-box"></div>`

const between = (low: number, value: number, high: number) => Math.max(low, Math.min(value, high))

/** Stops the picture's edges at those of the box, however far the finger goes on. */
function keepFilled(picture: CropperImage, { w, h }: { w: number; h: number }): void {
  picture.addEventListener('transform', (event) => {
    const { matrix } = (event as CustomEvent<{ matrix: number[] }>).detail
    const [scale = 1, , , , x = 0, y = 0] = matrix
    // The picture grows from its middle.
    const stop = (place: number, length: number, room: number) => {
      // Scaled from its middle, the picture sticks out by `grown` on each side. A picture of 400
      // at scale 1.5 in a box of 300 has `grown` 100, so its place may run from -200 to 100, and
      // 150 is pulled back to 100.
      const grown = (length * (scale - 1)) / 2
      return between(room - length - grown, place, grown)
    }
    const [left, top] = [stop(x, picture.offsetWidth, w), stop(y, picture.offsetHeight, h)]
    // Setting the corrected matrix raises this event again. By then the place is already within
    // its limits, so this check ends the round; the small tolerance absorbs rounding.
    if (Math.hypot(left - x, top - y) < 0.01) return
    event.preventDefault()
    picture.$setTransform([scale, 0, 0, scale, left, top])
  })
}

export const FNImageClip = ({ window }: ModuleTools): PhoneModule<'FNImageClip'> => {
  let view: HTMLElement | undefined
  // Frames are named by window and frame, as in `root/photo`. The view goes into the iframe's
  // parent, since an iframe doesn't show children of its own.
  const frameOf = (page: Caller, name: string) =>
    [...(window(page)?.querySelectorAll('iframe') ?? [])].find(
      (frame) => frame.name === `${page.windowName}/${name}`,
    )?.parentElement

  return {
    /** Lies over the frame that `fixedOn` names, and goes with it. */
    open: async ({ srcPath, fixedOn, style }, answer, page) => {
      const { mask, clip } = style
      // The import above brings only types; this one defines the cropper elements, without which
      // `$ready` below would not exist.
      await import('cropperjs')
      // Removed after the wait, so that two overlapping openings still leave one view.
      view?.remove()
      view = document.createElement('section')
      view.className = 'clip'
      view.innerHTML = parts
      const place = { left: clip.x, top: clip.y, width: clip.w, height: clip.h }
      for (const element of view.querySelectorAll<HTMLElement>('cropper-canvas, .clip-box')) {
        for (const [side, length] of Object.entries(place)) element.style.setProperty(side, `${length}px`)
      }
      const box = view.querySelector<HTMLElement>('.clip-box')!
      box.style.boxShadow = `0 0 0 100vmax ${mask}`
      box.style.outline = `${clip.borderWidth}px solid ${clip.borderColor}`
      const picture = view.querySelector<CropperImage>('cropper-image')!
      keepFilled(picture, clip)
      picture.setAttribute('src', fileAddress(srcPath))
      frameOf(page, fixedOn)?.append(view)
      picture.$ready().then(
        () => answer({ status: true }),
        () => answer(undefined, { code: 1, msg: '图片无法打开' }),
      )
    },

    save: async ({ destPath: path, quality }, answer) => {
      try {
        // A view that went away with its frame is no longer connected, and counts as no open
        // picture.
        const canvas = view?.isConnected && view.querySelector<CropperCanvas>('cropper-canvas')
        if (!canvas) throw new Error('没有打开的图片')
        const [width, height] = [canvas.offsetWidth * density, canvas.offsetHeight * density]
        const drawn = await canvas.$toCanvas({ width, height })
        await files.write(path, await photograph(drawn, width, height, quality))
        answer({ status: true, destPath: path })
      } catch (error) {
        answer(undefined, { code: 2, msg: String(error) })
      }
    },
  }
}
