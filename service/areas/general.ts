/*
 * Answers general requests: documents, choice lists, app details, event logging, sharing and
 * uploads. The largest part is sharing, where sharedOf reduces any kind of content to a title, a
 * summary and a picture motif, and the share endpoint turns these into an image and a link. The
 * type names in its switch are those clients send as `data_type`, and they reappear in the link
 * and in the share counts.
 */
import { randomUUID } from 'node:crypto'
import { allActivities } from '../content/activities.ts'
import { allCourses, allLives, allNews, allTests, allVideos } from '../content/catalog.ts'
import { customFields, documentOf } from '../content/documents.ts'
import { banners } from '../content/home.ts'
import { allPackages } from '../content/sales.ts'
import { allEntries } from '../content/knowledge/catalog.ts'
import type { Endpoints } from '../core/call.ts'
import { entryOf } from '../core/fields.ts'
import { find } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { picture } from '../pictures/address.ts'
import type { World } from '../state/world.ts'

/**
 * `art` is a motif to be handed to picture(), not an address.
 */
interface Shared {
  title: string
  summary: string
  art: string
}

/** What is shared of each kind: its title, a line about it and what its picture shows. */
export function sharedOf(world: World, type: string, id: number): Shared {
  // For catalogue items built on a subject, which supplies both the summary and the motif.
  const about = ({ title, subject }: { title: string; subject: { why: string; art: string } }): Shared => ({
    title,
    summary: subject.why,
    art: subject.art,
  })
  // `rest` brings along whatever else the entry holds, so the object can carry more than Shared
  // declares. Take the three fields from it, as the share endpoint does, rather than sending it
  // whole.
  const named = ({ name, ...rest }: { name: string; summary: string; art: string }): Shared => ({
    title: name,
    ...rest,
  })
  switch (type) {
    case 'content':
      return about(find(allNews, id))
    case 'video':
      return about(find(allVideos, id))
    case 'course':
      return about(find(allCourses, id))
    case 'live':
      return about(find(allLives, id))
    // Packages have a title, summary and art of their own and are passed on as found, with any
    // further fields.
    case 'course_package':
    case 'live_package':
      return find(allPackages, id)
    case 'cms':
      return named(find(allEntries, id))
    case 'activity':
      return named(find(allActivities, id))
    case 'tcm_diagnosis':
      return { title: find(banners, id).name, summary: '名医在线问诊，会员免费咨询', art: 'tea' }
    case 'dynamic':
      return { title: '来自健康圈的分享', summary: find(world.posts, id).content, art: 'mood' }
    case 'test_activity_user_record': {
      // The id is that of a user's record, not of the test; the record leads to the test, whose
      // title and summary are shared.
      const record = find(world.testRecords, id)
      const { title, summary, art } = find(allTests, record.test_activity_id)
      return { title: `我刚完成了“${title}”`, summary, art }
    }
    case 'present_order': {
      // An unknown order ends the call, but an unknown giver does not: a missing account or
      // nickname falls back to a general phrase.
      const { good, user } = world.ledger.byId(id) ?? missing('订单不存在')
      const giver = world.accounts.byId(user)?.nickname ?? '一位朋友'
      return { title: `${giver}送你一份好课`, summary: good.name, art: 'heart' }
    }
    // The id plays no part here, so any number will do.
    case 'app':
      return {
        title: '把健康知识装进口袋',
        summary: '资讯、课程、急救与测评，一个应用就够了。',
        art: 'heart',
      }
    default:
      return missing('该内容暂不支持分享')
  }
}

export const general = (world: World): Endpoints => ({
  'GET document/detail': (call) => documentOf(call.text('code')) ?? missing('文档不存在'),
  'GET custom-field': (call) => {
    // Ids are positions counted from 1, so the third name gets 3. Reordering a list changes what
    // an id means, and 'POST report' turns the id back into a position by taking 1 off.
    const names = entryOf(customFields, call.text('type')) ?? refuse('不支持的列表类型')
    return { list: names.map((name, index) => ({ id: index + 1, name })), total: names.length }
  },
  'GET about-us': () => ({ tel: '400-800-1200', email: 'service@example.com', url: '/service/share/app/1' }),
  'GET version/check': () => ({ version: '1.0.0', is_update: 0 }),
  'GET log': (call) => (call.text('action_type') ? null : refuse('缺少事件类型')),

  'GET public/share': (call) => {
    const type = call.text('data_type')
    const id = call.number('data_id')
    const { title, summary, art } = sharedOf(world, type, id)
    // Counted only after sharedOf has found the content, so a request for something unknown adds
    // nothing. 'GET banner' adds these counts to its own numbers.
    world.share(type, id)
    return { title, summary, image: picture('square', art, id), url: `/service/share/${type}/${id}` }
  },

  'POST upload/image': (call) => call.user && world.keep(call.upload),

  // The phone's uploader PUTs the film at `/service/{bucket}/{object}`, and a still at `…?x-oss-process`.
  'GET upload/param': (call) =>
    call.user && {
      cloud_param: { bucket: 'uploads', object: `${randomUUID()}.mp4`, domain: '/service/uploads/' },
    },
})
