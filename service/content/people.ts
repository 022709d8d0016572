import { pick } from '../core/lists.ts'
import type { Account } from '../state/accounts.ts'

/** The code of a county holds those of its province and city. */
const homeIn = (county: string) => ({
  province: `${county.slice(0, 2)}0000`,
  city: `${county.slice(0, 4)}00`,
  county,
})

/** The account that the README names comes first; the others write the posts and comments. */
const demo: Partial<Account> = {
  phone: '13800000000',
  email: 'xiaohe@example.com',
  password: 'health123',
  nickname: '林晓禾',
  gender: 'w',
  birthday: 700_156_800,
  summary: '每天走一万步，认真吃早餐。',
  ...homeIn('330106'),
  wallet: 268,
  social: { weixin: 'weixin-known' },
}

/** The first of the others is a member. */
const membership: Partial<Account> = {
  phone: '13800000008',
  password: 'health123',
  vipUntil: 4_102_415_999,
  vipMode: 'year',
  vipRenews: true,
}

const members: [name: string, gender: string, summary: string][] = [
  ['周子墨', 'm', '高血压三年，学着和它好好相处'],
  ['许安然', 'w', '二胎妈妈，营养师在读'],
  ['老陈爱散步', 'm', '退休教师，清晨六点湖边见'],
  ['小满妈妈', 'w', '记录三岁小满的成长'],
  ['何以沫', 'w', '甲状腺结节随访第五年'],
  ['阿泽跑步中', 'm', '半马 1 小时 52 分，慢慢来'],
  ['顾念慈', 'w', '照顾糖尿病的爸爸'],
  ['江南雨巷', 'w', '睡眠不好的设计师'],
  ['大刘的厨房', 'm', '少油少盐，也能很好吃'],
  ['沈秋白', 'm', '腰突康复中，每天练核心'],
  ['糯米团子', 'w', '过敏性鼻炎患者自救指南'],
  ['宋知远', 'm', '戒烟第 412 天'],
  ['梁阿姨', 'w', '广场舞领队，血糖控制得不错'],
  ['方小圆', 'w', '减重 12 公斤，还在路上'],
  ['韩青', 'm', '急救志愿者'],
  ['叶知秋', 'w', '喜欢瑜伽和热茶'],
  ['程一诺', 'm', '痛风之后，告别啤酒海鲜'],
  ['苏木', 'w', '中药房上班的猫奴'],
  ['唐果果', 'w', '宝宝快来了，攒好运'],
  ['石头爸爸', 'm', '两个男孩的爸爸'],
  ['白露', 'w', '颈椎不好的程序员'],
  ['孟庆和', 'm', '心脏支架术后第二年'],
  ['冬日暖阳', 'w', '陪妈妈慢慢变老'],
]

/** For layouts: all that is shown of it is long. */
const celebrity: Partial<Account> = {
  phone: '13800000009',
  password: 'health123',
  nickname: '云溪市第一人民医院心血管内科健康科普团队',
  gender: 'n',
  summary: '每周三晚上七点半直播答疑，平时在病房。留言都会看，急症请直接拨打 120，不要等回复。',
  ...homeIn('654022'),
  fame: 123_456,
}

const homes = ['330106', '310115', '440305', '110105', '500103', '810001']

export const people: Partial<Account>[] = [
  demo,
  ...members.map(([nickname, gender, summary], index) => ({
    nickname,
    gender,
    summary,
    birthday: 315_504_000 + index * 19_353_600,
    // Some keep to themselves where they live.
    ...(index % 4 < 3 && homeIn(pick(homes, index))),
    ...(index === 0 && membership),
  })),
  celebrity,
]
