/*
 * Serves news and videos: filtered lists, details with a body built from the record, and the
 * endpoints for praise, storing and comments. A filter or lookup picks the catalogue record, and
 * newsFor or videoFor then shapes it for the visitor. The generated endpoints are spread into the
 * same table, so a path used twice would replace the earlier handler.
 */
import { allNews, allVideos } from '../content/catalog.ts'
import { article, introduction, warning } from '../content/markup.ts'
import { divisionTags, emergencyTags, selfRescueTags, type TagTree } from '../content/tags.ts'
import { detail, toggle } from '../core/endpoints.ts'
import type { Endpoints } from '../core/call.ts'
import { page } from '../core/lists.ts'
import { isDescribed, newsFor, videoFor } from '../records/articles.ts'
import type { World } from '../state/world.ts'
import { commentsOn } from './comments.ts'

/**
 * An unknown id gives undefined here rather than a refusal. commentsOn relies on that to tell
 * whether the content exists before it writes a comment.
 */
const newsById = (id: number) => allNews.find((news) => news.id === id)
const videoById = (id: number) => allVideos.find((video) => video.id === id)

/** Each kind of video has tags of its own; lists name them in more than one way. */
const videoTags: [field: string, tree: TagTree][] = [
  ['division_tag_id', divisionTags],
  ['emergency_tag_id', emergencyTags],
  ['emergency_id', emergencyTags],
  ['self_rescue_tag_id', selfRescueTags],
  ['self_rescue_id', selfRescueTags],
]

export const articles = (world: World): Endpoints => ({
  'GET information': (call) => {
    // Any number but zero keeps the odd ids only: of 1, 2, 3 and 4, it leaves 1 and 3.
    const recommended = call.number('recommended')
    const list = allNews.filter(
      ({ tag, id }) =>
        divisionTags.within(tag, call.number('division_tag_id')) && (!recommended || id % 2 === 1),
    )
    return page(call, list, newsFor(world, call.visitor))
  },
  'GET information/detail': detail(world, allNews, newsFor, ({ subject, summary, id }) =>
    article(subject, summary, id),
  ),
  ...toggle(world, 'information/praise', newsById),
  ...toggle(world, 'information/store', newsById),
  ...commentsOn(world, 'information', 'information', 'information_id', newsById),

  'GET video': (call) => {
    // An empty type lets both long and short lists of kinds through. The tag filters add up: a
    // video has to lie within the tag sent under every field of videoTags, so 'emergency_tag_id'
    // and 'emergency_id' both count if both are sent.
    const type = call.text('type')
    const list = allVideos.filter(
      (video) =>
        (!type || video.type === type) &&
        videoTags.every(([field, tree]) => tree.within(video.tag, call.number(field))),
    )
    return page(call, list, videoFor(world, call.visitor))
  },
  'GET video/detail': detail(world, allVideos, videoFor, (video) =>
    isDescribed(video) ? introduction(video.subject, video.gist) + warning(video.subject) : '',
  ),
  ...toggle(world, 'video/praise', videoById),
  ...toggle(world, 'video/store', videoById),
  ...commentsOn(world, 'video', 'video', 'video_id', videoById),
})
