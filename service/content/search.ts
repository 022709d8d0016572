/** What the service offers to whoever has not typed anything yet. */
export const hotWords = ['健康', '儿童发热', '睡眠', '高血压', '运动', '过敏', '饮食', '急救']
export const hotKnowledge = ['高血压', '头痛', '感冒', '咳嗽', '过敏', '布洛芬', '糖尿病', '失眠']
