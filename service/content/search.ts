import { entryNames } from './knowledge/catalog.ts'
import type { Subject } from './subject.ts'

/** What the service offers to whoever has not typed anything yet. */
export const hotWords = ['健康', '儿童发热', '睡眠', '高血压', '运动', '过敏', '饮食', '急救']
export const hotKnowledge = ['高血压', '头痛', '感冒', '咳嗽', '过敏', '布洛芬', '糖尿病', '失眠']

/** What texts and people call each thing, one a line; … stands for whatever is said between. */
const calledAlike = `
糖尿病、血糖高
脑梗死、脑梗、中风、卒中、脑出血、脑溢血、脸歪、嘴歪、口角歪斜、半身不遂、偏瘫、半边身、说话不清、手…没力气
心肌梗死、心梗、心肌梗塞、心肌缺血、心绞痛、硝酸甘油、突发胸痛、心脏病发作、突发心脏病、心口疼
胃炎、胃痛、胃不舒服
退热药、退烧、解热镇痛、退热止痛
心肺复苏、CPR、胸外按压、猝死、心脏骤停、没有呼吸、没呼吸、没有心跳、没心跳
昏迷、晕厥、晕倒、昏倒、晕过去、叫不醒、突然糊涂
癫痫、羊癫疯、抽搐、惊厥、抽风、口吐白沫、翻白眼、烧抽、烧…抽筋
哮喘、呼吸困难、喘不…气、上不来气
气道异物、噎、呛奶、呛到、卡喉、喉咙…卡、吃…卡住
误吃、误服、误喝、误食…药、误食…剂、吃错…药、药吃多、安眠药…多、药…过量、农药、敌敌畏、百草枯、老鼠药、喝…洗洁精、喝…洁厕、喝…消毒液、电池、磁力珠、吞…硬币
野蘑菇、毒蘑菇
止血、血流不止、流血不止、伤口流血、割伤、割腕、破伤风、踩…钉子
烫伤、烧伤、烫到、烫了
热损伤、石灰、眼睛进了、进了眼睛、进眼睛、溅到眼睛
骨折、骨头断、摔断
摔倒、摔下、摔到头、磕到头、撞到头、头撞、头磕、摔…后脑勺、脑震荡、掉床、掉下床、床上掉
溺水、落水、掉水里、掉…河里
触电、电击、漏电、被电到、被电了
冻僵、冻伤、冻疮
火灾、着火、起火
严重过敏、过敏性休克、喉头水肿
蜂蜇、蜇了、蛰了
动物咬伤、狗咬、猫咬、猫抓
孕期保健、宫外孕、流产、羊水、破水、见红、阴道出血、阴道流血、下面出血、怀孕…出血、孕妇…出血、怀孕…流血、怀孕…肚子疼、孕妇…肚子疼、产后…出血
产后、月子
抑郁、情绪低落、自杀、轻生、想死、不想活、活着没意思、自残、割腕
食欲不振、食欲差、不吃饭、不爱吃
颈椎病、脖子痛、落枕
睡眠呼吸暂停、打呼噜、打鼾
牙周炎、牙龈出血
眼睛干、干眼
视物模糊、看不见、突然看不清、青光眼
尿频、尿不出
呕血、吐血、吐了…血
月经、例假
减重、减肥
超声、B 超、彩超
除颤器、AED
`
export const names: readonly string[][] = [
  ...entryNames,
  ...calledAlike
    .trim()
    .split('\n')
    .map((line) => line.split('、')),
]

/** What tells what an article, a film, a course or a live is about. */
export const textOf = ({
  title,
  summary,
  subject: { name, division, why },
}: {
  title: string
  summary?: string
  subject: Subject
}): string => [title, summary, name, ...division, why].join()
