import { allNews } from './catalog.ts'
import { linkTo } from './links.ts'
import { article, bulleted, figure, paragraph } from './markup.ts'
import { subjects } from './subjects.ts'

export type MessageKind = 'default' | 'course' | 'account'

interface Letter {
  kind: MessageKind
  title: string
  /** What the list shows; its own page shows all of it unless `body` says more. */
  text: string
  /** Markup. */
  body?: string
  /** Opened in place of the message. */
  link?: string
  /** Whoever has just registered gets it, too: all else is from before their time. */
  greets?: true
}

const [bloodPressure] = subjects

/** The tips, of which every user has had many. */
const tips: Letter[] = allNews.slice(0, 22).map(({ title, summary, subject, id }, index) => ({
  kind: 'default',
  title: `健康提醒：${title}`,
  text: summary,
  ...(index % 4 === 1 && { link: linkTo.news(title) }),
  ...(index % 4 === 2 && { body: article(subject, summary, id) }),
}))

/** What users find in the message centre, the newest first. */
export const messages: Letter[] = [
  {
    kind: 'course',
    title: '直播提醒：换季护心就要开播',
    text: '你关注的直播“换季护心：血压波动怎么办”就要开播了，点开查看时间，记得准时来听。',
    link: linkTo.live('换季护心：血压波动怎么办'),
  },
  {
    kind: 'default',
    title: '完善资料，获得专属推荐',
    text: '填写性别、年龄和所在地区后，我们会为你挑选更合适的健康内容。',
    link: '/personal_info',
    greets: true,
  },
  {
    kind: 'course',
    title: '课程更新：糖友的一日三餐',
    text: '“早餐：别只喝粥”有更新，已购用户可直接学习。',
    body:
      paragraph('“早餐：别只喝粥”有更新，已购用户可直接学习。') +
      bulleted(['白粥换成全麦面包或杂粮馒头', '先吃菜和鸡蛋，最后吃主食', '吃降糖药的人不要省掉早餐']) +
      paragraph(`<a href="${linkTo.course('糖友的一日三餐')}">去学习</a>`),
  },
  {
    kind: 'account',
    title: '登录提醒',
    text: '你的账号在一台新设备上登录。如非本人操作，请尽快修改密码。',
  },
  {
    kind: 'default',
    title: '健康测测上新',
    text: '“头痛该怎么办”已上线，一问一答，找出头痛的可能原因。',
    link: `lanwei:/${linkTo.test('头痛该怎么办')}`,
  },
  {
    kind: 'default',
    title: '降温的日子血压容易升高，这份测量、用药、饮食与运动的完整指南请收好，也转给家里的老人看一看',
    text: '气温每下降一度，血压就可能上升一点。把测量时间固定下来，记下每天早晚的读数，复诊时带给医生看。',
    body: bloodPressure && `${figure(bloodPressure, 88)}${article(bloodPressure, bloodPressure.why, 1)}`,
  },
  {
    kind: 'default',
    title: '护心专题',
    text: '专家直播、科普短片和自测，一页看完。',
    link: '/search_result?searchWord=心脏',
  },
  ...tips,
  {
    kind: 'default',
    title: '欢迎加入',
    text: '从今天起，把健康知识装进口袋。遇到急症请第一时间拨打 120。',
    greets: true,
  },
]
