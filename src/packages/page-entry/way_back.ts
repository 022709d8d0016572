import { shell } from '@/packages/shell'

/** What the page's document may name as the way out of it. */
const ways: Record<string, () => void> = {
  closeWindow: () => shell.closeWindow(),
  closeFrame: () => shell.closeFrame(),
  reload: () => location.reload(),
}

/** Whether the page shows anything, be it still behind its loading block. */
export const isDrawn = (): boolean =>
  document.querySelector('#page > *, body > :not(script, .page-loading, .page-stage)') !== null

/** Shows what the page's document keeps ready for a page that could not be drawn. */
export function offerWayBack(): void {
  const offer = document.querySelector<HTMLTemplateElement>('#way-back')?.content
  const button = offer?.querySelector('button')
  if (!offer || !button) return
  button.addEventListener('click', () => ways[button.value]?.())
  document.body.append(offer)
  // The app may not have come so far as to say that it is ready.
  shell.removeLaunchView({ duration: 500 })
}
