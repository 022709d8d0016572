import { ref } from 'vue'

/** Whether a page's word to its pull-down header or its load-more footer ends the load that is shown there. */
export const endsLoad = (status?: string): boolean =>
  status === 'success' || status === 'failed' || status === 'close'

/** The word that a page hands to its pull-down header or its load-more footer. */
export function useLoadStatus() {
  const status = ref('')
  return {
    status,
    /** Called before each load: the header and the footer hear only of changes, and the last word may come again. */
    clear: () => (status.value = ''),
    /** Has the header or footer close when the load ends, even if it has failed. */
    async during(load: () => Promise<unknown>) {
      try {
        await load()
      } finally {
        status.value = 'close'
      }
    },
  }
}
