import type { ObjectDirective } from 'vue'
import { imageCache, inflatePath } from '@/packages/utils'

const bound = new WeakMap<Element, Map<string, string>>()

/** `v-cache="address"` sets `src`, `v-cache:poster="address"` another attribute, to the phone's own copy. */
export const vCache: ObjectDirective<HTMLElement, string> = {
  mounted: (element, { value, arg = 'src' }) => apply(element, arg, value),
  updated: (element, { value, arg = 'src' }) => apply(element, arg, value),
}

async function apply(element: HTMLElement, attribute: string, address: string) {
  const addresses = bound.get(element) ?? new Map<string, string>()
  bound.set(element, addresses.set(attribute, address))
  const local = await imageCache(address)
  // A slow answer for an earlier address comes too late.
  if (local && addresses.get(attribute) === address) element.setAttribute(attribute, inflatePath(local))
}
