import { onTestFinished } from 'vitest'
import { createApp, h, type Component } from 'vue'
import { CachedImg } from '@/packages/cached-img'

/** Puts a view into the page until the test ends. Props may be reactive: the view follows them. */
export function mount(view: Component, props: Record<string, unknown> = {}): HTMLElement {
  const place = document.body.appendChild(document.createElement('div'))
  const app = createApp(() => h(view, props))
  app.component('CachedImg', CachedImg).mount(place)
  onTestFinished(() => {
    app.unmount()
    place.remove()
  })
  return place
}
