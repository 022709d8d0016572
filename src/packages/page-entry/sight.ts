import { computed, onBeforeUnmount, onMounted, reactive, ref, watchEffect, type Ref } from 'vue'
import { shell } from '@/packages/shell'

/** Why nobody sees the page: another window lies over it, or its user is in another app. */
const unseen = reactive({ covered: false, away: false })
const isSeen = computed(() => !unseen.covered && !unseen.away)

/** Has the page's motions rest while nobody sees them: the phone would draw every frame of them all the same. */
export function restUnseen(): void {
  shell.addEventListener('viewdisappear', () => (unseen.covered = true))
  shell.addEventListener('viewappear', () => (unseen.covered = false))
  shell.addEventListener('pause', () => (unseen.away = true))
  shell.addEventListener('resume', () => (unseen.away = false))
  watchEffect(() => document.documentElement.classList.toggle('unseen', !isSeen.value))
}

/** Whether the user sees the element: at least half of it is on the screen, and nothing lies over its page. */
export function useSight(element: Readonly<Ref<Element | null>>): Readonly<Ref<boolean>> {
  const isOnScreen = ref(false)
  const observer = new IntersectionObserver(
    (entries) => {
      for (const { intersectionRatio } of entries) isOnScreen.value = intersectionRatio >= 0.5
    },
    { threshold: 0.5 },
  )
  onMounted(() => element.value && observer.observe(element.value))
  onBeforeUnmount(() => observer.disconnect())
  return computed(() => isSeen.value && isOnScreen.value)
}
