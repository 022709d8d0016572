export function draw(path: string[]): string | undefined {
  return path.length
    ? `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 9"><rect width="16" height="9" fill="#cfe8d0"/></svg>`
    : undefined
}
