import { coloursOf, drawObject } from './objects.ts'
import { type Look, person } from './people.ts'
import { type Palette, paletteFor, paletteOf } from './palette.ts'

export interface Picture {
  width: number
  height: number
  art: string
  seed: number
  headline: string
}

interface Scene extends Picture {
  colours: Palette
  /** Strong colours all over, with the subject on a disc of its own. */
  vivid: boolean
}

/** On the night's ground, writing is white. */
const isNight = ({ main }: Palette) => main === paletteOf('night').main

const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

const place = (drawing: string, x: number, y: number, size: number) =>
  `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 200})">${drawing}</g>`

const lettering = "font-family=\"'PingFang SC', 'Noto Sans CJK SC', 'Microsoft YaHei', sans-serif\""

const hairs: Record<string, Look['hair'][]> = {
  w: ['bob', 'tail', 'bun', 'long'],
  m: ['short', 'side', 'curly'],
}
const hairColours = ['#3d3b4a', '#4a3a38', '#2f3542', '#5a4238']

/** A face that follows from the seed. */
export function portrait(gender: string, seed: number, clothes: string, coat = false): string {
  const own = hairs[gender] ?? hairs.m ?? []
  return person({
    skin: seed,
    hair: own[seed % own.length] ?? 'short',
    hairColour: hairColours[(seed >> 1) % hairColours.length] ?? '#3d3b4a',
    clothes,
    glasses: seed % 5 === 1,
    coat,
  })
}

/** Soft shapes behind everything: hills, a disc of light or bubbles. */
function ground({ width: w, height: h, seed, vivid, colours }: Scene): string {
  const light = vivid ? 'rgba(255,255,255,.4)' : colours.light
  const grounds = [
    `<circle cx="${w * 0.82}" cy="${h * 0.1}" r="${h * 0.42}" fill="${light}" opacity=".55"/>
     <path d="M0 ${h * 0.8}Q${w * 0.3} ${h * 0.62} ${w * 0.6} ${h * 0.82}T${w} ${h * 0.76}V${h}H0z" fill="${light}" opacity=".6"/>`,
    `<circle cx="${w * 0.1}" cy="${h}" r="${h * 0.55}" fill="${light}" opacity=".5"/>
     <circle cx="${w * 0.95}" cy="${h * 0.02}" r="${h * 0.36}" fill="${light}" opacity=".5"/>`,
    `<path d="M0 0h${w * 0.42}Q${w * 0.34} ${h * 0.5} 0 ${h * 0.58}zM${w} ${h}H${w * 0.5}Q${w * 0.68} ${h * 0.5} ${w} ${h * 0.5}z" fill="${light}" opacity=".5"/>`,
  ]
  return grounds[seed % grounds.length] ?? ''
}

/** Small signs that float around the subject. */
function sprinkle({ width: w, height: h, seed }: Scene): string {
  const spots = [
    [0.1, 0.2],
    [0.9, 0.3],
    [0.16, 0.74],
    [0.87, 0.8],
    [0.3, 0.1],
    [0.7, 0.92],
  ] as const
  return spots
    .map(([x, y], index) => {
      const at = `translate(${w * x} ${h * y}) scale(${0.6 + ((seed + index) % 3) * 0.25})`
      const sign = [
        'M-4-12h8v8h8v8H4v8h-8V4h-8v-8h8z',
        'M0-9a9 9 0 1 0 .1 0z',
        'M0-13l4 9 9 4-9 4-4 9-4-9-9-4 9-4z',
      ]
      return `<path transform="${at}" d="${sign[(seed + index) % 3]}" fill="#fff" opacity="${index % 2 ? 0.7 : 0.45}"/>`
    })
    .join('')
}

/** The subject in the middle of a disc: reads well at any size and survives any crop. */
function emblem(scene: Scene): string {
  const { width, height, art, colours, vivid } = scene
  const size = Math.min(width, height) * (width > height ? 0.74 : 0.56) * (vivid ? 0.86 : 1)
  const [x, y] = [width / 2, height / 2]
  return `${sprinkle(scene)}
    <circle cx="${x}" cy="${y}" r="${size * (vivid ? 0.72 : 0.66)}" ${vivid ? `fill="${colours.ground}"` : 'fill="#fff" opacity=".36"'}/>
    ${place(drawObject(art), x, y, size)}`
}

