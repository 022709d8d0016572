import { StartupInfo } from '@/globalData/StartupInfo'

const emojiNumber = 100

export interface Emoji {
  index: number
  name: number
  imgUrl: string
  tag: string
  /** What stands for it in a comment. */
  domImg: string
}

/** The emoji that comments may hold. There are none until the service has said where their pictures lie. */
export function emojiList(): Emoji[] {
  const base = StartupInfo.val('data')?.system?.resource_url
  if (!base) return []
  return Array.from({ length: emojiNumber }, (_, index) => {
    const imgUrl = `${base}emoji/emoji-${index}.png`
    return {
      index,
      name: index,
      imgUrl,
      tag: `#${index}`,
      domImg: `<img class='emoji-icon' src='${imgUrl}'>`,
    }
  })
}
