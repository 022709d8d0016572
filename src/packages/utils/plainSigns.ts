/**
 * A code or number as it is meant: blanks may have been copied along, and a pinyin keyboard may write letters and
 * digits of full width.
 */
export const plainSigns = (text: string): string => text.normalize('NFKC').replace(/\s/g, '')
