/*
 * Turns a text table of charity events into typed records and writes the page text of each. The
 * table is read once, when the module loads: rows take their picture and usual length from their
 * group, are sorted by start day and only then numbered. `programme` later builds the markup from
 * such a finished record.
 */
import { readTable } from '../core/table.ts'
import { figure, heading, listed, paragraph } from './markup.ts'

/**
 * Activities by what their picture shows and how many hours they take. An activity: name | what it is | place | days
 * until it starts, at which hour, on how many days, for how many hours if not as its group | price | places | people who
 * have joined | what its form asks for | what its card opens.
 */
const table = `
# heart | 3
社区义诊：测血压、查血糖、读报告 | 心内科和内分泌科医生坐诊，带上近期的体检报告，医生逐项讲给你听。 | 云溪市翠湖公园东门广场 | 3, 9 | 0 | 200 | 132 | | form
心脏康复体验日 | 康复师带你做六分钟步行测试，学会在家安全地运动。 | 江畔医学院附属医院康复中心三楼 | 9, 14 | 0 | 30 | 30 | 是否做过支架手术 | form
“护心万步走”城市徒步：沿着江边走十公里，为先天性心脏病儿童筹集手术费 | 每完成一公里，爱心企业捐出十元，全家都可以参加。 | 江滨步道零公里处集合，终点为云溪市体育中心南广场，沿途设有六个补给点 | 17, 8 | 39 | 1200 | 864 | 紧急联系人、联系人电话、T 恤尺码、是否有慢性病、同行人数 | form

# cpr | 4
心肺复苏公开课 | 急救导师手把手教学，考核通过发放培训证书。 | 云溪市红十字会培训基地 | 5, 9 | 0 | 60 | 47 | 工作单位 | form
校园急救第一课 | 走进中小学，教孩子们认识 120 和 AED。 | 云溪市实验小学报告厅 | 12, 14 | 0 | 300 | 208 | | web
家庭急救员认证班 | 两个半天学会十项急救技能，含教材和模拟人练习。 | 海棠湾康复医院急救教室 | 20, 9, 2 | 128 | 24 | 15 | 身份证号、紧急联系人、联系人电话、既往病史、学习目的 | form

# eye | 3
“看得见的未来”乡村儿童视力筛查 | 招募志愿者，随眼科医生到山区小学做视力筛查，为需要的孩子配镜。 | 南岭县六所乡村小学 | 8, 7, 3, 9 | 0 | 40 | 28 | 特长 | form
免费白内障筛查 | 六十岁以上老人可以现场检查，符合条件的由基金会资助手术。 | 云溪市第一人民医院眼科门诊 | 2, 8 | 0 | 150 | 96 | | form

# elder | 2
陪伴阿尔茨海默家庭：照护者互助小组 | 每月一次，聊聊照护里的难处，学几个实用的沟通方法。 | 翠湖街道日间照料中心 | 6, 15 | 0 | 20 | 11 | 照护对象的年龄 | form
为老人装一根扶手 | 志愿者上门检查家中的跌倒风险，免费安装浴室扶手。 | 翠湖、江畔、青禾三个街道 | 11, 9 | 0 | 80 | 52 | | none
银发健步操教学 | 动作慢、好记、不伤膝盖，老伴儿一起来。 | 云溪市老年大学操场 | 1, 8 | 0 | 100 | 73 | | form

# baby | 2
新手爸妈课堂：第一次抱娃不慌张 | 儿科护士示范喂奶、拍嗝和洗澡。 | 青禾儿童医院一楼活动室 | 4, 10 | 0 | 25 | 19 | 宝宝月龄 | form
儿童口腔涂氟公益日 | 三到六岁的孩子可以免费检查并涂氟。 | 云溪市口腔医院儿童牙科 | 7, 9 | 0 | 120 | 101 | | form
早产儿家庭日 | 听听过来人的故事，和新生儿科医生面对面。 | 青禾儿童医院报告厅 | 22, 14 | 0 | 90 | 34 | | web

# ribbon | 3
粉红丝带：乳腺健康讲座和免费超声 | 讲座之后，四十岁以上的女性可以现场预约超声检查。 | 云溪市妇女儿童活动中心 | 10, 14 | 0 | 160 | 122 | | form
抗癌厨房 | 营养师教你为治疗期的家人做三道好吃又有营养的菜。 | 海棠湾社区厨房 | 15, 10 | 29.9 | 16 | 9 | 饮食禁忌 | form

# running | 3
糖友户外健走 | 走五公里，餐后血糖当场测给你看。 | 翠湖公园北门 | 2, 18 | 0 | 50 | 38 | | form
八段锦晨练打卡营 | 二十一天，每天清晨七点，教练现场纠正动作。 | 云溪市人民公园银杏林 | 1, 7, 21, 1 | 19.9 | 60 | 44 | | form
为罕见病奔跑：线上公益跑 | 不限地点，跑完三公里就点亮一盏灯。 | 线上活动 | -12, 6, 7, 16 | 0 | 5000 | 3127 | | web

# kit | 5
无偿献血周 | 带上身份证，血液中心的流动献血车在这里等你。 | 云溪市中心广场 | 13, 9, 7, 8 | 0 | 400 | 156 | 血型 | form
旧药品回收进社区 | 过期药品不要随手扔，拿来换一个家庭小药箱。 | 江畔街道便民服务中心 | -3, 9 | 0 | 300 | 241 | | none
山区健康包打包日 | 一起为五百个山区家庭装好健康包，附上手写卡片。 | 云溪市慈善总会仓库 | 18, 13 | 0 | 45 | 20 | 写给孩子的一句话 | form

# mood | 2
倾听者培训：如何陪伴情绪低落的朋友 | 心理咨询师带你练习倾听，不评判、不急着给建议。 | 云溪市图书馆四楼 | 16, 19 | 0 | 40 | 31 | | form
考前减压工作坊 | 给高三学生和家长的九十分钟：呼吸、睡眠和沟通。 | 云溪市青少年宫 | -12, 14, 1, 1.5 | 0 | 80 | 80 | | form
`

