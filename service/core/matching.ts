/** Neighbouring characters, by which texts without spaces between their words are compared. */
const pairsOf = ([...letters]: string): string[] =>
  letters.length < 2 ? letters : letters.slice(1).map((letter, index) => `${letters[index]}${letter}`)

/** The items whose text shares something with the words; those that share most come first. */
export function matching<Item>(
  items: readonly Item[],
  words: string,
  textOf: (item: Item) => string,
): Item[] {
  const pairs = pairsOf(words.trim())
  return items
    .map((item) => ({ item, shared: pairs.filter((pair) => textOf(item).includes(pair)).length }))
    .filter(({ shared }) => shared)
    .sort((one, other) => other.shared - one.shared)
    .map(({ item }) => item)
}
