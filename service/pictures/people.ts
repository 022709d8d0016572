/**
 * Builds a cartoon head and shoulders as a string of SVG shapes. The look selects a pair of skin
 * tones and a pair of hair outlines, and its flags switch clothing and facial details. The result
 * has no svg element around it, so the caller must embed it and scale it from the 200-unit box.
 * Limbs are separate strokes that the portrait itself does not use.
 */
export type Hair = 'short' | 'side' | 'curly' | 'long' | 'bob' | 'bun' | 'tail'

export interface Look {
  /**
   * Takes whole numbers from zero up, not just valid indexes: the drawing wraps them round the
   * list of skins, so a raw seed will do.
   */
  skin: number
  hair: Hair
  hairColour: string
  clothes: string
  glasses: boolean
  /**
   * With a coat, the clothes colour shows only in the triangle at the neck.
   */
  coat?: boolean
  /**
   * Greys the eyebrows and adds lines beside the eyes; the hair keeps its given colour, so grey
   * hair must be asked for separately.
   */
  old?: boolean
  mouth?: 'open'
}

/**
 * The first tone fills the face, the second the neck, the ears and the lines of age.
 */
const skins = [
  ['#ffd8bd', '#f2bd9b'],
  ['#f9cba9', '#e5ab85'],
  ['#ffe2cd', '#f6c7a9'],
] as const

/** An arm or a leg: a thick line with round ends. */
export const limb = (path: string, width: number, colour: string): string =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

/** What lies behind the head, and what lies on it. */
const hairs: Record<Hair, [behind: string, above: string]> = {
  short: ['', 'M56 84C46 40 70 20 102 20s54 22 42 64c-4-6-6-14-8-24-22 2-44-2-56-12-6 14-16 22-24 36z'],
  side: ['', 'M57 86C44 36 78 16 108 20c28 2 46 28 35 66-5-8-7-18-9-28-26 0-40-6-48-16-6 16-18 26-29 44z'],
  curly: [
    '',
    'M58 84c-14-10-10-30 2-34 0-18 18-28 32-20 12-12 34-8 38 6 16 0 24 18 14 30 6 8 2 18-4 20-2-12-8-20-16-24-18 6-34 4-44-4-8 6-18 14-22 26z',
  ],
  long: [
    'M48 82C42 34 72 14 100 14s58 20 52 68c2 34 10 56 14 76H34c4-20 12-42 14-76z',
    'M56 88C50 42 74 22 100 22s50 20 44 66c-10-10-18-24-22-40-16 18-44 22-56 20-4 8-6 14-10 20z',
  ],
  bob: [
    'M46 84C38 34 72 14 100 14s62 20 54 70c0 18 4 32-6 44-30 8-66 8-96 0-10-12-6-26-6-44z',
    'M57 90C48 44 74 24 100 24s52 20 43 66c-6-8-10-18-12-30-22 2-42-2-54-8-6 14-12 26-20 38z',
  ],
  bun: [
    'M78 22a22 20 0 1 1 44 0 22 20 0 1 1-44 0z',
    'M56 86C46 42 72 22 100 22s54 20 44 64c-8-8-14-18-16-30-18-2-36-2-56 0-4 12-8 22-16 30z',
  ],
  tail: [
    'M138 44c34 4 34 50 18 88-10-14-20-40-26-66z',
    'M56 86C46 40 72 20 102 20s52 22 42 66c-8-8-12-18-14-30-24 6-48 0-56-8-6 14-10 26-18 38z',
  ],
}

const stethoscope = `<path d="M68 152c-2 26 10 36 20 36M132 152c2 16-2 22-8 26" fill="none" stroke="#5b7486" stroke-width="5" stroke-linecap="round"/><circle cx="122" cy="182" r="7" fill="#8fa6b5"/>`

/** Head and shoulders in a box of 200 × 200. */
export function person(look: Look): string {
  // Skin 4 wraps to index 1, the second pair.
  const [skin, shade] = skins[look.skin % skins.length] ?? skins[0]
  // Styles with nothing behind the head hold an empty path there, which draws nothing.
  const [behind, above] = hairs[look.hair]
  const ink = '#41333a'
  const body = 'M22 204c0-42 26-58 58-62h40c32 4 58 20 58 62z'
  const coat = `<path d="${body}" fill="#fff"/><path d="M80 142l20 44 20-44z" fill="${look.clothes}"/>
    <path d="M80 140l-14 14 26 42 8-10zM120 140l14 14-26 42-8-10z" fill="#e8f0f4"/>${stethoscope}`
  const shirt = `<path d="${body}" fill="${look.clothes}"/><path d="M74 142q26 30 52 0l6 4q-32 38-64 0z" fill="#fff" opacity=".55"/>`
  // Later shapes cover earlier ones, so the order matters: back hair goes under the clothes, the
  // face hides the inner halves of the ears and the top of the neck, the front hair overlaps the
  // forehead, and glasses come last to lie over the eyes.
  return `
    <path d="${behind}" fill="${look.hairColour}"/>
    ${look.coat ? coat : shirt}
    <path d="M82 116h36v28a18 16 0 0 1-36 0z" fill="${shade}"/>
    <circle cx="56" cy="90" r="9" fill="${shade}"/><circle cx="144" cy="90" r="9" fill="${shade}"/>
    <path d="M56 80c0-32 18-48 44-48s44 16 44 48c0 30-18 52-44 52S56 110 56 80z" fill="${skin}"/>
    <path d="${above}" fill="${look.hairColour}"/>
    <circle cx="82" cy="88" r="4.5" fill="${ink}"/><circle cx="118" cy="88" r="4.5" fill="${ink}"/>
    <path d="M74 76q8-5 15-1M111 75q7-4 15 1" fill="none" stroke="${look.old ? '#b9b2bd' : ink}" stroke-width="3.5" stroke-linecap="round"/>
    <circle cx="72" cy="102" r="8" fill="#ff9c8a" opacity=".35"/><circle cx="128" cy="102" r="8" fill="#ff9c8a" opacity=".35"/>
    ${
      look.mouth === 'open'
        ? `<ellipse cx="100" cy="112" rx="8" ry="9" fill="#b0524a"/>`
        : `<path d="M88 108q12 12 24 0" fill="none" stroke="#b0524a" stroke-width="4" stroke-linecap="round"/>`
    }
    ${look.old ? `<path d="M66 92l-6 3M134 92l6 3" stroke="${shade}" stroke-width="3" stroke-linecap="round"/>` : ''}
    ${look.glasses ? `<g fill="#fff" fill-opacity=".25" stroke="#5a5561" stroke-width="3.5"><circle cx="82" cy="89" r="14"/><circle cx="118" cy="89" r="14"/><path d="M96 88q4-3 8 0"/></g>` : ''}`
}
