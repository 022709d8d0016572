/*
 * Groups the courses and lives of the catalogue into themes and ranking lists when the module
 * loads. Themes pick items by health subject, while rankings pick by audience, price, state or
 * place in the catalogue, so the order of the catalogue matters here.
 */
import { about, allCourses, allLives, audienceOf, type Course, type Live } from './catalog.ts'

/** Courses or lives that an editor has put together: a subject, or a ranking list. */
interface Collection {
  id: number
  name: string
  art: string
  type: 'course' | 'live'
  /**
   * May be empty, as for a theme without subjects or the weekend ranking.
   */
  items: readonly (Course | Live)[]
}
interface Ranking extends Collection {
  subName: string
  headline: string
  colour: string
}

/** Name, picture, and the health subjects that it is about. */
const themes: [name: string, art: string, subjects: string[]][] = [
  ['心脑健康', 'heart', ['高血压', '冠心病', '头痛与眩晕', '心肺复苏']],
  ['控糖减重', 'salad', ['糖尿病', '痛风', '科学减重', '均衡饮食']],
  ['母婴育儿', 'baby', ['孕期保健', '儿童发热', '儿童营养', '近视防控']],
  ['睡眠情绪', 'moon', ['失眠', '焦虑与压力']],
  ['肩颈腰背', 'spine', ['颈椎病', '腰椎间盘突出', '骨质疏松', '运动与拉伸']],
  ['中医养生', 'tea', ['中医养生']],
  // Nothing is about it yet.
  ['肿瘤康复', 'ribbon', []],
]

/**
 * The place in `themes` sets the id, so the second theme is 8002 for courses and 8102 for lives. A
 * theme put in between renumbers those after it in both lists.
 */
const subjectsOf = (type: Collection['type'], firstId: number): Collection[] =>
  themes.map(([name, art, subjects], index) => ({
    id: firstId + index,
    name,
    art,
    type,
    items: type === 'course' ? about(subjects, allCourses) : about(subjects, allLives),
  }))

/**
 * The four lists start 100 apart, so each has room for 100 entries before its ids run into the
 * next.
 */
export const courseSubjects = subjectsOf('course', 8001)
export const liveSubjects = subjectsOf('live', 8101)

/**
 * Keeps the order of the catalogue, without a limit; `popular` sorts a copy and stops at 25.
 */
const free = <Item extends Course | Live>(items: readonly Item[]) => items.filter(({ price }) => price === 0)
/** What most people take part in comes first. */
const popular = <Item extends Course | Live>(items: readonly Item[]) =>
  items.toSorted((one, other) => audienceOf(other) - audienceOf(one)).slice(0, 25)
const past = allLives.filter(({ state }) => state === 3)

type Terms = [name: string, subName: string, headline: string, art: string, colour: string]
/**
 * Each row is flat, with the items after the five texts. The texts are all strings, so the
 * compiler does not notice two that are swapped.
 */
const ranked = (
  type: Collection['type'],
  firstId: number,
  list: [...Terms, items: Ranking['items']][],
): Ranking[] =>
  list.map(([name, subName, headline, art, colour, items], index) => ({
    id: firstId + index,
    name,
    subName,
    headline,
    art,
    colour,
    type,
    items,
  }))

/**
 * The new courses are the last six of the catalogue, the last one first, so new courses belong at
 * its end. No date is checked.
 */
export const courseRankings = ranked('course', 8201, [
  ['热门课程榜', '大家都在学', '大家都在学', 'running', '#f2784b', popular(allCourses)],
  ['免费好课榜', '不花钱也能学好', '免费好课', 'salad', '#5aa83c', free(allCourses)],
  ['新课上架榜', '最近三个月上新', '新课上架', 'tea', '#4a90d9', allCourses.slice(-6).toReversed()],
  // Its editor has chosen no colour, and long texts.
  [
    '中老年人居家养老与慢病管理精选榜',
    '三甲医院主任医师联合推荐，陪爸妈一起学',
    '陪爸妈一起学',
    'elder',
    '',
    about(['老年照护', '骨质疏松', '高血压'], allCourses),
  ],
])

export const liveRankings = ranked('live', 8301, [
  ['热门直播榜', '看过的都说好', '热门直播', 'heart', '#e0526b', popular(allLives)],
  ['精彩回放榜', '错过也不遗憾', '精彩回放', 'moon', '#7a64c8', past.slice(0, 8)],
  ['周末专场榜', '每周五更新', '周末专场', 'sun', '#e09a2b', []],
])
