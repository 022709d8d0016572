import { signs } from './knowledge/signs.ts'

export interface Question {
  title: string
  /** What the user may answer, from what harms least on. */
  options: string[]
  /**
   * The place of the question that follows each option, where the answers lead through the test; -1, -2 and -3 end it
   * with its first, second and third result.
   */
  leadsTo?: number[]
}

interface Test {
  title: string
  summary: string
  art: string
  /** The topic tag of the first level that lists it. */
  topic: string
  questions: Question[]
  /**
   * The places of the questions about a sign that needs a doctor, whatever the other answers are. A slight one leads to the
   * second result, which therefore speaks of the doctor first.
   */
  signs?: number[]
  /** What each share of the full score says about the user, the best first. */
  results: [good: string, fair: string, poor: string]
  /** What stands above them, where the test is about something else than the user's state. */
  headlines?: Test['results']
  /** Stands beneath each of them: what must not wait, however good the result is. */
  warning?: string
}

const asking =
  (...options: string[]) =>
  (...titles: string[]): Question[] =>
    titles.map((title) => ({ title, options }))
const howOften = asking('几乎没有', '偶尔如此', '经常如此', '几乎每天')
const howTrue = asking('完全不符合', '有一点符合', '比较符合', '完全符合')

const lowMood =
  '情绪低落、常常掉泪，或者对什么都提不起兴趣，超过两周，请看心理科。有轻生的念头，马上告诉身边的人，并拨打心理援助热线 12356；情况危急，拨打 120，不要独自待着。'

/** What is taken for a harmless headache. */
const likeHeadaches = `<strong>${signs.redEye}，可能是急性青光眼，立即去急诊。${signs.headacheInPregnancy}。</strong>`

