/** What stands where a county belongs to no city: not a name, but a kind of area. */
const kind = /^(县|市辖区)$|直辖/

/** The names of an area, from the province down, as people write them: "北京市东城区", though the city is a 北京市, too. */
export const areaText = (...names: (string | undefined)[]): string =>
  [...new Set(names)].filter((name) => name && !kind.test(name)).join('')
