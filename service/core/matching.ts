/**
 * What a question says around the thing that it asks about: "高血压吃什么" is about 高血压. The particles of the last
 * line count only at a word's end, since 吗 also begins 吗啡.
 */
const aroundTopics = new RegExp(
  [
    '[\\s?？!！,，。、]',
    '为什么|什么时候|什么|为[何啥]|怎么回事|怎么办|怎么样|怎么|怎样|如何|[咋啥]|哪[些个里种]|多少|多久|几[天次个]',
    '能不能|会不会|要不要|是不是|可不可以|有没有|不能|能吃|可以|应该|需要|总是|一起|一天|下来',
    '治疗|预防|缓解|恢复|原因|症状|办法|好处|课程|视频|直播',
    '[吗呢吧了的](?!\\p{L})',
  ].join('|'),
  'u',
)

/** Neighbouring characters, by which texts without spaces between their words are compared. */
const pairsOf = ([...letters]: string): string[] =>
  letters.slice(1).map((letter, index) => `${letters[index]}${letter}`)

/** What the words are about, without what asks for it. */
function topicsOf(words: string): string[] {
  const topics = words.split(aroundTopics).filter(Boolean)
  return topics.length ? topics : [words.trim()].filter(Boolean)
}

const shared = (text: string, signs: string[]): number => signs.filter((sign) => text.includes(sign)).length

/** The items whose text shares something with the words; those that share most come first. */
export function matching<Item>(
  items: readonly Item[],
  words: string,
  textOf: (item: Item) => string,
): Item[] {
  const topics = topicsOf(words)
  const letters = topics.flatMap(([...each]) => each)
  const pairs = topics.flatMap(pairsOf)
  return items
    .map((item) => {
      const text = textOf(item)
      return { item, pairs: shared(text, pairs), letters: shared(text, letters) }
    })
    .filter((hit) => (pairs.length ? hit.pairs : hit.letters))
    .sort((one, other) => other.pairs - one.pairs || other.letters - one.letters)
    .map(({ item }) => item)
}
