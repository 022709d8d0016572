import { computed, ref, shallowRef, watch } from 'vue'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { followRecord } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { pause } from '@/packages/utils'
import { signedInUser } from '@/scripts/account/useUser'
import { onLogout } from '@/scripts/account/userChange'
import { onPostChange } from '@/scripts/circle/onPostChange'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { pagedList } from '@/scripts/list/pagedList'
import { homeClient } from '@/services/api/homeClient'
import { circleHome } from '@/services/models/home/healthyCircle/circleHome'
import { healthyCircle } from '@/services/models/home/healthyCircle/healthyCircle'
import { all, discoveries, queryOf, stripOf } from './strip'

/** How long the tags wait for the recommended posts, which decide whether "发现" is among them. */
const patience = 300

/** The tab of the health circle: what stands above the posts, and the posts under the chosen tag. */
export function circleTab() {
  const front = loadedRecord({
    request: () => homeClient.getHealthyCircleHomeData(),
    mapper: circleHome,
    ofLists: true,
  })
  const tags = shallowRef<ReturnType<typeof stripOf>>([])
  /** The recommended posts come first, until there are tags to choose from. */
  const chosen = ref(discoveries.type)
  const posts = pagedList({
    request: homeClient.getHealthyCircleList,
    mapper: healthyCircle,
    query: () => queryOf(chosen.value),
  })

  /** Resolves when all is at rest. */
  async function reload(loadPosts = posts.refresh) {
    const postsLoaded = loadPosts()
    await front.refresh()
    const isFirst = tags.value.length === 0
    if (isFirst) await Promise.race([postsLoaded, pause(patience)])
    if (front.value) tags.value = stripOf(front.value.topicTags, tags.value, posts.items.length > 0)
    if (!isFirst || !front.value) return postsLoaded
    chosen.value = all.type
    return posts.refresh()
  }

  const renew = () => void reload(posts.renew)

  onPostChange(renew)
  // Everything is loaded anew after a logout. If that fails, the posts would still show what the former user has
  // hugged.
  onLogout(posts.clear)
  // `UserStatus` is loaded anew at every tap on a tab. The posts only change with another login, name or picture.
  const reader = followRecord(UserStatus, () => {
    const { id, showname, avatarUrl } = signedInUser() ?? {}
    return [UserToken.val('token'), id, showname, avatarUrl].join()
  })
  watch(reader, () => {
    if (front.value) renew()
  })

  return {
    front,
    tags,
    posts,
    reload,
    /** A second tap on the chosen tag loads its posts anew. */
    choose(type: Id) {
      if (type === chosen.value) void posts.refresh()
      else chosen.value = type
    },
    /** The chosen tag, if it is a topic with others below it. */
    topic: computed(() =>
      tags.value.find((tag) => tag.type === chosen.value && tag !== all && tag !== discoveries),
    ),
    /** Which tag is marked; -1 once the chosen one is gone. */
    position: computed(() => tags.value.findIndex(({ type }) => type === chosen.value)),
  }
}
