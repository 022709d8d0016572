/** Each card moves so many milliseconds after the one above it. */
const stagger = 200

const delayOf = (card: Element) => Number((card as HTMLElement).dataset.place ?? 0) * stagger

/** A card stays unseen for a moment, then fades in. */
export function cardComes(card: Element, done: () => void): void {
  const { finished } = card.animate([{ opacity: 0 }, { opacity: 1 }], {
    delay: delayOf(card) + 700,
    duration: 500,
    easing: 'ease-in-out',
    fill: 'backwards',
  })
  finished.then(done, done)
}

/** A card folds to its heading, then slides away to the right. */
export async function cardGoes(card: Element, done: () => void): Promise<void> {
  const rem = parseFloat(getComputedStyle(document.documentElement).fontSize)
  const folded = { height: `${0.51 * rem}px` }
  try {
    const delay = delayOf(card)
    const fold = [{ height: `${card.clientHeight}px` }, folded]
    await card.animate(fold, { delay, duration: 300, fill: 'forwards' }).finished
    const slide = [
      { ...folded, opacity: 1, transform: 'none' },
      { ...folded, opacity: 0, transform: `translateX(${5 * rem}px)` },
    ]
    await card.animate(slide, { duration: 600, easing: 'ease-in-out', fill: 'forwards' }).finished
  } catch {
    // The page is closing.
  }
  done()
}
