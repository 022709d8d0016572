/*
 * Stands in for a code scanner with typed text, and draws real QR codes. An open scanner keeps its
 * callback: it reports that it is shown, then each code submitted in its form. Decoding a picture
 * asks for the text in a dialog instead, while encoding turns the text into a picture file.
 */
import { renderSVG } from 'uqr'
import { copyToAlbum } from '../album'
import { files } from '../files'
import { photograph, pictureAt } from '../pictures'
import { noted, working, type ModuleTools, type PhoneModule } from './module'

/** A scanner without a camera: what is typed into its box counts as scanned. */
function scannerView(scanned: (content: string) => void): HTMLElement[] {
  const view = document.createElement('div')
  view.className = 'scanner'
  const box = document.createElement('form')
  box.className = 'scanner-code'
  const input = document.createElement('input')
  input.placeholder = '二维码的内容'
  input.ariaLabel = '二维码的内容'
  const button = document.createElement('button')
  button.textContent = '扫描'
  box.append(input, button)
  box.addEventListener('submit', (event) => {
    // Without this, the browser would send the form and load the window's document anew.
    event.preventDefault()
    if (input.value) scanned(input.value)
  })
  return [view, box]
}

export const FNScanner = ({ dialogs, window }: ModuleTools): PhoneModule<'FNScanner'> => ({
  openView: (_params, answer, page) => {
    const scanned = (content: string) => answer({ eventType: 'success', content })
    window(page)?.append(...scannerView(scanned))
    answer({ eventType: 'show' })
  },
  decodeImg: async (_params, answer) => {
    const content = await dialogs.enter({ title: '相册图片中的二维码', hint: '二维码的内容' })
    answer(content ? { status: true, content } : { status: false })
  },
  encodeImg: working(async ({ content, saveToAlbum, saveImg }) => {
    const { path, w, h } = saveImg
    const drawing = renderSVG(content, { border: 2 })
    // The drawing is encoded because a character such as `#` would cut the data address short. It
    // is then drawn at the size asked for, and the same picture serves the file and the album.
    const code = await photograph(await pictureAt(`data:image/svg+xml,${encodeURIComponent(drawing)}`), w, h)
    await files.write(path, code)
    if (saveToAlbum) await copyToAlbum(code, '二维码.png')
    return { status: true, imgPath: path }
  }),
  switchLight: ({ status }, answer, page) => {
    // With no scanner open nothing is toggled, and the answer is still a success.
    window(page)
      ?.querySelector('.scanner')
      ?.classList.toggle('lit', status === 'on')
    answer({ status: true })
  },
  onResume: noted,
  onPause: noted,
})
