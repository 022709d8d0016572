import { reactive, ref, shallowRef } from 'vue'
import { loadPage } from '@/scripts/request/call'
import { homeClient } from '@/services/api/homeClient'

/** Who empties the input may go on typing: the page beneath shows only when they don't. */
const closingDelay = 500

/** What a user may be about to type. While one request is under way, nothing else is asked for, nor is it afterwards. */
export function suggestions() {
  const word = ref('')
  /** Absent until there is an answer to what is typed. */
  const list = shallowRef<string[]>()
  const isOpen = ref(false)
  let isAsking = false
  let lastAsked = ''
  let closing: number | undefined

  async function ask(keywords: string) {
    // An input method repeats the text before it with every key, and must not keep the chosen word waiting.
    if (isAsking || keywords === lastAsked) return
    isAsking = true
    lastAsked = keywords
    const page = await loadPage(homeClient.getCMSSearchList({ keywords }), { map: String })
    isAsking = false
    if (!page) {
      // The same text may be asked for once more. Without suggestions, their heading says nothing.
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
