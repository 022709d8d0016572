/** What pages and modules saved on the phone in this run, by path. */
const saved = new Map<string, Blob>()

const pathOf = (path: string) => path.replace(/^(fs|cache|box):\/+/, '/$1/')

export const files = {
  write: (path: string, content: Blob): void => void saved.set(pathOf(path), content),
  /** A saved file, or the content of an address such as a picked picture's. */
  read: async (path: string): Promise<Blob> => saved.get(pathOf(path)) ?? (await fetch(path)).blob(),
}

/** Lets the user pick a picture of the computer, and gives it an address as the phone's album would. */
export function pickPicture(picked: (path?: string) => void): void {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = 'image/*'
  input.addEventListener('cancel', () => picked())
  input.addEventListener('change', () => {
    const [file] = input.files ?? []
    picked(file && URL.createObjectURL(file))
  })
  input.click()
}
