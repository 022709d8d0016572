import type { Live } from './content/catalog.ts'
import { picture } from './pictures/address.ts'

const escape = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;')

const page = (title: string, body: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escape(title)}</title>
<style>
  body { margin: 0; font: 16px/1.7 system-ui, sans-serif; color: #333; background: #f6f7f5 }
  main { max-width: 640px; margin: auto; background: #fff; min-height: 100vh }
  img, video { display: block; width: 100%; aspect-ratio: 16 / 9; object-fit: cover; background: #dfeee0 }
  h1 { margin: 0; padding: 20px 16px 8px; font-size: 20px; line-height: 1.4 }
  p { margin: 0; padding: 0 16px 24px; color: #666 }
</style>
<main>${body}</main>
</html>`

/** The page that a share leads to. */
export const sharedPage = ({ title, summary, art }: { title: string; summary: string; art: string }) =>
  page(
    title,
    `<img alt="" src="${picture('wide', art, 1).o}"><h1>${escape(title)}</h1><p>${escape(summary)}</p>`,
  )

/** The page on which a live is watched, while it is on air and afterwards; before that, its waiting room. */
export function livePage({ id, title, subject, headline, state }: Live) {
  const cover = picture('wide', subject.art, id, headline).o
  const words = state === 0 ? '直播尚未开始，请准时回来' : state < 3 ? '正在直播' : '直播回放'
  const stage =
    state === 0
      ? `<img alt="" src="${cover}">`
      : `<video controls playsinline src="/service/media/clip.mp4" poster="${cover}"></video>`
  return page(title, `${stage}<h1>${escape(title)}</h1><p>${words} · ${escape(subject.why)}</p>`)
}
