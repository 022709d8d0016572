import { shallowRef, watch, type ShallowRef } from 'vue'

/** The latest value that was there: a view that is given nothing for a while goes on showing it. */
export function lastGiven<Value>(source: () => Value | null | undefined): ShallowRef<Value | undefined> {
  const held = shallowRef<Value>()
  watch(source, (value) => (held.value = value ?? held.value), { immediate: true })
  return held
}
