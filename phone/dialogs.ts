import type { Shell } from '@/packages/shell/contract'

type Toast = Parameters<Shell['toast']>[0]

function make(className: string, text = ''): HTMLElement {
  const element = document.createElement('div')
  element.className = className
  element.textContent = text
  return element
}

/** What the phone itself says over all windows. */
export class Dialogs {
  /** Every toast so far. */
  readonly toasts: string[] = []
  private toasted: HTMLElement | undefined
  private progress: HTMLElement | undefined

  constructor(private readonly host: HTMLElement) {}

  /** One toast at a time: a new one takes the place of the last. */
  toast({ msg, duration, location }: Toast): void {
    this.toasts.push(msg)
    this.toasted?.remove()
    const toast = make(`toast ${location}`, msg)
    toast.setAttribute('role', 'status')
    this.toasted = toast
    this.host.append(toast)
    setTimeout(() => toast.remove(), duration)
  }

  /** Asks, and answers the position of the button that was tapped. */
  ask(question: { title?: string; msg?: string; buttons: string[]; content?: HTMLElement }): Promise<number> {
    const { title, msg, buttons, content } = question
    const veil = make('veil')
    const card = make('dialog')
    card.setAttribute('role', 'alertdialog')
    if (title) card.append(make('dialog-title', title))
    if (msg) card.append(make('dialog-text', msg))
    if (content) card.append(content)
    const row = make(buttons.length > 2 ? 'dialog-buttons stacked' : 'dialog-buttons')
    card.append(row)
    veil.append(card)
    this.host.append(veil)
    return new Promise((answer) => {
      buttons.forEach((text, position) => {
        const button = document.createElement('button')
        button.textContent = text
        button.addEventListener('click', () => {
          veil.remove()
          answer(position)
        })
        row.append(button)
      })
    })
  }

  /** Asks for a text; nothing when it was cancelled. */
  async enter({ title, hint }: { title: string; hint: string }): Promise<string | undefined> {
    const input = document.createElement('input')
    input.className = 'dialog-input'
    input.placeholder = hint
    const chosen = await this.ask({ title, content: input, buttons: ['确定', '取消'] })
    return chosen === 0 ? input.value.trim() : undefined
  }

  showProgress({ title, text, modal }: Parameters<Shell['showProgress']>[0]): void {
    this.hideProgress()
    const veil = make(modal ? 'veil clear' : 'veil clear through')
    const card = make('progress')
    card.setAttribute('role', 'progressbar')
    card.append(make('spinner'))
    if (title) card.append(make('progress-title', title))
    if (text) card.append(make('progress-text', text))
    veil.append(card)
    this.progress = veil
    this.host.append(veil)
  }

  hideProgress(): void {
    this.progress?.remove()
  }
}
