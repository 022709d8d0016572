import { ref, watch } from 'vue'

export interface Tab<Type = string> {
  title: string
  type: Type
}

/**
 * The position marked in a row of tabs. Whenever one of the `settings` changes, it is the one that the page has
 * `wished`; until the next change the user's own choice stands.
 */
export function useTabs(settings: () => unknown[], wished: () => number) {
  const selected = ref(wished())
  watch(
    settings,
    () => {
      selected.value = wished()
    },
    { deep: true },
  )
  return selected
}
