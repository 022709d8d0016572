/*
 * Holds what the home page and the banner strips show: grid cells, the contents of app modules and
 * the banners. Banners come from two sources, drawn pictures with a headline and doctors with
 * their portrait, which are brought into one shape, joined and numbered when the module loads.
 */
import { picture } from '../pictures/address.ts'
import { allDoctors } from './catalog.ts'
import { linkTo } from './links.ts'

/** Cells of the home grid: icon, caption and the route that they open. */
export const shortcuts: [icon: string, name: string, hrefType: 'custom' | 'data', href: string][] = [
  ['disease', '查疾病', 'custom', '/search_sickness'],
  ['symptom', '查症状', 'custom', '/search_symptom'],
  ['drug', '查药品', 'custom', '/drug_inquiry'],
  ['test', '健康测测', 'custom', '/health_test'],
  ['course', '健康课堂', 'custom', '/health_course'],
  ['live', '直播课程', 'custom', '/live_course_home'],
  ['encyclopedia', '疾病百科', 'custom', '/video_encyclopedia'],
  ['welfare', '医疗公益', 'custom', '/medical_public_welfare'],
  ['parenting', '科学育儿', 'data', ''],
  ['rescue', '家庭急救', 'data', ''],
]

/** What an app module shows: all about its subjects, videos for emergencies, both, or nothing yet. */
export interface ModuleContent {
  /**
   * Names of health subjects, spelled as in the catalogue.
   */
  subjects?: string[]
  rescues?: boolean
}

/**
 * Keyed by the module's name. Two of the names are also captions in `shortcuts`, on the cells of
 * type `data` whose `href` is blank. An empty object stands for a module that has nothing to show
 * yet.
 */
export const moduleContents: Record<string, ModuleContent> = {
  科学育儿: { subjects: ['儿童发热', '儿童营养', '孕期保健', '近视防控'], rescues: true },
  家庭急救: { rescues: true },
  人体科普: { subjects: ['冠心病', '近视防控', '慢性胃炎', '骨质疏松', '头痛与眩晕'] },
  新专题: {},
}

interface Banner {
  art: string
  /**
   * The line break is meant for the picture; the banner's `name` gets a comma in its place.
   */
  headline: string
  /** The strips that show it: codes of the banner endpoint, or `home` and `centre` for the home feed. */
  codes: string[]
  hrefType: 'href' | 'outer_href'
  /**
   * Most are made by `linkTo` from a title, so a title changed in the catalogue must be changed
   * here too. The links to course packages carry a fixed id instead.
   */
  href: string
}

/**
 * One banner may appear in several strips. Its position counts, as it goes into both the picture's
 * address and the id.
 */
const drawnBanners: Banner[] = [
  {
    art: 'heart',
    headline: '换季护心\n从量一次血压开始',
    codes: ['home', 'information'],
    hrefType: 'href',
    href: linkTo.live('换季护心：血压波动怎么办'),
  },
  {
    art: 'salad',
    headline: '少盐不等于没味道\n清淡也能吃得香',
    codes: ['home', 'information', 'topic_tag'],
    hrefType: 'href',
    href: linkTo.news('少盐不等于没味道：试试这样调味'),
  },
  {
    art: 'cpr',
    headline: '人人学急救\n急救为人人',
    codes: ['home', 'emergency', 'emergency_tag', 'activity'],
    hrefType: 'href',
    href: linkTo.video('成人心肺复苏完整示范'),
  },
  {
    art: 'moon',
    headline: '今晚睡个好觉\n六周失眠改善计划',
    codes: ['home', 'encyclopedia', 'division_tag'],
    hrefType: 'href',
    href: linkTo.course('睡个好觉：失眠的行为疗法'),
  },
  {
    art: 'eye',
    headline: '守护孩子的视力\n每天户外两小时',
    codes: ['centre', 'encyclopedia'],
    hrefType: 'href',
    href: linkTo.course('守护孩子的视力'),
  },
  {
    art: 'test',
    headline: '两分钟\n测测你的压力指数',
    codes: ['centre', 'test_activity', 'vip'],
    hrefType: 'href',
    href: linkTo.test('压力指数测评'),
  },
  {
    art: 'running',
    headline: '第一个五公里\n零基础跑步入门',
    codes: ['centre', 'vip', 'self_rescue', 'self_rescue_tag'],
    hrefType: 'href',
    href: linkTo.course('零基础跑步入门'),
  },
  {
    art: 'pressure',
    headline: '血压血糖尿酸\n三门课一次学会',
    codes: ['course'],
    hrefType: 'href',
    href: '/course_package?coursePackageId=3501&courseType=course',
  },
  {
    art: 'moon',
    headline: '名医夜话\n三场直播一次学完',
    codes: ['live'],
    hrefType: 'href',
    href: '/course_package?coursePackageId=3504&courseType=live',
  },
  {
    art: 'tea',
    headline: '四季养生\n一杯茶的时间',
    codes: ['course', 'live'],
    hrefType: 'href',
    href: linkTo.course('四季茶饮与食养'),
  },
]

/** Doctors whom members may ask. */
const consultations: [name: string, field: string][] = [
  ['罗素问', '脾胃调理'],
  ['林沐遥', '妇科调养'],
  ['叶听澜', '失眠多梦'],
  ['周怀谨', '颈肩腰腿痛、风湿关节不适与术后调养，与康复团队联合门诊'],
]

/**
 * The picture gets the headline with its line break still in it.
 */
const drawn = drawnBanners.map((banner, index) => ({
  ...banner,
  image: picture('strip', banner.art, index, banner.headline),
}))

/**
 * The doctor is looked up by name for the portrait; with no match, `image` is undefined and the
 * banner stays in the list.
 */
const asked = consultations.map(([doctor, field]) => ({
  headline: `${doctor}医生：${field}`,
  codes: ['tcm_diagnosis'],
  hrefType: 'href',
  href: linkTo.doctor(doctor),
  image: allDoctors.find(({ name }) => name === doctor)?.avatar,
}))

/**
 * Numbered after joining: the ten drawn banners get 901 to 910, the four doctors 911 to 914, so
 * another drawn banner moves the doctors' ids. `replace` with a string changes only the first line
 * break, which is enough for headlines of two lines.
 */
export const banners = [...drawn, ...asked].map((banner, index) => ({
  ...banner,
  id: 901 + index,
  name: banner.headline.replace('\n', '，'),
}))
