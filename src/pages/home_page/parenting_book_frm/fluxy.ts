/*
 * Loads an app module by its id as three separate records, for its detail, its content and its
 * posts, and joins the last two into one list of blocks. A changed post refreshes the posts alone,
 * and a signal about bookings the content alone. A change made by a button on the page itself is
 * written into the record that holds the item, through `rulesOf`.
 */
import { computed } from 'vue'
import { inBlock, postBlock, type ContentBlock } from '@/components/content/content_blocks'
import type { ContentRules } from '@/components/content/content_kinds'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { onSignal } from '@/packages/global-data'
import { listOf, Mappable, type Id } from '@/packages/mappable'
import { onPostChange } from '@/scripts/circle/onPostChange'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { patchAt } from '@/scripts/list/patch'
import { homeClient } from '@/services/api/homeClient'
import { healthyCircle } from '@/services/models/home/healthyCircle/healthyCircle'
import { selfDesignModel } from '@/services/models/home/selfDesignPageModel/selfDesignModel'
import { moduleContent } from './module_content'

const postList = new Mappable({ list: listOf(healthyCircle) })

/** An app module: its banners, its content and its posts. Its own buttons tell no other page what they change. */
export function appModule(id?: Id) {
  const detail = loadedRecord({
    request: () => homeClient.getAppModuleDetail({ id }),
    mapper: selfDesignModel,
    ofLists: true,
  })
  const content = loadedRecord({
    request: () => homeClient.getAppModuleData({ id }),
    mapper: { map: moduleContent },
    ofLists: true,
  })
  const posts = loadedRecord({
    request: () => homeClient.getAppModuleHealthyCircleList({ id }),
    mapper: { map: (data): ContentBlock => ({ ...postBlock, items: postList.map(data).list }) },
    ofLists: true,
  })
  onPostChange(posts.refresh)
  onSignal(AppointmentLivingCourse, content.refresh)

  // The posts come last in `blocks`, and without items they give no block. A record that has no
  // value yet adds nothing.
  return {
    detail,
    content,
    blocks: computed(() => [
      ...(content.value?.blocks ?? []),
      ...(posts.value?.items.length ? [posts.value] : []),
    ]),
    refresh: () => Promise.all([detail, posts, content].map((record) => record.refresh())),

    // The type of the block decides where a change goes, as ids may repeat between kinds: a change
    // to id 7 in `livePrevue` leaves a course with id 7 alone.
    rulesOf: ({ type }: Readonly<ContentBlock>): ContentRules => ({
      booking: { overlay: true },
      patch(id, change) {
        const changeItem = inBlock(id, change)
        if (type === postBlock.type) return posts.patch(changeItem)
        content.patch(({ blocks }) => ({
          blocks: patchAt(
            blocks,
            blocks.findIndex((block) => block.type === type),
            changeItem,
          ),
        }))
      },
    }),
  }
}
