/** White line drawings in a box of 24 × 24 on a tile of their own colour. */
const icons: Record<string, [from: string, to: string, drawing: string]> = {
  disease: [
    '#ff9d8a',
    '#f2697c',
    '<circle cx="10.5" cy="10.5" r="6.5"/><path d="M15.5 15.500L20 20M10.5 8v5M8 10.500h5"/>',
  ],
  symptom: [
    '#ffc46b',
    '#f79a3e',
    '<circle cx="12" cy="7.5" r="3.7"/><path d="M5 20c.3-4.2 3-6.5 7-6.500s6.7 2.3 7 6.500M18.5 4v3.500M18.5 10h.01"/>',
  ],
  drug: [
    '#7fd3c4',
    '#37a99f',
    '<rect x="3.2" y="8" width="17.6" height="8" rx="4" transform="rotate(-45 12 12)"/><path d="M9.2 9.200l5.6 5.6"/>',
  ],
  test: [
    '#b4a2f0',
    '#8169d6',
    '<rect x="5" y="4.5" width="14" height="16" rx="2.5"/><path d="M9.5 4.500V3h5v1.500M8.8 12.800l2.2 2.2 4.3-4.8"/>',
  ],
  course: [
    '#84c8f5',
    '#3f94dc',
    '<path d="M12 7.200C10 5.7 7.2 5.2 3.5 5.200v12.600c3.7 0 6.5.5 8.5 2 2-1.5 4.8-2 8.5-2V5.200c-3.7 0-6.5.5-8.5 2zM12 7.200v12.6"/>',
  ],
  live: [
    '#ff9fae',
    '#ee6480',
    '<rect x="3" y="6.5" width="12" height="11" rx="2.5"/><path d="M15 11l6-3.500v9L15 13z"/>',
  ],
  encyclopedia: [
    '#a9dd78',
    '#67b84d',
    '<rect x="4" y="4" width="16" height="16" rx="3"/><path d="M10.2 8.800v6.400l5-3.200z"/>',
  ],
  welfare: [
    '#ffb08a',
    '#f37f56',
    '<path d="M12 18.500C7.5 15.2 4.5 12.6 4.5 9.300A3.9 3.9 0 0 1 12 7.800a3.9 3.9 0 0 1 7.5 1.500c0 3.3-3 5.9-7.5 9.200z"/>',
  ],
  parenting: [
    '#8fd8ea',
    '#42aeca',
    '<circle cx="12" cy="12.5" r="7.5"/><path d="M12 5c-1-1.5.5-3 2-2M9.2 12h.01M14.8 12h.01M9.5 15c1.5 1.6 3.5 1.6 5 0"/>',
  ],
  rescue: [
    '#ff9a8f',
    '#e8574f',
    '<rect x="3.5" y="7.5" width="17" height="12" rx="2.5"/><path d="M9 7.500V5.500h6v2M12 10.500v6M9 13.500h6"/>',
  ],
  body: ['#c5b5f2', '#9279db', '<circle cx="12" cy="5" r="2.3"/><path d="M5 10h14M12 10v5M9 21l3-6 3 6"/>'],
}

/**
 * Own keys only: a plain lookup would also find inherited names such as "constructor". The caller
 * in draw.ts asks this first and answers undefined for an unknown name, so drawIcon is reached
 * with names from the table.
 */
export const isIcon = (name: string): boolean => Object.hasOwn(icons, name)

export function drawIcon(name: string): string {
  const [from, to, drawing] = icons[name] ?? ['', '', '']
  // The numbers here depend on each other. A drawing's 24 units times 3.08 make 73.92, and with
  // the offset of 23 they end at 96.92, so about 23 units stay free on each side of the 120-unit
  // tile. A new scale needs a new offset. The stroke grows with the group too, from 1.9 to about
  // 5.9 units. The group sets no fill and a white stroke for the whole drawing, so the table
  // entries need only bare shapes.
  return `<defs><linearGradient id="tile" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>
    <rect width="120" height="120" rx="42" fill="url(#tile)"/>
    <g transform="translate(23 23) scale(3.08)" fill="none" stroke="#fff" stroke-width="1.9" stroke-linecap="round" stroke-linejoin="round">${drawing}</g>`
}
