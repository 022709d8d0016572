import { onScopeDispose, shallowRef } from 'vue'
import type { Id } from '@/packages/mappable'
import { shell } from '@/packages/shell'
import { lastOf } from '@/packages/utils/lastOf'
import { useCover } from '@/scripts/window/useCover'

/** A card with a video, and where it lies now, in pixels of the page. */
export interface InlineCard {
  readonly id: Id
  place(): { top: number; height: number }
}

interface ScrolledPage {
  scrollTop: number
  windowHeight: number
  pageHeight: number
}

export const windowScroll = (): ScrolledPage => ({
  scrollTop: window.scrollY,
  windowHeight: window.innerHeight,
  pageHeight: document.documentElement.scrollHeight,
})

/** Milliseconds in which scrolling comes to rest before a video starts or stops. */
const restTime = 800
const firstLookDelay = 650
const bottomCheckDelay = 400

export type InlinePlay = ReturnType<typeof useInlinePlay>

/**
 * Lets the videos of a list play in their cards, one at a time: the one the user taps and, on Wi-Fi, the one they
 * have scrolled to, if the list is told how its page is scrolled.
 */
export function useInlinePlay(page?: () => ScrolledPage) {
  const playing = shallowRef<Id>()
  /** The one that is to play as soon as all is at rest. */
  let currentPlayVideoId: Id | undefined
  let cards: readonly InlineCard[] = []
  /** Whether the place in the page counts yet: until the first look it is taken as scrolled to its very top. */
  let isFollowing = false
  let isScrollToBottom = false

  const isCovered = useCover(() => undefined)
  const mayStartByItself = () => !isCovered() && shell.device.connectionType === 'wifi'

  /** Measured anew each time: a banner that comes late moves all cards. */
  function placesInOrder() {
    const places = cards.map(({ id, place }) => {
      const { top, height } = place()
      return { id, top: Math.round(top), height: Math.round(height) }
    })
    return places.sort((one, other) => one.top - other.top)
  }

  function choose(id: Id) {
    currentPlayVideoId = id
    // Set even if it was chosen before: its card may be a new one.
    setTimeout(() => {
      if (!isCovered()) playing.value = currentPlayVideoId
    }, restTime)
  }

  /**
   * Looks whether the user has come to a card; of two they have come to, the lower one plays. A single card that is
   * new, or has changed with a praise, takes no turn from one that plays.
   */
  function check(only?: InlineCard) {
    const places = placesInOrder()
    const [first] = places
    if (!first || !mayStartByItself()) return
    const currentBoxScrollTop = page && isFollowing ? Math.round(page().scrollTop) + first.top : 0
    const reached = places.filter(
      ({ top, height }) =>
        currentBoxScrollTop >= Math.round(top - height / 2) && currentBoxScrollTop < top + height,
    )
    const isReached = (id?: Id) => reached.some((place) => place.id === id)
    if (playing.value !== currentPlayVideoId && !isReached(playing.value)) playing.value = undefined

    if (only && (playing.value !== undefined || !isReached(only.id))) return
    const found = only?.id ?? lastOf(reached)?.id
    if (found !== undefined && found !== playing.value && !isScrollToBottom) choose(found)
  }

  function checkBottom() {
    if (!page || !mayStartByItself()) return
    const { scrollTop, windowHeight, pageHeight } = page()
    isScrollToBottom = Math.round(pageHeight - scrollTop) <= windowHeight
    const last = lastOf(placesInOrder())
    if (isScrollToBottom && last) choose(last.id)
  }

  function follow() {
    isFollowing = true
    setTimeout(check, restTime)
  }

  function onScroll() {
    if (!mayStartByItself()) return
    follow()
    setTimeout(checkBottom, bottomCheckDelay)
  }

  /** Stops what plays, and forgets it: its list gives way to another. */
  function stop() {
    currentPlayVideoId = undefined
    playing.value = undefined
    isFollowing = isScrollToBottom = false
  }

  /** The list has its first rows, or others in their place: on Wi-Fi the one that the user sees first plays. */
  function begin() {
    if (page) setTimeout(follow, firstLookDelay)
  }

  function enter(card: InlineCard) {
    cards = [...cards, card]
    check(card)
  }

  function leave(card: InlineCard) {
    cards = cards.filter((each) => each !== card)
    if (cards.length === 0 || [playing.value, currentPlayVideoId].includes(card.id)) stop()
  }

  if (page) {
    window.addEventListener('scroll', onScroll)
    onScopeDispose(() => window.removeEventListener('scroll', onScroll))
  }

  return { playing, choose, check, begin, enter, leave, stop }
}