/** A doctor explains the subject, which stands beside on a card. */
function explained(scene: Scene): string {
  const { width: w, height: h, art, seed, colours } = scene
  const unit = Math.min(w, h)
  const upright = h > w
  // Upright covers are cropped to wide tiles too: all that counts lies at half height, on a table.
  const floor = upright ? h * 0.73 : h
  const [cardX, cardY, card] = upright ? [w * 0.27, h * 0.5, unit * 0.34] : [w * 0.29, h * 0.46, unit * 0.56]
  const figure = unit * (upright ? 0.56 : 0.88)
  return `${sprinkle(scene)}
    ${place(portrait(seed % 2 ? 'w' : 'm', seed, colours.main, true), w * 0.69, floor - figure * 0.48, figure)}
    <rect y="${floor}" width="${w}" height="${h - floor}" fill="${colours.main}" opacity=".5"/>
    <rect x="${cardX - card * 0.6}" y="${cardY - card * 0.6}" width="${card * 1.2}" height="${card * 1.2}" rx="${card * 0.2}" fill="#fff" opacity=".55"/>
    ${place(drawObject(art), cardX, cardY, card)}`
}

/** A few large words beside the subject, as on the covers of courses and on banners. */
function titled(scene: Scene): string {
  const { width: w, height: h, art, headline, colours } = scene
  const dark = isNight(colours)
  const [first = '', second = ''] = headline.split('\n')
  if (h > w) {
    return `${emblem({ ...scene, headline: '' })}
      <text x="${w / 2}" y="${h * 0.17}" font-size="${w * 0.14}" font-weight="700" text-anchor="middle" fill="${dark ? '#fff' : colours.deep}" ${lettering}>${escape(first)}</text>`
  }
  const strip = w > h * 2
  const left = w * (strip ? 0.075 : 0.12)
  const size = Math.min(h * (strip ? 0.2 : 0.17), (w * (strip ? 0.5 : 0.41)) / Math.max(first.length, 4))
  const ink = dark ? '#fff' : colours.deep
  const line = second
    ? `<text x="${left}" y="${h * 0.66}" font-size="${size * 0.58}" fill="${ink}" opacity=".85" ${lettering}>${escape(second)}</text>`
    : `<rect x="${left}" y="${h * 0.6}" width="${size * 1.3}" height="${size * 0.16}" rx="${size * 0.08}" fill="${colours.accent}"/>`
  const object = h * (strip ? 0.84 : 0.6)
  const middle = w * (strip ? 0.77 : 0.72)
  return `${sprinkle(scene)}
    <circle cx="${middle}" cy="${h * 0.52}" r="${object * 0.64}" fill="#fff" opacity=".34"/>
    ${place(drawObject(art), middle, h * 0.52, object)}
    <text x="${left}" y="${h * (second ? 0.46 : 0.52)}" font-size="${size}" font-weight="700" fill="${ink}" ${lettering}>${escape(first)}</text>${line}`
}

/** Pictures of one subject differ by their seed: in layout, in strength and in the colour of the ground. */
export function compose(picture: Picture): string {
  const { width, height, art, seed, headline } = picture
  const own = coloursOf(art)
  const explains = !headline && seed % 3 === 0 && width !== height
  const vivid = !headline && !explains && seed % 5 < 2 && !isNight(own)
  const borrows = !vivid && seed % 4 === 3 && !isNight(own)
  const colours = borrows ? paletteFor(seed) : own
  const [from, to] = vivid ? [own.ground, own.main] : [colours.light, colours.ground]
  const scene = { ...picture, vivid, colours }
  return `<defs><linearGradient id="ground" x2=".6" y2="1"><stop stop-color="${from}"/><stop offset=".8" stop-color="${to}"/></linearGradient></defs>
    <rect width="${width}" height="${height}" fill="url(#ground)"/>${ground(scene)}${(headline ? titled : explains ? explained : emblem)(scene)}`
}
