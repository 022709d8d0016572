import { noted, type Answer, type ModuleTools, type PhoneModule } from './module'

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
    event.preventDefault()
    if (input.value) scanned(input.value)
  })
  return [view, box]
}

export const FNScanner = ({ dialogs, window }: ModuleTools): PhoneModule => ({
  openView: (_params, answer: Answer, page) => {
    const scanned = (content: string) => answer({ eventType: 'success', content })
    window(page)?.append(...scannerView(scanned))
    answer({ eventType: 'show' })
  },
  decodeImg: async (_params, answer) => {
    const content = await dialogs.enter({ title: '相册图片中的二维码', hint: '二维码的内容' })
    answer(content ? { status: true, content } : { status: false })
  },
  switchLight: ({ status }, answer, page) => {
    window(page)
      ?.querySelector('.scanner')
      ?.classList.toggle('lit', status === 'on')
    answer({ status: true })
  },
  onResume: noted,
  onPause: noted,
})
