import { ref } from 'vue'

/** Whether the word with which a page answers an indicator ends the load that the indicator shows. */
export const endsLoad = (status?: string): boolean =>
  status === 'success' || status === 'failed' || status === 'close'

/** The word that a page hands to its pull-down header or its load-more footer. */
export function useLoadStatus() {
  const status = ref('')
  return {
    status,
    /** The indicator asks for it before each load, since it reacts to changes alone. */
    clear: () => (status.value = ''),
    /** Ends the indicator with the load, whatever comes of it. */
    async during(load: () => Promise<unknown>) {
      try {
        await load()
      } finally {
        status.value = 'close'
      }
    },
  }
}