/**
 * Ids are given after sorting, so they follow the position in the list. A new row, or another
 * start day, shifts the ids of the activities behind it.
 */
const firstId = 9001

/** What is over goes below what is to come. */
const order = ({ days }: { days: number }): number => (days < 0 ? 100 - days : days)

/**
 * Past events get 100 plus the days since they began: -3 becomes 103 and -12 becomes 112, so the
 * latest past one comes first. This holds while nothing starts more than 100 days ahead. Equal
 * days keep the order of the table.
 */
export const allActivities = readTable(table)
  .flatMap(({ path: [art = ''], facts: [hours], rows }) => rows.map((cells) => ({ art, hours, cells })))
  .map(({ art, hours, cells }) => {
    // The cells are read by position, so an empty one must keep its bar. An empty `asked` becomes
    // an empty list, where splitting it would give one blank question.
    const [name = '', summary = '', place = '', start = '', price, places, joined, asked, opens = ''] = cells
    // `3, 9` means in 3 days at 9 o'clock, for one day and the hours of the group. `8, 7, 3, 9`
    // means in 8 days at 7, on 3 days of 9 hours. Own hours come fourth, so a single day must be
    // written out before them, as in `-12, 14, 1, 1.5`.
    const [days = 0, hour = 0, lasting = 1, ownHours = Number(hours)] = start.split(',').map(Number)
    return {
      art,
      name,
      summary,
      place,
      days,
      hour,
      lasting,
      hours: ownHours,
      price: Number(price),
      places: Number(places),
      joined: Number(joined),
      asked: asked ? asked.split('、') : [],
      opens,
    }
  })
  .toSorted((one, other) => order(one) - order(other))
  .map((activity, index) => ({ id: firstId + index, ...activity }))
/**
 * Derived from the finished records, so a field added above appears here by itself.
 */
export type Activity = (typeof allActivities)[number]

/**
 * An event of several days names its days and the starting hour; an event of one day names only
 * its length. The hours of a longer event therefore do not show up in this text.
 */
export const programme = ({ id, art, summary, hour, lasting, hours, places }: Activity): string =>
  [
    paragraph(summary),
    figure({ art }, id + 1),
    heading('活动安排'),
    listed([
      '提前十五分钟签到，出示活动编码。',
      lasting > 1 ? `活动共 ${lasting} 天，每天 ${hour} 点开始。` : `活动约 ${hours} 小时，中途可以休息。`,
      `名额共 ${places} 个，临时不能参加请及时告知，把机会留给别人。`,
    ]),
    heading('温馨提示'),
    paragraph('请穿舒适的衣服和鞋子，自备水杯。身体不适时，请先告诉现场的工作人员。'),
  ].join('')