export const tests: Test[] = [
  {
    title: '睡眠质量自测',
    summary: '六道题，看看你睡得好不好',
    art: 'moon',
    topic: '睡眠情绪',
    questions: howOften(
      '躺下后超过半小时才能睡着',
      '夜里醒来两次以上，或醒后难以再入睡',
      '比计划的时间早醒一小时以上',
      '白天犯困，开会或看书时睁不开眼',
      '因为担心睡不好而紧张',
      '需要借助药物或酒精入睡',
    ),
    signs: [5],
    results: [
      '你的睡眠状态不错，请继续保持固定的起床时间。',
      '靠药物或酒精才能睡着，请告诉医生。睡眠有些波动，试着减少晚间屏幕时间，并推迟上床；一个月不见好转，请到睡眠门诊看看。',
      '这样的睡眠需要医生帮忙，请到睡眠门诊做一次评估。',
    ],
    warning: '白天犯困时，不要开车。安眠药不能和酒一起用，也不要突然停药。',
  },
  {
    title: '头痛该怎么办',
    summary: '一问一答，找出头痛的可能原因',
    art: 'mood',
    topic: '心脑健康',
    questions: [
      {
        title: '这次头痛，有下面的情况吗？',
        options: [
          '都没有，慢慢加重，和以前的头痛差不多',
          '几秒钟内突然剧烈疼痛，或者发烧又脖子发硬',
          '头部受过撞击，之后越来越疼、呕吐或总想睡',
          '屋里关着窗烧煤、烧炭或开着燃气热水器，或者家里几个人同时头痛',
          signs.stroke,
        ],
        leadsTo: [1, -3, -3, -3, -3],
      },
      {
        title: '疼的是哪里？',
        options: ['整个头像被箍住一样发紧', '一侧太阳穴一跳一跳地疼', '说不清楚'],
        leadsTo: [3, 2, 4],
      },
      {
        title: '疼的时候怕光、怕吵或恶心吗？',
        options: ['都没有', '有一点', '很明显，只想在黑暗安静的房间里躺着'],
        leadsTo: [3, -2, -2],
      },
      {
        title: '最近一周睡得怎么样？',
        options: ['每天七小时以上', '断断续续', '经常熬夜'],
        leadsTo: [-1, -1, -1],
      },
      {
        title: '用手指按一按额头、两侧和后颈，现在能说清楚了吗？',
        options: ['能说清楚了', '还是不能'],
        leadsTo: [1, 3],
      },
    ],
    headlines: ['先休息', '去看医生', '立刻拨打 120'],
    results: [
      `多半是紧张性头痛。放松肩颈、按时休息，通常可以缓解。越来越疼或者几天不好，请去看医生。${likeHeadaches}`,
      `有偏头痛的可能。记下发作的时间和诱因，就诊时带给医生看。${likeHeadaches}`,
      '这种头痛可能危及生命。<strong>可能是煤气中毒时，先带所有人离开屋子。请立刻拨打 120，不要自行开车。</strong>',
    ],
  },
  {
    title: '压力指数测评',
    summary: '最近一个月，你的弦绷得紧吗',
    art: 'mood',
    topic: '睡眠情绪',
    questions: howOften(
      '觉得事情太多，怎么也做不完',
      '为小事发火或掉眼泪',
      '肩颈僵硬、头痛或胃不舒服',
      '很难静下心来做一件喜欢的事',
      '觉得事情不在自己掌控之中',
    ),
    signs: [1, 3],
    results: [
      '压力处在健康范围，你有自己的调节办法。',
      '压力有些高。有下面说的情况，先去看医生；没有，就给自己安排固定的放松时间，并找人聊聊。',
      '压力明显超负荷，请尽早到心理科看看。',
    ],
    warning: lowMood,
  },
  {
    title: '颈椎健康自查',
    summary: '低头族必测，两分钟出结果',
    art: 'neck',
    topic: '骨骼关节',
    questions: howOften(
      '脖子转动时有酸胀或响声',
      '手臂或手指发麻',
      '低头工作后头痛头晕',
      '早晨起床时颈部僵硬',
      '拿筷子、扣扣子不如以前灵活',
    ),
    signs: [1, 4],
    results: [
      '颈椎状态良好，记得每四十分钟抬头远望。',
      '手指发麻或不灵活，哪怕只有这一项，也先到脊柱外科检查，在那之前不要做护颈练习。平时调高屏幕，少低头。',
      '可能存在神经受压，请先到脊柱外科检查，在那之前不要做护颈练习。',
    ],
    warning:
      '突然一侧手脚没力气或发麻，立刻拨打 120，几分钟就好了也一样。走路像踩棉花，尽快到脊柱外科检查；突然尿不出来或大小便失禁，立刻去急诊。',
  },
  {
    title: '糖尿病风险评估',
    summary: '五道题，看看哪些习惯在推高血糖',
    art: 'glucose',
    topic: '控糖生活',
    questions: howTrue(
      '喝含糖饮料或奶茶',
      '一坐就是两小时以上',
      '腰围比去年更粗，裤子变紧',
      '饭后特别犯困',
      '口渴、夜里起来小便',
    ),
    signs: [4],
    results: [
      '目前风险较低，保持每天三十分钟的活动。满 40 岁，或者家里有人得糖尿病，仍要每年测一次血糖。',
      '总是口渴、夜里常起来小便，这几天就去测血糖。没有这些，也要每年测一次空腹血糖。',
      '风险偏高，这几天就去测空腹和餐后两小时血糖。',
    ],
    warning: '口渴、尿多，又恶心或没精神，立刻去急诊。',
  },
  {
    title: '中医体质速测',
    summary: '怕冷还是怕热？看看体质有没有偏颇',
    art: 'tea',
    topic: '中医养生',
    questions: howTrue(
      '手脚发凉，比别人穿得多',
      '说话多了就觉得累',
      '面部油腻、容易长痘',
      '口干、手心发热',
      '情绪低落、爱叹气',
    ),
    signs: [4],
    results: [
      '体质平和，饮食多样、作息规律即可。',
      '体质略有偏颇。有下面说的情况，先去看医生；没有，可以在医生指导下用茶饮调理。',
      '偏颇较明显，请按下面说的，先看内科或心理科，不要只靠茶饮调理。',
    ],
    warning: `总是累、怕冷或口干，先到内科查血常规、甲状腺功能和血糖。${lowMood}`,
  },
  {
    title: '儿童视力习惯自测',
    summary: '给家长的一份用眼习惯清单',
    art: 'eye',
    topic: '母婴育儿',
    questions: howOften(
      '看书写字时头凑得很近',
      '每天户外时间不足一小时',
      '连续看屏幕超过半小时',
      '眯眼或歪头看黑板',
      '在晃动的车里看手机',
    ),
    signs: [0, 3],
    results: [
      '用眼习惯很好，每半年查一次视力即可。',
      '孩子凑近、眯眼或歪头看东西，可能已经看不清，现在就去验光，不要等下次体检。平时把户外时间补上来。',
      '近视风险较高，现在就带孩子到眼科验光，不要等下次体检。',
    ],
  },
  {
    title: '心脏年龄测一测',
    summary: '你的心脏比身份证年轻吗',
    art: 'heart',
    topic: '心脑健康',
    questions: howTrue(
      '吸烟或处在二手烟环境',
      '上两层楼就气喘',
      '吃肥肉、油炸食品或加工肉',
      '熬夜到十二点以后',
      '情绪激动时胸口发闷',
    ),
    signs: [1, 4],
    results: [
      '从习惯看，你的心脏比实际年龄更年轻。',
      '有过胸口发闷，或者上两层楼就气喘，先请医生检查，再开始锻炼。平时戒烟、少油、早睡，给心脏减负。',
      '请尽快测量血压、血脂，并请心内科医生检查，之后再开始锻炼。',
    ],
    warning: '胸闷、胸痛休息五分钟不缓解，或者伴有大汗，立刻拨打 120。',
  },
  {
    title: '肠胃功能自评',
    summary: '消化好不好，身体告诉你',
    art: 'stomach',
    topic: '饮食营养',
    questions: howTrue('饭后上腹胀满', '反酸或烧心', '两三天才排便一次', '一紧张就拉肚子', '吃饭时间不固定'),
    results: [
      '肠胃状态良好，继续细嚼慢咽。',
      '肠胃有些小情绪，先把三餐时间固定下来。',
      '症状较频繁，建议到消化内科就诊。',
    ],
    warning:
      '呕血，或者大便发黑又头晕、出冷汗，立刻拨打 120。大便发黑（吃铁剂、铋剂引起的除外），立刻去急诊。吞咽困难或不明原因变瘦，尽快看医生。一活动就烧心，要先查心脏。',
  },
  {
    title: '皮肤屏障测试',
    summary: '你的皮肤还守得住水分吗',
    art: 'skin',
    topic: '皮肤护理',
    questions: howTrue(
      '洗完脸后紧绷',
      '换护肤品就泛红刺痛',
      '小腿起皮、发痒',
      '冬天反复起红斑',
      '每天使用两种以上清洁产品',
    ),
    signs: [3],
    results: [
      '皮肤屏障稳定，保持温和清洁。',
      '红斑反复出现，或者痒得睡不好，请看皮肤科。屏障有些脆弱，平时精简护肤、加强保湿。',
      '屏障受损明显，请看皮肤科。',
    ],
    warning: '用了护肤品后嘴唇肿或喘不上气，立刻拨打 120。',
  },
  {
    title: '家庭急救能力测试',
    summary: '如果意外发生，你能做对几步',
    art: 'kit',
    topic: '急救常识',
    questions: howTrue(
      '不清楚最近的除颤器在哪里',
      '想不起心肺复苏的按压频率',
      '家里没有急救箱',
      '不确定烫伤后该冲多久',
      '没有和家人约定紧急联系人',
    ),
    headlines: ['准备充分', '还差几步', '该学急救了'],
    results: [
      '你是家里的安全员，别忘了每年复习一次。',
      '基础不错，抽半小时补上漏掉的几步。',
      '建议从“家庭急救员认证课”开始学起。',
    ],
  },
  {
    title: '体重管理行为测评',
    summary: '找到让你悄悄变重的小习惯',
    art: 'scale',
    topic: '运动健身',
    questions: howTrue(
      '边看屏幕边吃东西',
      '用甜食安慰自己',
      '晚上九点以后加餐',
      '出门首选坐车',
      '一周称重超过十次或从不称重',
    ),
    results: [
      '你的习惯很健康，体重会自己稳定下来。',
      '有一两个小漏洞，先改最容易的那一个。',
      '饮食和活动需要重新安排，可以预约营养门诊。',
    ],
    warning: '常常吃到停不下来，或者靠催吐、不吃饭来控制体重，请到心理科看看。',
  },
  {
    title: '老人跌倒风险评估',
    summary: '给爸妈的家做一次安全检查',
    art: 'elder',
    topic: '老年照护',
    questions: howTrue(
      '起身时需要扶东西',
      '走路不稳，或者过去一年跌倒过',
      '夜里摸黑上厕所',
      '家里有松动的地垫或门槛',
      '服用三种以上的药物',
    ),
    signs: [1],
    results: [
      '跌倒风险较低，请保持日常锻炼。',
      '过去一年跌倒过，或者走路不稳，请去看医生。家里先装上夜灯和扶手。',
      '风险较高，请到老年医学科做平衡评估。',
    ],
    warning: '突然走不稳，立刻拨打 120。同时吃几种药，请医生或药师核对一遍，不要自己停药。',
  },
]
