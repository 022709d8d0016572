import { type Area, area_data } from '../../src/components/selector/area_data.ts'

const names = new Map<string, string>()
const learn = (areas: readonly Area[] = []): void =>
  areas.forEach(({ id, value, childs }) => {
    names.set(id.code, value)
    learn(childs)
  })
learn(area_data)

/** What a province, city or county is called whose code the app's picker of regions gave. */
export const areaName = (code: string): string => names.get(code) ?? ''
