/*
 * Keeps one SVG drawing for each named subject, together with the palette that belongs to it, and
 * hands out markup without an enclosing svg element. A name is tested against the table first; the
 * same name then yields the palette and the drawing, so the ground a caller paints and the subject
 * on it can share colours. Each drawing is a function of a palette that joins literal shapes with
 * small helpers for leaves, drops, crosses and screens, or with figures from people.ts. Later
 * markup is painted over earlier markup, so the order inside a drawing matters.
 */
import { limb, person } from './people.ts'
import { type Palette, type PaletteName, paletteOf } from './palette.ts'

/** A drawing in a box of 200 × 200, in the colours of its ground. */
type Drawing = (colours: Palette) => string

/**
 * Attributes to splice into the opening tag of a text element. Because of the middle anchor, a
 * caller's x is the centre of the words and not their left edge: the glucose reading stands at x
 * 110, the middle of a screen that starts at 76 and is 68 wide. The y stays the baseline, so the
 * digits rise above it. Size and fill are left to each text; setting them here as well would
 * repeat an attribute, which makes the SVG malformed. Nothing measures the words, so a longer
 * reading grows equally to both sides and may leave its screen.
 */
const glyphs = 'font-family="Helvetica, Arial, sans-serif" font-weight="700" text-anchor="middle"'
/**
 * A closed outline that starts at the lower tip (100, 170), climbs to (26, 76), crosses two arcs
 * that meet in the notch at (100, 62) and returns from (174, 76). Users shrink it with translate
 * and then scale, so the offset places the corner of the whole 200-unit box and not the heart
 * itself. At translate(42 70) scale(.13) the tip lands at 42 + 13 = 55 and 70 + 22.1 = 92.1. The
 * shading of the heart drawing repeats the right-hand curve in its own numbers, so a new outline
 * needs new shading too.
 */
const heartPath = 'M100 170C52 134 26 108 26 76a38 38 0 0 1 74-14 38 38 0 0 1 74 14c0 32-26 58-74 94z'
/**
 * Attributes for the pale highlight strokes on rounded surfaces. The width is missing on purpose
 * of use: each path brings its own stroke-width, from 5 to 8, and a second one here would repeat
 * the attribute and break the markup. The fill must be none, since SVG otherwise fills even an
 * open curve with black. At an opacity of .55 the colour below still shows through, so a highlight
 * has to come after the surface it lies on. Round caps add half the width at both ends, which
 * makes a stroke of 8 reach 4 units beyond its end points.
 */
const shine = 'fill="none" stroke="#fff" stroke-linecap="round" opacity=".55"'

/**
 * The leaf grows from its base at (x, y) to a tip 54 units straight above, and is about 15 units
 * wide. SVG applies the transforms from right to left: first the size, then the turn about the
 * base, then the move, so neither size nor turn shifts the base. A positive turn leans clockwise.
 * For example, base (60, 84), turn 28 and size 0.5 give a length of 27 and a tip near (72.7,
 * 60.2). Two calls with the same base and different turns make a pair that sprouts from one point,
 * as on the stomach and the skin jar.
 */
const leaf = (x: number, y: number, turn: number, fill: string, size = 1) =>
  `<path transform="translate(${x} ${y}) rotate(${turn}) scale(${size})" fill="${fill}"
    d="M0 0C10-16 10-38 0-54C-10-38-10-16 0 0z"/>`

/**
 * The given point lies inside the drop, not at its tip: the tip is 22 units above it, the round
 * part is a half circle of radius 16 around a point 9 below it, and the bottom is 25 below it, all
 * times the size. The blood drop at (42, 130) with size 1.7 therefore runs from y 92.6 to 172.5
 * and from x 14.8 to 69.2. It reaches about 7 units over the meter, whose left edge is at 62, and
 * lies on top because it is written later. Check these extents before moving a drop near an edge.
 */
const drop = (x: number, y: number, size: number, fill: string) =>
  `<path transform="translate(${x} ${y}) scale(${size})" fill="${fill}"
    d="M0-22C10-8 16 0 16 9a16 16 0 0 1-32 0C-16 0-10-8 0-22z"/>`

/**
 * Here x and y are the upper left corner, unlike the leaf, drop and cross, which are placed by a
 * point of their own shape. To centre a reading, a caller adds half the width: the thermometer's
 * screen starts at 66 and is 72 wide, so its text stands at 102. The text must follow the screen
 * in the markup, or the opaque fill would cover it. Inside a rotated group the screen turns with
 * its surroundings, as on the thermometer. The corner radius of 9 keeps its full size only while
 * both sides measure at least 18.
 */
