/**
 * What a question says around the thing that it asks about: "高血压吃什么" is about 高血压. The particles of the last
 * line count only at a word's end, since 吗 also begins 吗啡.
 */
const aroundTopics = new RegExp(
  [
    '为什么|什么时候|什么|为[何啥]|怎么回事|怎么办|怎么样|怎么|怎样|如何|[咋啥]|哪[些个里种]|多少|多久|几[天次个]',
    '能不能|会不会|要不要|是不是|可不可以|有没有|不能|能吃|可以|应该|需要|总是|一直|老是|突然|一起|一天|下来',
    '早上|晚上|半夜|今天|最近|治疗|预防|缓解|恢复|原因|症状|办法|好处|课程|视频|直播|健康',
    '[吗呢吧了的](?!\\p{L})',
  ].join('|'),
  'u',
)

/** Whom a question may be about. One name of a line stands for all of them. */
const people = [
  '孩子 宝宝 小孩 小朋友 娃 娃娃 儿童 小儿 婴儿 幼儿 婴幼儿 宝贝 儿子 女儿',
  '老人 老年人 老年 爸妈 父母 爸爸 妈妈 爷爷 奶奶 外公 外婆',
  '孕妇 孕期 怀孕 准妈妈',
].map((names) => names.split(' '))

/** Words that are part of many names and tell little by themselves. */
const vague = new Set('急性 慢性 原发性 功能 功能性 综合征 障碍 疾病 感染 患者 身体 检查 医生'.split(' '))

const segmenter = new Intl.Segmenter('zh', { granularity: 'word' })

/**
 * The words of a text alone, ready to be compared: without its markup, with spaces around what is not Chinese and before
 * 血栓, so that 12 is not found in 120, nor 止血 in 防止血栓, with one of the two words for pain, with another for
 * tetanus, which is no cold (伤风), and with 很多片 for all numbers of pills from ten on.
 */
const plain = (text: string): string =>
  text
    .replace(/<\/?[a-z][^>]*>/gi, ' ')
    .toLowerCase()
    .replace(/[a-z\d]+/g, ' $& ')
    .replace(/\s+/g, ' ')
    .replace(/( \d\d+ |[十百]\S?)(?=[片颗粒])/g, '很多')
    .replaceAll('疼', '痛')
    .replaceAll('破伤风', '破傷風')
    .replaceAll('血栓', ' 血栓')

/** The words, which no spaces part. Single Chinese letters in a row are taken for a word that the dictionary lacks. */
function wordsOf(text: string): string[] {
  const chinese = (text.match(/\p{Script=Han}+/gu) ?? []).flatMap((run) =>
    Array.from(segmenter.segment(run), ({ segment }) => (segment.length > 1 ? ` ${segment} ` : segment))
      .join('')
      .split(' ')
      .filter(Boolean),
  )
  return [...chinese, ...(text.match(/[a-z\d]{2,}/g) ?? []).map((word) => ` ${word} `)]
}

/** Neighbouring letters, of which a typing error leaves some right. */
const pairsOf = ([...letters]: string): string[] =>
  letters.slice(1).map((letter, index) => `${letters[index]}${letter}`)

export interface Question {
  /** What it is about, each thing by all its names: a text with any of them is a hit. */
  topics: string[][]
  /** What else it says, which tells the better hits from the others. */
  details: string[]
}

/**
 * Reads what somebody has typed. The texts are those in which the answer is looked for; each group of names stands for
 * one thing, which is then what the question is about. A name such as 肚子…疼 stands for all questions with both its parts,
 * and 硬币!硬币大 for those with the first alone.
 */
export function questionOf(typed: string, texts: string[], names: readonly string[][] = []): Question {
  const written = plain(texts.join('\n'))
  const asked = plain(typed)
  const says = (part: string) =>
    part.startsWith('!') ? !asked.includes(part.slice(1)) : asked.includes(part)
  const named = names
    .map((group) => group.map(plain))
    .filter((group) => group.some((name) => name.split(/…|(?=!)/).every(says)))

  const pieces = asked.split(aroundTopics).flatMap(wordsOf)
  const words = (pieces.length ? pieces : wordsOf(asked)).flatMap((word) => {
    if (!/^\p{Script=Han}{3}/u.test(word) || written.includes(word)) return word
    const pairs = pairsOf(word)
    const right = pairs.filter((pair) => written.includes(pair))
    return right.length * 2 < pairs.length ? word : right
  })
  const who = people.filter((group) => words.some((word) => group.includes(word))).flat()
  const known = words.filter((word) => written.includes(word))
  const telling = known.filter((word) => word.length > 1 && !vague.has(word) && !who.includes(word))
  // Whom it is about, and single letters, are what is asked for only where nothing else is.
  const rest = known.length < words.length ? [] : who.length ? who : words
  const told = telling.length ? telling : rest
  return {
    topics: named.length ? named : told.map((word) => [word]),
    // The 小 of 小孩 is in many texts that are about nobody's child.
    details: [...words, ...who, ...words.filter((word) => !who.includes(word)).flatMap((word) => [...word])],
  }
}

const holds = (text: string) => (word: string) => text.includes(word)

/** The items that the question is about; those that have most of it come first. */
export function matching<Item>(
  items: readonly Item[],
  { topics, details }: Question,
  textOf: (item: Item) => string,
): Item[] {
  return items
    .map((item) => {
      const text = plain(textOf(item))
      return {
        item,
        topics: topics.filter((names) => names.some(holds(text))).length,
        details: details.filter(holds(text)).join('').length,
      }
    })
    .filter((hit) => hit.topics)
    .sort((one, other) => other.topics - one.topics || other.details - one.details)
    .map(({ item }) => item)
}
