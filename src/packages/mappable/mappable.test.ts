/*
 * Checks mappers built from a table of fields against what a service may leave out, send empty or
 * send in the wrong kind. One wide `post` model and one expected default record serve several
 * tests. `toStrictEqual` matters there: it tells a field that is left out from one that is
 * undefined.
 */
import { expect, test } from 'vitest'
import {
  from,
  id,
  listOf,
  made,
  Mappable,
  number,
  or,
  recordOf,
  sentNumber,
  sentText,
  text,
  texts,
} from '@/packages/mappable'

const person = new Mappable({ name: text })
const post = new Mappable({
  title: text,
  readNum: number,
  email: or<string | null>(null),
  topMark: sentNumber,
  isNew: made((value) => value === null),
  isUnread: made(function () {
    // `this` is the view record so far, so this needs a `function` and must stand below `readNum`.
    return this.readNum === 0
  }),
  author: recordOf(person),
  writer: from('author', recordOf(person)),
  comments: listOf(person),
})
const author = { name: '' }
const empty = {
  title: '',
  readNum: 0,
  email: null,
  isNew: true,
  isUnread: true,
  author,
  writer: author,
  comments: [],
}

test('what the service leaves out takes its default, or stays out', () => {
  expect(post.map(undefined)).toStrictEqual(empty)
  expect(post.map({ author: [] })).toStrictEqual(empty)
  expect(post.map({ title: null, top_mark: null, comments: null, unknown: 1 })).toStrictEqual(empty)
})

test('what the service sends is kept, zero and empty text too', () => {
  const sentPost = {
    title: '',
    read_num: 0,
    email: '',
    top_mark: 0,
    is_new: 0,
    author: { name: '李医生' },
    comments: [{ name: '王' }, null],
  }
  expect(post.map(sentPost)).toStrictEqual({
    title: '',
    readNum: 0,
    email: '',
    topMark: 0,
    isNew: false,
    isUnread: true,
    author: { name: '李医生' },
    writer: { name: '李医生' },
    comments: [{ name: '王' }],
  })
})

test.each([[{ zh: '标题' }], [['标题']], [true]])('what is not of its kind reads as nothing: %j', (odd) => {
  // The list sent as `author` reads as a record without fields, and the object sent as `comments`
  // as an empty list. `writer` is not a service name here: that field reads `author`.
  expect(post.map({ title: odd, author: [odd], writer: odd, comments: { 0: odd } })).toStrictEqual(empty)
  const words = new Mappable({ id, summary: sentText, tags: texts })
  expect(words.map({ id: odd, summary: odd, tags: [odd, 7] })).toStrictEqual({ id: '', tags: ['', '7'] })
})

test('a list gives a list', () => {
  expect(person.map([{ name: '李' }, null, {}])).toEqual([{ name: '李' }, { name: '' }])
  expect(person.map([])).toEqual([])
})