const screen = (x: number, y: number, width: number, height: number) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="9" fill="#e9f7ee"/>`

/**
 * The cross is centred on (x, y), spans 36 units and has arms 12 thick, all times the size. That
 * makes it easy to fit on a badge: take the badge's centre and compare the extents. In the quake
 * bag the panel starts at (128, 136) and measures 42 by 32, so its centre is (149, 152); at size
 * 0.55 the cross spans 19.8 and leaves about 6 units above and below. On a disc the corners of the
 * arms count, about 19 units from the centre before scaling: at 1.15 they reach 21.8, well inside
 * the kit's radius of 36.
 */
const cross = (x: number, y: number, size: number, fill: string) =>
  `<path transform="translate(${x} ${y}) scale(${size})" fill="${fill}"
    d="M-6-18H6V-6H18V6H6V18H-6V6H-18V-6H-6z"/>`

/**
 * The key is the subject's name as it stands in an address, so renaming one changes which
 * addresses work. An added key is accepted by isArt without any other change here. The pair has a
 * fixed order: coloursOf reads the palette name at index 0, drawObject calls the function at index
 * 1. Drawings are functions so that the palette arrives when one is needed, and an entry takes
 * just the colours it uses. Literal colours, such as those for skin and hair, stay the same when
 * an entry moves to another palette, so check their contrast with the new ground.
 */
const draw: Record<string, [PaletteName, Drawing]> = {
  heart: [
    'rose',
    ({ main, deep }) => `
      <path d="${heartPath}" fill="${main}"/>
      <path d="M174 76c0 32-26 58-74 94-10-7-19-14-27-21 60-14 88-50 83-104a38 38 0 0 1 18 31z" fill="${deep}" opacity=".28"/>
      <path d="M44 76c0-12 8-21 19-22" stroke-width="8" ${shine}/>
      <path d="M34 102h34l10-22 16 46 14-34 7 10h48" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>`,
  ],
  pressure: [
    'mint',
    ({ main, deep, accent }) => `
      <path d="M146 92c34-6 40 22 26 38s-20 30-2 38" fill="none" stroke="${deep}" stroke-width="7" stroke-linecap="round"/>
      <rect x="24" y="40" width="124" height="122" rx="22" fill="#fff"/>
      <rect x="24" y="126" width="124" height="36" rx="18" fill="${main}" opacity=".25"/>
      ${screen(38, 54, 96, 66)}
      <text x="92" y="84" font-size="30" fill="${deep}" ${glyphs}>118</text>
      <text x="92" y="111" font-size="22" fill="${main}" ${glyphs}>76</text>
      <path transform="translate(42 70) scale(.13)" d="${heartPath}" fill="#ef7186"/>
      <circle cx="86" cy="143" r="10" fill="${accent}"/><circle cx="58" cy="143" r="6" fill="${main}"/><circle cx="114" cy="143" r="6" fill="${main}"/>`,
  ],
  lungs: [
    'sky',
    ({ main, deep }) => `
      <path d="M86 66C52 52 24 96 22 140c-1 24 10 32 26 26 24-8 42-14 44-34z" fill="${main}"/>
      <path d="M114 66c34-14 62 30 64 74 1 24-10 32-26 26-24-8-42-14-44-34z" fill="${main}"/>
      <path d="M38 120c2-22 12-38 24-42" stroke-width="7" ${shine}/>
      <g fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round">
        <path d="M100 78c-4 22-20 24-34 40M82 98l-16-4M100 78c4 22 20 24 34 40M118 98l16-4"/></g>
      <path d="M100 28v54" stroke="${deep}" stroke-width="16" stroke-linecap="round"/>
      <path d="M92 40h16M92 52h16M92 64h16" stroke="#fff" stroke-width="3" opacity=".6"/>`,
  ],
  inhaler: [
    'teal',
    ({ main, deep, accent }) => `
      <g fill="#fff" opacity=".85"><circle cx="40" cy="140" r="16"/><circle cx="22" cy="122" r="10"/><circle cx="18" cy="150" r="8"/></g>
      <rect x="98" y="24" width="44" height="66" rx="10" fill="${accent}"/>
      <rect x="98" y="24" width="14" height="66" rx="7" fill="#fff" opacity=".35"/>
      <path d="M88 62h64a8 8 0 0 1 8 9l-10 85a18 18 0 0 1-18 16H78a12 12 0 0 1-12-12v-28a12 12 0 0 1 12-12h6z" fill="${main}"/>
      <path d="M160 71l-10 85a18 18 0 0 1-18 16h-14c14-30 20-70 20-110h14a8 8 0 0 1 8 9z" fill="${deep}" opacity=".35"/>
      <rect x="56" y="116" width="18" height="48" rx="8" fill="#fff"/>`,
  ],
  stomach: [
    'peach',
    ({ main, deep, accent }) => `
      <path d="M78 24c-2 26 2 40 14 48 18-22 66-14 72 28 7 50-34 76-74 72-30-3-44-16-56-16-8 0-10-14 0-18 30-8 46-10 42-40C72 78 58 60 58 26z" fill="${main}"/>
      <path d="M164 100c7 50-34 76-74 72-14-2-24-5-32-9 50 0 86-22 82-80 12 3 21 8 24 17z" fill="${deep}" opacity=".25"/>
      <path d="M110 84c10-4 22-2 28 6" stroke-width="8" ${shine}/>
      <circle cx="104" cy="116" r="5" fill="#5a2c20"/><circle cx="138" cy="116" r="5" fill="#5a2c20"/>
      <path d="M112 128q9 9 18 0" fill="none" stroke="#5a2c20" stroke-width="4" stroke-linecap="round"/>
      <g fill="${accent}">${leaf(40, 66, -24, accent, 0.6)}${leaf(40, 66, 26, accent, 0.6)}</g>`,
  ],
  grain: [
    'sand',
    ({ main, deep, accent }) => `
      <g stroke="${deep}" stroke-width="4" fill="none"><path d="M72 110C66 80 62 60 44 34M112 110c2-36 6-56 10-84M136 110c8-24 18-38 34-52"/></g>
      ${[0, 1, 2].map((step) => leaf(60 - step * 7, 84 - step * 20, 28, main, 0.5) + leaf(60 - step * 7, 84 - step * 20, -68, main, 0.5)).join('')}
      ${[0, 1, 2].map((step) => leaf(116 + step * 2, 84 - step * 20, 46, main, 0.5) + leaf(116 + step * 2, 84 - step * 20, -40, main, 0.5)).join('')}
      ${[0, 1].map((step) => leaf(150 + step * 11, 82 - step * 15, 80, accent, 0.5) + leaf(150 + step * 11, 82 - step * 15, -10, accent, 0.5)).join('')}
      <ellipse cx="100" cy="110" rx="76" ry="17" fill="#fff3d2"/>
      <g fill="${main}"><circle cx="66" cy="108" r="6"/><circle cx="84" cy="114" r="6"/><circle cx="104" cy="106" r="6"/><circle cx="124" cy="113" r="6"/><circle cx="142" cy="107" r="6"/></g>
      <path d="M24 110h152c0 40-30 66-76 66s-76-26-76-66z" fill="#fff"/>
      <path d="M40 138c30 14 90 14 120 0" fill="none" stroke="${accent}" stroke-width="6" stroke-linecap="round"/>`,
  ],
  glucose: [
    'sky',
    ({ main, deep }) => `
      <rect x="62" y="22" width="96" height="132" rx="26" fill="#fff"/>
      <rect x="62" y="116" width="96" height="38" rx="19" fill="${main}" opacity=".22"/>
      ${screen(76, 38, 68, 58)}
      <text x="110" y="76" font-size="32" fill="${deep}" ${glyphs}>5.6</text>
      <text x="110" y="90" font-size="9" fill="${main}" ${glyphs}>mmol/L</text>
      <circle cx="110" cy="118" r="11" fill="${main}"/>
      <rect x="100" y="148" width="20" height="34" rx="4" fill="#fff" stroke="${main}" stroke-width="4"/>
      ${drop(42, 130, 1.7, '#ef7186')}<path d="M30 142a13 13 0 0 0 9 10" stroke-width="5" ${shine}/>`,
  ],
  joint: [
    'peach',
    ({ main, deep }) => `
      <circle cx="100" cy="100" r="62" fill="${main}" opacity=".22"/><circle cx="100" cy="100" r="42" fill="${main}" opacity=".35"/>
      <path d="M82 14h36c-2 30 2 44 14 58 8 12-2 24-16 22-6-1-10-4-16-4s-10 3-16 4c-14 2-24-10-16-22 12-14 16-28 14-58z" fill="#fffaf3"/>
      <path d="M80 186h40c-2-24 0-38 12-52 8-10 2-24-14-24H82c-16 0-22 14-14 24 12 14 14 28 12 52z" fill="#fffaf3"/>
      <path d="M118 14c-2 30 2 44 14 58 8 12-2 24-16 22 4-26-6-44-8-80zM120 186c-2-24 0-38 12-52 8-10 2-24-14-24 2 30-8 48-10 76z" fill="${deep}" opacity=".12"/>
      <path d="M72 102c18-8 38-8 56 0" stroke="${main}" stroke-width="7" stroke-linecap="round" fill="none"/>
      <g stroke="${deep}" stroke-width="6" stroke-linecap="round"><path d="M154 70l14-10M160 96h18M40 130l-14 10M40 104H22"/></g>`,
  ],
  brain: [
    'lilac',
    ({ main, deep }) => `
      <path d="M96 40c-14-16-42-10-44 12-18 2-26 22-16 36-12 14-6 36 12 40 4 22 32 30 48 14z" fill="${main}"/>
      <path d="M104 40c14-16 42-10 44 12 18 2 26 22 16 36 12 14 6 36-12 40-4 22-32 30-48 14z" fill="${main}"/>
      <path d="M148 52c18 2 26 22 16 36 12 14 6 36-12 40-4 22-32 30-48 14v-12c40 2 52-34 44-78z" fill="${deep}" opacity=".22"/>
      <g fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".85">
        <path d="M82 64c-14-4-22 4-20 14M44 90c14-4 24 2 26 14M84 96c-4 14-16 20-28 16M118 64c14-4 22 4 20 14M156 90c-14-4-24 2-26 14M116 96c4 14 16 20 28 16"/></g>
      <path d="M92 152h16v14a8 8 0 0 1-16 0z" fill="${deep}"/>`,
  ],
  neck: [
    'teal',
    ({ main, accent }) => `
      <path d="M22 190c0-38 26-52 58-56h40c32 4 58 18 58 56z" fill="${main}"/>
      <path d="M76 98h48v40q-24 20-48 0z" fill="#f2bd9b"/>
      <circle cx="54" cy="72" r="9" fill="#f2bd9b"/><circle cx="146" cy="72" r="9" fill="#f2bd9b"/>
      <path d="M54 70c0-38 20-54 46-54s46 16 46 54c0 22-8 38-20 42-16 6-36 6-52 0-12-4-20-20-20-42z" fill="#4a4555"/>
      <path d="M72 44c6-10 14-14 24-15" stroke-width="6" ${shine}/>
      <circle cx="100" cy="134" r="40" fill="${accent}" opacity=".35"/>
      <g fill="#fff">${[110, 123, 136, 149, 162].map((y) => `<rect x="86" y="${y}" width="28" height="9" rx="4.5"/>`).join('')}</g>
      <g stroke="${accent}" stroke-width="7" stroke-linecap="round"><path d="M152 108l14-9M158 126h17M48 108l-14-9M42 126H25"/></g>`,
  ],
  spine: [
    'sky',
    ({ main, deep, accent }) =>
      [0, 1, 2, 3, 4, 5]
        .map((step) => {
          // The sine, in radians, bends the column into a soft S. Each step adds 1.1, so the six
          // centres fall at about 100, 112.5, 111.3, 97.8, 86.7 and 90.1. All parts of one step
          // take their place from this x, which keeps block, side pieces and disc together. The
          // swing of 14 is also a limit on width: the side pieces reach 56 units from the centre,
          // so the column stays between 30 and 170 in the 200-unit box. A wider swing would bring
          // it closer to the two strokes on the right, which have fixed coordinates.
          const x = 100 + Math.sin(step * 1.1) * 14
          // The blocks start at 22, 50, 78, 106, 134 and 162, and the last one ends at 181. The
          // pitch of 28 is tied to the other heights: a block is 19 high, which leaves a gap of 9
          // for the disc. A smaller pitch would push the next block over the disc, and a larger
          // one would open a gap beneath it. A seventh step would start at 190 and end at 209,
          // outside the box, so more blocks need a smaller pitch together with lower blocks and
          // discs.
          const y = 22 + step * 28
          // The disc starts at y + 17, 2 units inside the block that ends at y + 19, and ends at y
          // + 27, just 1 unit before the next block. It is 50 wide against the block's 56, so it
          // sits back 3 units on each side. Step 3 takes the accent colour: its disc lies at y 123
          // to 133, beside the two strokes drawn after the column at heights around 100 to 128.
          // Those strokes are fixed, so marking another disc means moving them by 28 units for
          // each step as well.
          const disc = `<rect x="${x - 25}" y="${y + 17}" width="50" height="10" rx="5" fill="${step === 3 ? accent : main}"/>`
          // The order is side pieces, block, disc. The side pieces start 22 units from the centre
          // while the block reaches 28, so the white block hides their inner 6 units and no seam
          // shows; the disc then covers the lowest 2 units of the block. At step 0 the right piece
          // runs from x 122 to its point at 156. The disc is left out after step 5, where no block
          // follows. The choice must end in an empty string, because a false value inside the
          // template would be written into the SVG as the word "false".
          return `<path d="M${x + 22} ${y + 4}h26l8 8-8 6H${x + 22}zM${x - 22} ${y + 4}h-26l-8 8 8 6h26z" fill="${main}" opacity=".45"/>
            <rect x="${x - 28}" y="${y}" width="56" height="19" rx="8" fill="#fff"/>${step < 5 ? disc : ''}`
        })
        .join('') +
      `<g stroke="${deep}" stroke-width="6" stroke-linecap="round"><path d="M168 108l16-8M172 128h18"/></g>`,
  ],
  bone: [
    'sand',
    ({ main, deep, accent }) => `
      <g transform="rotate(-38 100 100)">
        <path d="M50 84a19 19 0 1 0-18 16 19 19 0 1 0 18 18h100a19 19 0 1 0 18-18 19 19 0 1 0-18-16z" fill="#fffdf7"/>
        <path d="M50 108h100a19 19 0 0 0 35 6 19 19 0 1 1-35 4H50a19 19 0 1 1-35-4 19 19 0 0 0 35-6z" fill="${main}" opacity=".3"/></g>
      <g fill="${accent}"><path d="M48 38l5 13 13 5-13 5-5 13-5-13-13-5 13-5zM158 128l4 10 10 4-10 4-4 10-4-10-10-4 10-4z"/></g>
      <text x="142" y="44" font-size="26" fill="${deep}" ${glyphs}>Ca</text>`,
  ],
  mother: [
    'rose',
    ({ main, deep, accent }) => `
      <path d="M62 190c-6-40 2-70 18-84 8-8 34-8 42 2 26 10 38 32 32 52-4 16-18 26-34 30z" fill="${main}"/>
      <path d="M154 160c-4 16-18 26-34 30H92c40-10 56-34 40-76 20 10 27 29 22 46z" fill="${deep}" opacity=".18"/>
      <path d="M88 78h22v32a11 9 0 0 1-22 0z" fill="#f2bd9b"/>
      <path d="M64 62c-8 30-10 66 2 84 16-10 20-50 12-84z" fill="#54384a"/>
      <circle cx="98" cy="56" r="29" fill="#ffd5b8"/>
      <path d="M66 66C58 24 84 14 104 18c20 4 28 20 26 34-16 2-34-6-42-16-4 14-12 26-22 30z" fill="#54384a"/>
      <path d="M100 62q5 4 10 0M116 60q4 3 8 0M108 72q6 5 11 0" fill="none" stroke="#54384a" stroke-width="3" stroke-linecap="round"/>
      ${limb('M76 122C78 152 104 164 136 158', 15, '#ffd5b8')}
      <path transform="translate(110 118) scale(.24)" d="${heartPath}" fill="#fff"/>
      ${leaf(172, 96, 20, accent, 0.7)}${leaf(172, 96, -30, accent, 0.5)}`,
  ],
  ribbon: [
    'rose',
    ({ main, deep }) => `
      <path d="M100 20c30 0 42 22 30 50L72 184l-28-20 62-106c4-10-12-10-10 2z" fill="${main}"/>
      <path d="M100 20c-30 0-42 22-30 50l58 114 28-20L94 58c-4-10 2-14 6-14z" fill="${main}"/>
      <path d="M112 94l44 70-28 20-32-64z" fill="${deep}" opacity=".25"/>
      <path d="M76 54c2-12 10-18 20-20" stroke-width="6" ${shine}/>
      <g fill="#fff"><path d="M40 52l4 11 11 4-11 4-4 11-4-11-11-4 11-4zM164 92l3 8 8 3-8 3-3 8-3-8-8-3 8-3z"/></g>`,
  ],
  thermometer: [
    'peach',
    ({ main, deep, accent }) => `
      <g transform="rotate(-34 100 100)">
        <rect x="10" y="90" width="54" height="20" rx="10" fill="${accent}"/>
        <rect x="40" y="72" width="146" height="56" rx="28" fill="#fff"/>
        <rect x="40" y="104" width="146" height="24" rx="12" fill="${main}" opacity=".18"/>
        ${screen(66, 82, 72, 36)}
        <text x="102" y="109" font-size="25" fill="${deep}" ${glyphs}>37.2</text>
        <circle cx="160" cy="100" r="11" fill="${main}"/></g>
      <path d="M36 66c8-8-8-14 0-24M56 54c8-8-8-14 0-24M150 172c8-8-8-14 0-24" fill="none" stroke="${main}" stroke-width="6" stroke-linecap="round"/>`,
  ],
  baby: [
    'sand',
    ({ main, accent, deep }) => `
      <path d="M52 188c0-34 18-46 42-46s44 12 44 46z" fill="${accent}"/>
      <path d="M70 148c6 20 44 20 52 0l4 14c-12 20-46 20-60 0z" fill="#fff"/>
      <circle cx="44" cy="96" r="11" fill="#f8c4a0"/><circle cx="148" cy="96" r="11" fill="#f8c4a0"/>
      <circle cx="96" cy="90" r="54" fill="#ffd9bd"/>
      <path d="M92 38c-6-12 8-20 14-12 6 6 0 14-8 12 10 4 18 6 24 12-18 2-36 0-42-6 4-4 8-5 12-6z" fill="#6b4a3a"/>
      <circle cx="76" cy="92" r="5.5" fill="#4b3329"/><circle cx="116" cy="92" r="5.5" fill="#4b3329"/>
      <circle cx="62" cy="108" r="9" fill="#ff9f8e" opacity=".5"/><circle cx="130" cy="108" r="9" fill="#ff9f8e" opacity=".5"/>
      <path d="M86 110q10 12 20 0" fill="none" stroke="#4b3329" stroke-width="4" stroke-linecap="round"/>
      <g transform="translate(166 142) rotate(14)"><rect x="-17" y="-20" width="34" height="60" rx="12" fill="#fff"/><rect x="-17" y="4" width="34" height="36" rx="12" fill="${main}" opacity=".45"/>
        <rect x="-19" y="-30" width="38" height="13" rx="5" fill="${deep}"/><path d="M-10-30c0-8 5-8 6-16a4 4 0 0 1 8 0c1 8 6 8 6 16z" fill="#f8c4a0"/></g>`,
  ],
  skin: [
    'rose',
    ({ main, deep, accent }) => `
      <path d="M46 44h62l-8 102H54z" fill="#fff"/><path d="M42 30h70v16H42z" fill="${main}"/>
      <path d="M108 44l-8 102H84l6-102z" fill="${deep}" opacity=".1"/>
      <rect x="56" y="146" width="42" height="26" rx="7" fill="${deep}"/>
      ${leaf(77, 112, -26, accent, 0.62)}${leaf(77, 112, 26, accent, 0.62)}
      <rect x="112" y="122" width="72" height="50" rx="14" fill="${main}"/><rect x="108" y="106" width="80" height="22" rx="9" fill="#fff"/>
      <path d="M126 106c4-20 16-12 20-28 8 10 22 12 20 28z" fill="#fff7ee"/>
      <path d="M124 142v14" stroke-width="6" ${shine}/>
      ${drop(150, 44, 0.7, '#9ad8f0')}${drop(172, 66, 0.45, '#9ad8f0')}`,
  ],
  eye: [
    'teal',
    ({ main, deep }) => `
      <path d="M12 100c22-40 54-60 88-60s66 20 88 60c-22 40-54 60-88 60s-66-20-88-60z" fill="#fff"/>
      <circle cx="100" cy="98" r="44" fill="${main}"/><circle cx="100" cy="98" r="33" fill="${deep}" opacity=".45"/>
      <circle cx="100" cy="98" r="20" fill="#213b47"/><circle cx="114" cy="84" r="10" fill="#fff"/><circle cx="88" cy="112" r="5" fill="#fff" opacity=".7"/>
      <g fill="none" stroke="${deep}" stroke-width="7" stroke-linecap="round"><path d="M12 100c22-40 54-60 88-60s66 20 88 60"/><path d="M50 50L40 34M100 36V18M150 50l10-16"/></g>`,
  ],
  tooth: [
    'sky',
    ({ main, deep, accent }) => `
      <path d="M98 44c-20-16-62-12-64 26-1 26 12 36 16 66 2 20 6 40 16 40 14 0 10-46 32-46s18 46 32 46c10 0 14-20 16-40 4-30 17-40 16-66-2-38-44-42-64-26z" fill="#fff"/>
      <path d="M162 70c1 26-12 36-16 66-2 20-6 40-16 40-6 0-9-8-11-18 18-28 24-70 17-116 14 2 25 11 26 28z" fill="${main}" opacity=".2"/>
      <circle cx="78" cy="88" r="5" fill="${deep}"/><circle cx="116" cy="88" r="5" fill="${deep}"/><path d="M88 102q9 10 18 0" fill="none" stroke="${deep}" stroke-width="4" stroke-linecap="round"/>
      <g transform="rotate(38 150 70)"><rect x="144" y="40" width="14" height="132" rx="7" fill="${accent}"/><rect x="128" y="42" width="18" height="40" rx="4" fill="#fff"/><path d="M128 50h18M128 58h18M128 66h18M128 74h18" stroke="${main}" stroke-width="3"/></g>
      <g fill="#fff"><circle cx="24" cy="40" r="9"/><circle cx="42" cy="24" r="6"/><circle cx="14" cy="62" r="5"/></g>`,
  ],
  flower: [
    'lilac',
    ({ main, deep, accent }) => `
      <path d="M96 104C98 140 92 160 84 186M146 132c-4 24-16 40-30 54" stroke="#5ba777" stroke-width="7" fill="none" stroke-linecap="round"/>
      ${leaf(92, 168, -60, '#6dbb88', 0.8)}${leaf(92, 160, 52, '#6dbb88', 0.7)}
      ${[0, 60, 120, 180, 240, 300].map((turn) => `<ellipse cx="94" cy="46" rx="19" ry="28" fill="${main}" transform="rotate(${turn} 94 78)"/>`).join('')}
      <circle cx="94" cy="78" r="19" fill="#ffe08a"/>
      ${[0, 72, 144, 216, 288].map((turn) => `<ellipse cx="150" cy="102" rx="11" ry="17" fill="${accent}" transform="rotate(${turn} 150 122)"/>`).join('')}
      <circle cx="150" cy="122" r="11" fill="#fff3c4"/>
      <g fill="${deep}" opacity=".5"><circle cx="30" cy="44" r="4"/><circle cx="22" cy="72" r="3"/><circle cx="42" cy="24" r="3"/><circle cx="158" cy="40" r="4"/><circle cx="176" cy="66" r="3"/><circle cx="142" cy="22" r="3"/></g>`,
  ],
  moon: [
    'night',
    ({ main }) => `
      <path d="M122 24a70 70 0 1 0 52 108 58 58 0 0 1-52-108z" fill="${main}"/>
      <path d="M64 92q8 7 16 0M96 100q8 7 16 0M78 116q8 8 16 2" fill="none" stroke="#a87b2c" stroke-width="4" stroke-linecap="round"/>
      <g fill="#fff"><path d="M150 38l4 11 11 4-11 4-4 11-4-11-11-4 11-4zM176 88l3 8 8 3-8 3-3 8-3-8-8-3 8-3zM30 36l3 8 8 3-8 3-3 8-3-8-8-3 8-3z"/></g>
      <path d="M28 176a20 20 0 0 1 8-38 30 30 0 0 1 56-6 24 24 0 0 1 34 16 15 15 0 0 1 4 28z" fill="#fff"/>`,
  ],
  mood: [
    'sand',
    ({ main, accent }) => `
      <circle cx="124" cy="76" r="44" fill="${main}"/>
      <g stroke="${main}" stroke-width="9" stroke-linecap="round"><path d="M124 16V8M166 34l7-7M184 76h8M166 118l7 7M82 34l-7-7"/></g>
      <path d="M34 166a28 28 0 0 1 8-54 42 42 0 0 1 80-8 34 34 0 0 1 46 24 20 20 0 0 1 2 38z" fill="#fff"/>
      <circle cx="78" cy="130" r="5.5" fill="#5b5167"/><circle cx="118" cy="130" r="5.5" fill="#5b5167"/>
      <path d="M88 142q10 11 20 0" fill="none" stroke="#5b5167" stroke-width="4.5" stroke-linecap="round"/>
      <circle cx="64" cy="144" r="8" fill="#ffab97" opacity=".6"/><circle cx="132" cy="144" r="8" fill="#ffab97" opacity=".6"/>
      <path transform="translate(14 38) scale(.22)" d="${heartPath}" fill="${accent}"/>`,
  ],
  salad: [
    'mint',
    ({ main, deep }) => `
      <g>${leaf(66, 112, -34, main, 1.25)}${leaf(80, 112, -10, deep, 1.35)}${leaf(128, 112, 30, main, 1.2)}</g>
      <circle cx="100" cy="84" r="25" fill="#f0674f"/><circle cx="92" cy="76" r="7" fill="#fff" opacity=".45"/>
      <circle cx="146" cy="96" r="21" fill="#ffd667"/><circle cx="146" cy="96" r="11" fill="#fff4d1"/>
      <circle cx="52" cy="98" r="17" fill="#c8e6a0"/><circle cx="52" cy="98" r="10" fill="#eaf6d2"/>
      <path d="M20 108h160c0 42-32 68-80 68s-80-26-80-68z" fill="#fff"/>
      <path d="M180 108c0 42-32 68-80 68-10 0-19-1-28-3 50-4 78-26 84-65z" fill="${main}" opacity=".16"/>
      <path d="M38 134c34 16 90 16 124 0" fill="none" stroke="${main}" stroke-width="6" stroke-linecap="round"/>`,
  ],
  scale: [
    'teal',
    ({ main, deep, accent }) => `
      <rect x="26" y="40" width="148" height="132" rx="32" fill="#fff"/><rect x="26" y="140" width="148" height="32" rx="16" fill="${main}" opacity=".22"/>
      <rect x="66" y="54" width="68" height="32" rx="16" fill="${deep}"/><text x="100" y="77" font-size="20" fill="#fff" ${glyphs}>56.8</text>
      <path d="M62 102c14-6 24 2 24 18s-8 32-20 30-14-42-4-48zM138 102c-14-6-24 2-24 18s8 32 20 30 14-42 4-48z" fill="${main}" opacity=".5"/>
      <path d="M150 24c-10-10-28-2-26 14 2 18 14 28 20 26 4-2 8-2 12 0 6 2 18-8 20-26 2-16-16-24-26-14z" fill="${accent}"/>
      <path d="M150 26c0-8 4-14 10-16" stroke="#6b4a3a" stroke-width="5" fill="none" stroke-linecap="round"/>`,
  ],
  running: [
    'mint',
    ({ main, deep, accent }) => `
      ${limb('M96 106L70 130L40 128', 17, '#38566b')}
      ${limb('M104 66L84 82L62 74', 12, '#f2bd9b')}
      ${limb('M112 58L98 104', 34, accent)}
      ${limb('M100 108L130 126L124 160', 17, '#4c7089')}
      ${limb('M124 166h14', 12, '#fff')}${limb('M36 128l-2 13', 12, '#fff')}
      ${limb('M118 62L132 88L156 80', 12, '#ffd5b8')}
      <circle cx="126" cy="30" r="19" fill="#ffd5b8"/>
      <path d="M106 32c-4-22 18-28 30-20 8 4 10 10 8 16-12 0-20-4-24-8-2 8-6 12-14 12z" fill="#3d3b4a"/>
      <path d="M108 24q20-6 36 2" stroke="${main}" stroke-width="5" fill="none"/>
      <g stroke="${deep}" stroke-width="6" stroke-linecap="round" opacity=".5"><path d="M18 70h30M10 92h24M24 50h18"/></g>
      <path d="M20 182h160" stroke="${main}" stroke-width="7" stroke-linecap="round"/>`,
  ],
  tea: [
    'sand',
    ({ main, deep, accent }) => `
      <path d="M76 62c10-12-10-18 0-32M104 58c10-12-10-18 0-32M132 62c10-12-10-18 0-32" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round"/>
      <path d="M150 96c34-8 40 40-4 42" fill="none" stroke="${main}" stroke-width="12"/>
      <path d="M48 82h112c2 46-16 78-56 78s-58-32-56-78z" fill="#fff"/>
      <ellipse cx="104" cy="84" rx="56" ry="13" fill="${main}"/><ellipse cx="104" cy="86" rx="46" ry="8" fill="${deep}" opacity=".35"/>
      <path d="M160 82c2 46-16 78-56 78-6 0-12-1-17-2 40-6 56-34 58-74z" fill="${main}" opacity=".18"/>
      ${leaf(92, 140, -28, accent, 0.7)}${leaf(94, 140, 30, accent, 0.7)}
      <ellipse cx="104" cy="168" rx="74" ry="10" fill="${accent}"/>`,
  ],
  elder: [
    'lilac',
    ({ main, accent }) => `
      <g transform="translate(-20 28) scale(.84)">${person({ skin: 0, hair: 'bun', hairColour: '#d9d6de', clothes: accent, glasses: false, old: true })}</g>
      <g transform="translate(54 13) scale(.92)">${person({ skin: 1, hair: 'side', hairColour: '#e8e6ec', clothes: main, glasses: true, old: true })}</g>
      <path transform="translate(82 6) scale(.2)" d="${heartPath}" fill="#ef7186"/>`,
  ],
  cpr: [
    'rose',
    ({ main, deep }) => `
      <path d="${heartPath}" transform="translate(10 26) scale(.9)" fill="${main}"/>
      <path d="M48 122h26l8-18 13 36 12-26 6 8h42" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>
      ${limb('M22 16L78 62', 26, '#4c7089')}${limb('M178 16L122 62', 26, '#38566b')}
      ${limb('M118 66L92 84', 24, '#f2bd9b')}${limb('M80 64L110 84', 24, '#ffd5b8')}
      <path d="M96 88l10 6M104 82l12 7" stroke="#e5a884" stroke-width="4" stroke-linecap="round"/>
      <g stroke="${deep}" stroke-width="6" stroke-linecap="round"><path d="M24 116L10 120M176 116l14 4M30 146l-12 10M170 146l12 10"/></g>`,
  ],
  choke: [
    'peach',
    ({ main, deep }) => `
      ${person({ skin: 0, hair: 'short', hairColour: '#3d3b4a', clothes: main, glasses: false, mouth: 'open' })}
      ${limb('M40 196L56 156L88 136', 22, '#ffd5b8')}${limb('M160 196L144 156L112 136', 22, '#ffd5b8')}
      <g stroke="${deep}" stroke-width="6" stroke-linecap="round"><path d="M162 60l14-8M168 82h16M38 60l-14-8M32 82H16"/></g>`,
  ],
  wound: [
    'sky',
    ({ accent, deep }) => `
      ${['-42', '42']
        .map(
          (
            turn,
          ) => `<g transform="rotate(${turn} 100 100)"><rect x="14" y="72" width="172" height="56" rx="28" fill="#ffcfa6"/><rect x="70" y="72" width="60" height="56" fill="#fff1e1"/>
        <g fill="#eaa676"><circle cx="38" cy="92" r="3.5"/><circle cx="52" cy="92" r="3.5"/><circle cx="38" cy="108" r="3.5"/><circle cx="52" cy="108" r="3.5"/><circle cx="148" cy="92" r="3.5"/><circle cx="162" cy="92" r="3.5"/><circle cx="148" cy="108" r="3.5"/><circle cx="162" cy="108" r="3.5"/></g></g>`,
        )
        .join('')}
      ${cross(100, 100, 0.95, accent)}${drop(100, 26, 0.6, deep)}`,
  ],
  fire: [
    'sky',
    ({ deep }) => `
      <path d="M78 178c-38 0-58-26-56-56 2-26 22-36 24-62 16 8 24 20 24 34 12-14 16-36 8-64 38 18 62 54 58 92-2 34-22 56-58 56z" fill="#ff8a5c"/>
      <path d="M80 178c-22 0-34-16-32-34 2-16 14-22 18-38 14 10 16 20 16 28 6-4 8-10 8-18 16 12 22 26 20 38-2 16-12 24-30 24z" fill="#ffd36b"/>
      <rect x="132" y="76" width="46" height="102" rx="18" fill="#e85c5c"/><rect x="132" y="108" width="46" height="26" fill="#fff" opacity=".85"/>
      <rect x="146" y="56" width="18" height="22" rx="4" fill="${deep}"/><path d="M140 58h36M146 60c-26-2-28 22-26 40" fill="none" stroke="${deep}" stroke-width="8" stroke-linecap="round"/>
      <path d="M142 88v10" stroke-width="6" ${shine}/>`,
  ],
  poison: [
    'lilac',
    ({ main, deep, accent }) => `
      <path d="M62 22h50v16l-8 6v30l38 72c8 16-2 32-20 32H52c-18 0-28-16-20-32l38-72V44l-8-6z" fill="#fff"/>
      <path d="M48 116h78l16 30c8 16-2 32-20 32H52c-18 0-28-16-20-32z" fill="${main}"/>
      <g fill="#fff" opacity=".6"><circle cx="70" cy="140" r="8"/><circle cx="96" cy="154" r="6"/><circle cx="86" cy="128" r="4"/></g>
      <path d="M146 76c4-7 12-7 16 0l28 50c4 7-1 14-9 14h-54c-8 0-13-7-9-14z" fill="${accent}"/>
      <path d="M154 92v20" stroke="${deep}" stroke-width="8" stroke-linecap="round"/><circle cx="154" cy="126" r="5" fill="${deep}"/>`,
  ],
  paw: [
    'sand',
    ({ main, deep }) => `
      <path d="M44 66L36 18c16 2 32 12 42 26zM156 66l8-48c-16 2-32 12-42 26z" fill="${main}"/><path d="M48 52l-4-22c10 4 16 10 20 16zM152 52l4-22c-10 4-16 10-20 16z" fill="#ffcdb5"/>
      <path d="M28 104c0-42 30-66 72-66s72 24 72 66-30 66-72 66-72-24-72-66z" fill="${main}"/>
      <path d="M62 130c0-20 16-30 38-30s38 10 38 30-16 40-38 40-38-20-38-40z" fill="#fff8ea"/>
      <circle cx="68" cy="94" r="8" fill="#4b3329"/><circle cx="132" cy="94" r="8" fill="#4b3329"/><circle cx="71" cy="91" r="2.5" fill="#fff"/><circle cx="135" cy="91" r="2.5" fill="#fff"/>
      <path d="M92 114h16l-8 10z" fill="#e98f7a"/><path d="M100 124v6q-8 10-16 3M100 130q8 10 16 3" fill="none" stroke="#4b3329" stroke-width="4" stroke-linecap="round"/>
      <path d="M92 40v18M106 40v14M80 46v10" stroke="${deep}" stroke-width="6" stroke-linecap="round" opacity=".6"/>`,
  ],
  water: [
    'sky',
    ({ main, deep }) => `
      <g transform="rotate(-14 100 86)"><circle cx="100" cy="86" r="50" fill="none" stroke="#fff" stroke-width="32"/>
        <g fill="none" stroke="#f0674f" stroke-width="32">${[0, 90, 180, 270].map((turn) => `<path transform="rotate(${turn} 100 86)" d="M86.5 38a50 50 0 0 1 27 0"/>`).join('')}</g></g>
      <path d="M6 136c16-14 32-14 47 0s32 14 47 0 32-14 47 0 32 14 47 0v40a12 12 0 0 1-12 12H18a12 12 0 0 1-12-12z" fill="${main}"/>
      <path d="M6 158c16-10 32-10 47 0s32 10 47 0 32-10 47 0 32 10 47 0v18a12 12 0 0 1-12 12H18a12 12 0 0 1-12-12z" fill="${deep}" opacity=".5"/>`,
  ],
  sun: [
    'sand',
    ({ accent }) => `
      <circle cx="84" cy="82" r="40" fill="#ffbf47"/><path d="M60 74c4-10 12-16 22-16" stroke-width="7" ${shine}/>
      <g stroke="#ffbf47" stroke-width="10" stroke-linecap="round">${[0, 45, 90, 135, 180, 225, 270, 315].map((turn) => `<path transform="rotate(${turn} 84 82)" d="M84 28V14"/>`).join('')}</g>
      <path d="M122 102h56l-8 76h-40z" fill="#fff" opacity=".9"/><path d="M125 126h50l-6 52h-38z" fill="#8fd3f0"/>
      <path d="M160 84l-12 66" stroke="${accent}" stroke-width="7" stroke-linecap="round"/><circle cx="142" cy="146" r="4" fill="#fff"/><circle cx="156" cy="158" r="3" fill="#fff"/>`,
  ],
  quake: [
    'peach',
    ({ main, deep, accent }) => `
      <g transform="rotate(-5 90 100)"><path d="M22 92L86 36l64 56v80H22z" fill="#fff"/><path d="M10 96L86 28l76 68" fill="none" stroke="${main}" stroke-width="16" stroke-linecap="round" stroke-linejoin="round"/>
        <rect x="42" y="104" width="30" height="28" rx="4" fill="#9ad0ee"/><path d="M112 66l-10 24 16 12-16 24 10 16-8 28" fill="none" stroke="${deep}" stroke-width="6" stroke-linejoin="round"/></g>
      <rect x="116" y="108" width="66" height="72" rx="20" fill="${accent}"/><rect x="128" y="136" width="42" height="32" rx="8" fill="#fff" opacity=".9"/><path d="M136 108v-8a13 13 0 0 1 26 0v8" fill="none" stroke="${accent}" stroke-width="8"/>${cross(149, 152, 0.55, accent)}
      <path d="M6 184h44l8-8 10 14 8-6h20" stroke="${deep}" stroke-width="6" fill="none" stroke-linejoin="round" stroke-linecap="round"/>`,
  ],
  mountain: [
    'teal',
    ({ main, deep, accent }) => `
      <circle cx="150" cy="44" r="20" fill="#ffd667"/>
      <path d="M2 172L70 52c5-8 13-8 18 0l70 120z" fill="${main}"/><path d="M52 84l18-32c5-8 13-8 18 0l19 33-14 10-14-12-12 12z" fill="#fff"/>
      <path d="M84 172l52-84c4-7 10-7 14 0l50 84z" fill="${deep}" opacity=".75"/>
      <path d="M50 178l34-46 34 46z" fill="${accent}"/><path d="M84 132l12 46H72z" fill="#fff" opacity=".8"/>
      <path d="M4 180h192" stroke="${deep}" stroke-width="7" stroke-linecap="round"/>`,
  ],
  kit: [
    'mint',
    ({ main, deep }) => `
      <path d="M72 60V46a14 14 0 0 1 14-14h28a14 14 0 0 1 14 14v14" fill="none" stroke="${deep}" stroke-width="11"/>
      <rect x="20" y="56" width="160" height="116" rx="22" fill="#fff"/><path d="M20 128h160v22a22 22 0 0 1-22 22H42a22 22 0 0 1-22-22z" fill="${main}" opacity=".2"/>
      <circle cx="100" cy="114" r="36" fill="${main}"/>${cross(100, 114, 1.15, '#fff')}
      <path d="M40 80h16M144 80h16" stroke="${main}" stroke-width="8" stroke-linecap="round"/>`,
  ],
  tablets: [
    'sky',
    ({ main, deep, accent }) => `
      <g transform="rotate(-12 90 96)"><rect x="30" y="18" width="112" height="154" rx="16" fill="#fff"/><rect x="30" y="18" width="112" height="154" rx="16" fill="${main}" opacity=".2"/>
        ${[0, 1, 2, 3].map((row) => [0, 1].map((column) => `<rect x="${42 + column * 46}" y="${32 + row * 33}" width="42" height="24" rx="12" fill="#fff"/><rect x="${46 + column * 46}" y="${36 + row * 33}" width="34" height="16" rx="8" fill="${row === 3 && column ? deep : main}" opacity="${row === 3 && column ? 0.18 : 1}"/>`).join('')).join('')}</g>
      <g transform="rotate(28 146 150)"><rect x="112" y="134" width="72" height="32" rx="16" fill="#fff"/><path d="M148 134h20a16 16 0 0 1 0 32h-20z" fill="${accent}"/><path d="M126 143h14" stroke="${main}" stroke-width="4" stroke-linecap="round" opacity=".4"/></g>`,
  ],
  bottle: [
    'sand',
    ({ main, deep, accent }) => `
      <rect x="66" y="16" width="56" height="34" rx="8" fill="#fff"/><path d="M78 20v26M90 20v26M102 20v26" stroke="${deep}" stroke-width="3" opacity=".2"/>
      <path d="M74 50h40v14c22 8 30 20 30 40v58a16 16 0 0 1-16 16H60a16 16 0 0 1-16-16v-58c0-20 8-32 30-40z" fill="${main}"/>
      <path d="M128 84c10 8 16 16 16 28v50a16 16 0 0 1-16 16h-20c16-20 20-60 20-94z" fill="${deep}" opacity=".25"/>
      <rect x="44" y="102" width="100" height="52" fill="#fffaf0"/>${cross(74, 128, 0.8, accent)}<path d="M96 120h34M96 136h24" stroke="${main}" stroke-width="6" stroke-linecap="round" opacity=".6"/>
      <path d="M142 142h46l-6 34a6 6 0 0 1-6 5h-22a6 6 0 0 1-6-5z" fill="#fff" opacity=".92"/><path d="M145 158h40l-3 18a6 6 0 0 1-6 5h-22a6 6 0 0 1-6-5z" fill="${accent}"/>`,
  ],
  tube: [
    'teal',
    ({ main, deep, accent }) => `
      <g transform="rotate(38 100 90)"><path d="M62 10h76l-12 112H74z" fill="#fff"/><path d="M62 10h76l-2 16H64z" fill="${deep}" opacity=".3"/>
        <path d="M68 62h64l-4 36H72z" fill="${main}"/>${cross(100, 80, 0.65, '#fff')}<rect x="80" y="122" width="40" height="30" rx="7" fill="${accent}"/><path d="M90 126v22M100 126v22M110 126v22" stroke="#fff" stroke-width="3" opacity=".5"/></g>
      <path d="M96 178c0-14 16-12 20-24 8 10 30 6 34 20 2 8-6 12-14 12h-28c-8 0-12-2-12-8z" fill="#fff"/><path d="M112 176c8 4 18 4 26-1" fill="none" stroke="${main}" stroke-width="4" stroke-linecap="round" opacity=".5"/>`,
  ],
  sachet: [
    'mint',
    ({ main, deep, accent }) => `
      <g transform="rotate(-10 74 80)"><path d="M28 20h92v120H28z" fill="#fff"/><path d="M28 20h92v14H28zM28 126h92v14H28z" fill="${main}" opacity=".35"/>
        <circle cx="74" cy="74" r="24" fill="${main}"/>${cross(74, 74, 0.8, '#fff')}<path d="M50 112h48" stroke="${main}" stroke-width="7" stroke-linecap="round" opacity=".4"/></g>
      <path d="M92 112h88l-9 60a12 12 0 0 1-12 10h-46a12 12 0 0 1-12-10z" fill="#fff" opacity=".95"/><path d="M97 136h78l-5 36a12 12 0 0 1-12 10h-45a12 12 0 0 1-12-10z" fill="${accent}" opacity=".75"/>
      <path d="M136 92l26 70" stroke="${deep}" stroke-width="7" stroke-linecap="round" opacity=".5"/>`,
  ],
  test: [
    'lilac',
    ({ main, deep, accent }) => `
      <rect x="34" y="32" width="112" height="150" rx="18" fill="#fff"/><rect x="62" y="20" width="56" height="26" rx="10" fill="${main}"/>
      ${[72, 104, 136].map((y, index) => `<circle cx="58" cy="${y}" r="10" fill="${index === 1 ? accent : main}"/><path d="M53 ${y}l4 4 7-8" fill="none" stroke="#fff" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round"/><path d="M80 ${y}h${index === 1 ? 34 : 48}" stroke="${main}" stroke-width="8" stroke-linecap="round" opacity=".3"/>`).join('')}
      <g transform="rotate(32 156 118)"><rect x="146" y="62" width="20" height="92" rx="4" fill="${accent}"/><path d="M146 154h20l-10 22z" fill="#ffe3c4"/><path d="M152.5 168h7l-3.5 8z" fill="${deep}"/><rect x="146" y="56" width="20" height="14" rx="6" fill="#ef7186"/></g>`,
  ],
}

/**
 * Asks for own keys, because a plain lookup or the in operator would also accept names that every
 * object inherits, such as "toString". The match is exact: "heart" passes, while "Heart", an empty
 * name and "heart.svg" do not. In draw.ts the answer chooses between an object and a portrait for
 * an avatar, and decides whether a scene is composed at all, so a new key in the table can change
 * what an existing avatar address shows. The result is a plain boolean and does not narrow the
 * type, so the lookups below still allow for a missing entry.
 */
export const isArt = (name: string): boolean => Object.hasOwn(draw, name)

/**
 * Looks up the palette name at the front of the entry and resolves it, so "heart" leads to "rose"
 * and "moon" to "night". A name without an entry falls back to "mint" and still gets a complete
 * palette, where drawObject gives an empty string for it; a caller that needs to tell the two
 * cases apart has to ask isArt. The avatar branch in draw.ts paints its ground with this result
 * while drawObject colours the subject with it, so both change together when an entry gets another
 * palette. The seed of the address has no part in it.
 */
export const coloursOf = (art: string): Palette => paletteOf(draw[art]?.[0] ?? 'mint')

/** The subject in its own colours, whatever ground it stands on. */
export const drawObject = (art: string): string => draw[art]?.[1](coloursOf(art)) ?? ''
