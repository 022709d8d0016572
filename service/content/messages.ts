export type MessageKind = 'default' | 'course' | 'account'

/** What every user finds in the message centre, the newest first. */
export const messages: [kind: MessageKind, title: string, text: string][] = [
  [
    'course',
    '直播提醒：入秋护心明晚开播',
    '你关注的直播“入秋护心：血压波动怎么办”将于明晚 19:30 开始，记得准时来听。',
  ],
  ['default', '完善资料，获得专属推荐', '填写年龄和感兴趣的话题后，我们会为你挑选更合适的健康内容。'],
  ['course', '课程更新：糖友的一日三餐', '新增一节“节假日聚餐怎么吃”，已购用户可直接学习。'],
  ['account', '登录提醒', '你的账号在一台新设备上登录。如非本人操作，请尽快修改密码。'],
  ['default', '健康测测上新', '“心脏年龄测一测”已上线，两分钟了解心脏的真实状态。'],
  ['default', '欢迎加入', '从今天起，把健康知识装进口袋。遇到急症请第一时间拨打 120。'],
]
