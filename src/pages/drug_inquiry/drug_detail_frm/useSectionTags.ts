import { ref, type ShallowRef } from 'vue'

/**
 * Keeps a strip of tags in step with sections that scroll in a box. A tapped tag stays marked until a finger moves the
 * sections: a short one at the end never reaches the top of the box.
 */
export function useSectionTags(box: Readonly<ShallowRef<HTMLElement | null>>) {
  const current = ref(0)
  let tapped: number | undefined
  let follows = true

  /** Where the sections lie in the box, as it is now: pictures that come late move them. */
  function places() {
    const sections = Array.from(box.value?.firstElementChild?.children ?? [], (section) =>
      section.getBoundingClientRect(),
    )
    const start = sections[0]?.top ?? 0
    return sections.map(({ top, height }) => ({ top: top - start, height }))
  }

  return {
    current,
    choose(place: number) {
      tapped = current.value = place
      follows = false
      box.value?.scrollTo({ top: (places()[place]?.top ?? 0) + 1, behavior: 'smooth' })
    },
    onMove: () => (follows = true),
    onScroll() {
      if (!box.value || !follows) return
      const { scrollTop, offsetHeight } = box.value
      const sections = places()
      const reached = sections.findIndex(({ top, height }) => top < scrollTop && scrollTop < top + height)
      if (reached < 0) return
      const last = sections.length - 1
      // The last section was tapped, but is too short to reach the top of the box. For its tag to be marked at the
      // end, the tag after the section at the top is marked.
      const isAhead = tapped === last && (sections[last]?.height ?? 0) < offsetHeight
      current.value = isAhead ? Math.min(reached + 1, last) : reached
    },
  }
}
