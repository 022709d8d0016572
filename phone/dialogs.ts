import type { Shell } from '@/packages/shell/contract'
import { keepKeysInFront } from './body'

/** So many milliseconds the buttons of a question take no finger, nor the question the Enter key. */
const questionRest = 500

type Toast = Parameters<Shell['toast']>[0]

function make(className: string, text = '', tag: 'div' | 'form' = 'div'): HTMLElement {
  const element = document.createElement(tag)
  element.className = className
  element.textContent = text
  return element
}

function focus(element: Element | null): void {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true })
}

interface TextQuestion {
  title: string
  msg?: string
  hint: string
  offer?: string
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

  /**
   * Asks, and answers the position of the button that was tapped. The first one agrees, as the Enter key does; the
   * second one refuses.
   */
  ask(question: { title?: string; msg?: string; buttons: string[]; content?: HTMLElement }): Promise<number> {
    const { title, msg, buttons, content } = question
    // A form has Enter in its field agree.
    const veil = make('veil', '', 'form')
    const card = make('dialog')
    card.setAttribute('role', 'alertdialog')
    card.tabIndex = -1
    if (title) card.append(make('dialog-title', title))
    if (msg) card.append(make('dialog-text', msg))
    if (content) card.append(content)
    const row = make(buttons.length > 2 ? 'dialog-buttons stacked' : 'dialog-buttons')
    card.append(row)
    veil.append(card)
    this.host.append(veil)
    const before = document.activeElement
    keepKeysInFront()
    // What is typed now must not reach the page beneath.
    focus(content ?? card)
    // A finger may have been on its way to what lay there before.
    row.inert = true
    setTimeout(() => (row.inert = false), questionRest)
    let isMeant = false
    card.addEventListener('pointerdown', () => (isMeant = !row.inert))
    return new Promise((answer) => {
      const finish = (position: number) => {
        veil.remove()
        focus(before)
        keepKeysInFront()
        answer(position)
      }
      buttons.forEach((text, position) => {
        const button = document.createElement('button')
        button.type = 'button'
        button.textContent = text
        button.addEventListener('click', (event) => {
          // A finger that was set down too early may leave only now. Keyboards click without a pointer.
          if (isMeant || !(event as Partial<PointerEvent>).pointerType) finish(position)
        })
        row.append(button)
      })
      veil.addEventListener('submit', (event) => {
        event.preventDefault()
        finish(0)
      })
      veil.addEventListener('keydown', (event) => {
        // With no button to go to yet, the Tab key would leave the question for the browser.
        if (event.key === 'Tab' && row.inert) event.preventDefault()
        if (event.key !== 'Enter') return
        // Held, or pressed twice, it was meant for what has led to the question.
        if (event.repeat || row.inert) event.preventDefault()
        else if (event.target === card) finish(0)
      })
    })
  }

  /** Asks for a text, and may offer one; nothing when it was cancelled. */
  async enter({ title, msg, hint, offer = '' }: TextQuestion): Promise<string | undefined> {
    const input = document.createElement('input')
    input.className = 'dialog-input'
    input.placeholder = hint
    input.value = offer
    const chosen = this.ask({ title, msg, content: input, buttons: ['确定', '取消'] })
    input.select()
    return (await chosen) === 0 ? input.value.trim() : undefined
  }

  /**
   * The back key refuses what is asked in front, or takes note of what has one button alone. It changes nothing while
   * the app has its user wait. False when nothing is in its way.
   */
  back(): boolean {
    const front = [...this.host.querySelectorAll('.veil:not(.through)')].at(-1)
    const [agree, refuse = agree] = front?.querySelectorAll('button') ?? []
    refuse?.click()
    return front !== undefined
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
