import { reactive, ref, shallowRef } from 'vue'
import { loadPage } from '@/scripts/request/call'
import { homeClient } from '@/services/api/homeClient'

/** Milliseconds until the suggestions close after the input was emptied: the user may go on typing. */
const closingDelay = 500

/**
 * Suggestions for what the user types. What is typed while a request is under way is not asked for, nor is it
 * later.
 */
export function suggestions() {
  const word = ref('')
  /** Absent until there is an answer to what is typed. */
  const list = shallowRef<string[]>()
  const isOpen = ref(false)
  let isAsking = false
  let lastAsked = ''
  let closing: number | undefined

  async function ask(keywords: string) {
    // While an input method still composes a word, each key reports the unchanged text before it. If that were asked for
    // again, the finished word would find a request under way, and get no suggestions.
    if (isAsking || keywords === lastAsked) return
    isAsking = true
    lastAsked = keywords
    const page = await loadPage(homeClient.getCMSSearchList({ keywords }), { map: String })
    isAsking = false
    if (!page) {
      // After a failure, the same text may be asked for again. Without any suggestions, their heading goes too.
      lastAsked = ''
      if (!list.value) isOpen.value = false
      return
    }
    if (!word.value) return
    list.value = page.list
    isOpen.value = true
  }

  return reactive({
    /** The text in the header's input. */
    word,
    list,
    isOpen,
    follow(typed: string) {
      if (typed) {
        window.clearTimeout(closing)
      } else if (word.value) {
        list.value = undefined
        lastAsked = ''
        closing = window.setTimeout(() => (isOpen.value = false), closingDelay)
      }
      word.value = typed
    },
    ask,
  })
}
