import { areaList } from '@vant/area-data'

/** A province, a city or a county, with the official code of the division. */
export interface Area {
  value: string
  id: { code: string }
  /** The divisions of the next level. */
  childs?: Area[]
}

/** Names by code. */
type Names = Record<string, string>

/**
 * The districts of Hong Kong and Macau, whose official codes follow their region's one by one. There is no city
 * between the two: the region itself stands in for it.
 */
const districts = {
  810000:
    '中西区 湾仔区 东区 南区 油尖旺区 深水埗区 九龙城区 黄大仙区 观塘区 荃湾区 屯门区 元朗区 北区 大埔区 西贡区 沙田区 葵青区 离岛区',
  820000: '花地玛堂区 花王堂区 望德堂区 大堂区 风顺堂区 嘉模堂区 路凼填海区 圣方济各堂区',
}
const districtNames: Names = Object.fromEntries(
  Object.entries(districts).flatMap(([region, names]) =>
    names.split(' ').map((name, index) => [String(Number(region) + index + 1), name]),
  ),
)

const areasOf = (names: Names): Area[] =>
  Object.entries(names).map(([code, value]) => ({ value, id: { code } }))
const inMainland = ({ id }: Area) => !/^8[12]/.test(id.code)

const provinces = areasOf(areaList.province_list)
const regions = provinces.filter((province) => !inMainland(province))
const cities = [
  ...areasOf(areaList.city_list).filter(inMainland),
  ...regions.map((region) => ({ ...region })),
]
const counties = [...areasOf(areaList.county_list).filter(inMainland), ...areasOf(districtNames)]

/** Lays each area below the one whose code begins with the same digits. */
function lay(areas: Area[], above: Area[], digits: number) {
  const byStart = new Map(above.map((area) => [area.id.code.slice(0, digits), area]))
  for (const area of areas) {
    const parent = byStart.get(area.id.code.slice(0, digits))
    if (parent) (parent.childs ??= []).push(area)
  }
}
lay(cities, provinces, 2)
lay(counties, cities, 4)

/** All provinces, each with its cities and their counties. */
export const area_data = provinces
