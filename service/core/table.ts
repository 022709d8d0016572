export interface Group {
  /** Names from the widest category down to this one. */
  path: string[]
  facts: string[]
  rows: string[][]
}

const cellsOf = (line: string) => line.split('|').map((cell) => cell.trim())

/** Reads groups of entries: a heading `# category / category | fact | …`, then one line an entry, its cells between bars. */
export const readTable = (text: string): Group[] =>
  text
    .split(/^# /m)
    .slice(1)
    .map((block) => {
      const [heading = '', ...lines] = block.trim().split('\n')
      const [path = '', ...facts] = cellsOf(heading)
      return { path: path.split(' / '), facts, rows: lines.map(cellsOf) }
    })
