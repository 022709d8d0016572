import { ref, shallowRef } from 'vue'
import { readFilled, readLists, type Failure, type Mapper } from '@/scripts/request/call'
import type { Answer } from '@/services/envelope'
import type { ShownRecord } from './loadable'
import { changed, type Change } from './patch'

export interface LoadedRecord<View> extends ShownRecord<View> {
  /** Forgets the record, and an answer that is still on its way: both were for a user who has logged out. */
  clear(): void
  /** Replaces the record by a changed copy, if there is one. */
  patch(change: Change<View>): void
}

interface Source<View> {
  request: () => Answer
  /** The record holds nothing but lists: an answer without data means that they are empty, and is no failure. */
  ofLists?: boolean
  /** Hears of every answer, but of no change by `patch`. */
  onLoad?: (view: Readonly<View>) => void
}

/** One thing that a page shows. An answer without any data counts as a failure, unless told otherwise. */
export function loadedRecord<Data extends object>(
  options: Source<Data> & { request: () => Answer<Data> },
): LoadedRecord<Data>
export function loadedRecord<View extends object>(
  options: Source<View> & { mapper: Mapper<View> },
): LoadedRecord<View>
export function loadedRecord<View extends object>({
  request,
  mapper = { map: (data) => data as View },
  ofLists = false,
  onLoad,
}: Source<View> & { mapper?: Mapper<View> }): LoadedRecord<View> {
  const value = shallowRef<View>()
  const loading = ref(false)
  const failed = shallowRef<Failure>()
  let newest = Promise.resolve()
  let patches = 0

  async function load(isNewest: () => boolean): Promise<void> {
    const patchesBefore = patches
    const ending = await (ofLists ? readLists : readFilled)(request(), mapper)
    // A later load has outdated this one: whoever waits for it waits for that one now.
    if (!isNewest()) return newest
    // Nobody knows whether the service read the record before it changed or after.
    if (ending.state === 'done' && patchesBefore !== patches) return load(isNewest)
    failed.value = ending.state === 'done' ? undefined : ending
    if (ending.state === 'done') value.value = ending.result
    loading.value = false
    if (ending.state === 'done') onLoad?.(ending.result)
  }

  return {
    get value() {
      return value.value
    },
    get loading() {
      return loading.value
    },
    get failed() {
      return failed.value
    },
    refresh() {
      loading.value = true
      const own: Promise<void> = load(() => own === newest)
      return (newest = own)
    },
    clear() {
      newest = Promise.resolve()
      value.value = failed.value = undefined
      loading.value = false
    },
    patch(change) {
      patches += 1
      if (value.value) value.value = changed(value.value, change)
    },
  }
}
