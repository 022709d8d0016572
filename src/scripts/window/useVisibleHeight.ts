import { onScopeDispose, readonly, ref, type Ref } from 'vue'
import { shell } from '@/packages/shell'

/** How much of the page's height is on the screen: frames keep theirs when the phone is turned sideways. */
export function useVisibleHeight(): Readonly<Ref<number>> {
  const height = ref(0)
  const measure = () => (height.value = Math.min(window.innerHeight, shell.windowHeight()))
  measure()
  window.addEventListener('resize', measure)
  onScopeDispose(() => window.removeEventListener('resize', measure))
  return readonly(height)
}
