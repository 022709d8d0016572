const stroke = '突然脸歪、说话不清、一侧手脚没力气或发麻，几分钟就好了也一样'

/** What must not wait, as the tables of diseases and symptoms say it: the same signs get the same advice everywhere. */
export const signs = {
  stroke,
  dizziness: `头晕时看东西重影、走不了路，或者${stroke}`,
  breath: '呼吸费力、说不成整句话、嘴唇发紫、突然糊涂或叫不醒',
  heart: '晕倒、胸痛或喘不上气',
  chestPain: '胸痛、胸闷歇五分钟不缓解，或者伴有大汗',
  allergy: '嘴唇或舌头肿、喉咙发紧、喘不上气或头晕要倒',
  seizure: '抽搐超过五分钟、停下来还叫不醒，或者当天又发作',
  bleeding: '立即拨打 120：呕血，或者大便发黑又头晕、出冷汗；立即去急诊：大便发黑（吃铁剂、铋剂引起的除外）',
  blockage: '呕吐、肚子胀，又不排气、不排便',
  dryness: '喝水也吐、半天没有小便，或者大便带血',
  childDryness: '哭时没有眼泪、半天没有小便、没精神或大便带血',
  pregnancy: '怀孕（或可能怀孕）时腹痛、流血',
  highSugar: '口渴、尿多，又恶心、没精神或呼气有烂苹果味',
  lowSugar: '用降糖药的人出冷汗、手抖，马上吃糖。糊涂或叫不醒，不要喂东西，立即拨打 120',
  spots: '皮肤有按压不褪色的红点',
  nerves: '双腿没力气、会阴发麻，或者尿不出来',
  redEye: '眼睛又红又痛、看不清东西',
  sight: '立即去急诊：突然看不见；当天看眼科：眼前突然有闪光、黑点变多，或者视野缺了一块',
  tooth: '立即拨打 120：咽不下口水或喘不上气；当天就医：脸肿、张不开嘴',
  despair:
    '有伤害自己的念头，马上告诉身边的人，并拨打心理援助热线 12356。情况危急，拨打 120，身边要一直有人陪着',
}
