import { from, id, listIn, listOf, made, Mappable, number, recordOf, text } from '@/packages/mappable'

const tag = { id, name: text, pid: number, level: number }

export const thirdTopicTag = new Mappable(tag)
export const secondTopicTag = new Mappable({ ...tag, items: listOf(thirdTopicTag) })

/** Its id is 0 where the field has no test. */
const testActivity = new Mappable({ id: number, title: text, summary: text })

const named = new Mappable({ id, name: text })
const second = listOf(secondTopicTag)

/** A whole field that the user follows, with the topics in it. */
export const firstTopicTag = new Mappable({
  ...tag,
  items: second,
  classilyList: from('items', listOf(named)),
  questionList: from(
    'items',
    made((items) => secondTopicTag.map(listIn(items)).flatMap(({ items: third }) => named.map(third))),
  ),
  testActivity: recordOf(testActivity),
})

export const AttentionDetailList = new Mappable({ list: listOf(firstTopicTag) })
