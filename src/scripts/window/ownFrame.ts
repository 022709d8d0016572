import { shell, type Rect } from '@/packages/shell'

const slideTime = 500

/** What a page can do with its own frame. */
export const ownFrame = {
  fit: (rect: Rect) => shell.setFrameRect({ rect }),
  toFront: () => shell.bringFrameToFront(),
  behind: (frameName: string) => shell.sendFrameBehind({ behind: frameName }),
  /** Moves the frame sideways by so many pixels. */
  slide: (x: number, done?: () => void) => shell.slideFrame({ x, duration: slideTime }, done),
  close: () => shell.closeFrame(),
}
