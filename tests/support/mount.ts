import { onTestFinished, vi } from 'vitest'
import { createApp, h, type Component } from 'vue'
import { CachedImg } from '@/packages/cached-img'

/** Puts a view into the page until the test ends. Props may be reactive: the view follows them. */
export function mount(view: Component, props: Record<string, unknown> = {}): HTMLElement {
  const place = document.body.appendChild(document.createElement('div'))
  const app = createApp(() => h(view, props))
  app.component('CachedImg', CachedImg).mount(place)
  // Vue takes what happens in the very millisecond of the mount for older than the view, and ignores it.
  const mounted = Date.now()
  while (Date.now() === mounted && !vi.isFakeTimers());
  onTestFinished(() => {
    app.unmount()
    place.remove()
  })
  return place
}
