/** The least contrast at which small text can be read, by the accessibility guidelines for web pages. */
const enough = 4.5
/** White text on a full colour, such as red or orange, is read at less, as on the app's own buttons. */
const enoughForWhite = 2.5

/** A colour's red, green and blue from 0 to 255. Transparent parts lie on white; what is no colour is black. */
function partsOf(colour: string): number[] {
  const area = document.createElement('canvas').getContext('2d')
  if (!area) return [0, 0, 0]
  area.fillStyle = '#fff'
  area.fillRect(0, 0, 1, 1)
  // The canvas ignores a text that is no colour, and stays at black.
  area.fillStyle = '#000'
  area.fillStyle = colour
  area.fillRect(0, 0, 1, 1)
  return [...area.getImageData(0, 0, 1, 1).data].slice(0, 3)
}

/** A colour's numbers go by how bright it looks, but contrast is a ratio of amounts of light: these convert them. */
const toLight = (part: number) =>
  part / 255 <= 0.04045 ? part / 255 / 12.92 : ((part / 255 + 0.055) / 1.055) ** 2.4
const fromLight = (light: number) =>
  255 * (light <= 0.0031308 ? light * 12.92 : 1.055 * light ** (1 / 2.4) - 0.055)

const contrast = (one: number, other: number) => (Math.max(one, other) + 0.05) / (Math.min(one, other) + 0.05)

const written = (parts: number[]) => `rgb(${parts.join(', ')})`

/** How to use a colour that somebody else has chosen, whatever it is, so that all can be read. */
export function readable(colour: string): { ground: string; textOnIt: string; textOnWhite: string } {
  const parts = partsOf(colour)
  const [red = 0, green = 0, blue = 0] = parts.map(toLight)
  const light = 0.2126 * red + 0.7152 * green + 0.0722 * blue
  // White wherever it can be read, so that cards beside each other look alike: only a light colour takes dark
  // text.
  const grey = contrast(light, 1) >= enoughForWhite ? 255 : 51
  /** The share of its light that the colour may keep as text on white: it turns darker, and stays the same hue. */
  const kept = Math.min(1, (1.05 / enough - 0.05) / light)
  return {
    ground: written(parts),
    textOnIt: written([grey, grey, grey]),
    textOnWhite: written(kept < 1 ? parts.map((part) => Math.floor(fromLight(toLight(part) * kept))) : parts),
  }
}
