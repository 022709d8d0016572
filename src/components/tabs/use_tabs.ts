import { ref, watch } from 'vue'

export interface Tab<Type = string> {
  title: string
  type: Type
}

/**
 * The position marked in a row of tabs. The page's wish counts when one of its settings changes; until the
 * next change the user's own choice stands.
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
