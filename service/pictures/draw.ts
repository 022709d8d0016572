/*
 * Turns the steps of a picture's address into a whole SVG document, or undefined when the shape is
 * unknown or an icon or scene has no such subject. The shape fixes the canvas and the branch,
 * while the seed picks the palette for portraits and is passed on to the scenes. An avatar with an
 * unknown subject becomes a portrait instead.
 */
import type { Shape } from './address.ts'
import { drawIcon, isIcon } from './icons.ts'
import { coloursOf, drawObject, isArt } from './objects.ts'
import { type Palette, paletteFor } from './palette.ts'
import { compose, portrait } from './scenes.ts'

const sizes: Record<Shape, [width: number, height: number]> = {
  wide: [640, 360],
  tall: [480, 640],
  square: [400, 400],
  strip: [800, 300],
  avatar: [200, 200],
  doctor: [200, 200],
  icon: [120, 120],
}

const isShape = (name: string): name is Shape => Object.hasOwn(sizes, name)

function framed(drawing: string, { light, ground }: Palette): string {
  // Scaled to .92, the 200-unit box is 184 wide, which leaves 8 units at either side, 12 above and
  // 4 below.
  return `<defs><linearGradient id="ground" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${ground}"/></linearGradient></defs>
    <rect width="200" height="200" fill="url(#ground)"/><g transform="translate(8 12) scale(.92)">${drawing}</g>`
}

/** Draws the picture whose address ends in these steps: shape, art, seed and perhaps a headline. */
export function draw([shape = '', art = '', seedText = '', headline = '']: string[]): string | undefined {
  if (!isShape(shape)) return undefined
  const [width, height] = sizes[shape]
  // Without a headline the seed carries the extension: parseInt reads "7.svg" as 7, and text
  // without a leading number becomes 0.
  const seed = Number.parseInt(seedText, 10) || 0
  const colours = paletteFor(seed)
  const content = () => {
    switch (shape) {
      case 'icon':
        return isIcon(art) ? drawIcon(art) : undefined
      case 'doctor':
        return framed(portrait(art, seed, colours.main, true), colours)
      case 'avatar':
        return isArt(art)
          ? framed(drawObject(art), coloursOf(art))
          : framed(portrait(art, seed, colours.main), colours)
      default: {
        const words = decodeURIComponent(headline).replace(/\.svg$/, '')
        return isArt(art) ? compose({ width, height, art, seed, headline: words }) : undefined
      }
    }
  }
  const drawing = content()
  return (
    drawing &&
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice">${drawing}</svg>`
  )
}
