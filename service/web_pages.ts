import type { Live } from './content/catalog.ts'
import type { Good } from './content/sales.ts'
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
  button { display: block; width: calc(100% - 32px); height: 48px; margin: 0 16px; border: 0; border-radius: 24px; background: #1677ff; color: #fff; font: inherit }
  button:disabled { opacity: .5 }
</style>
<main>${body}</main>
</html>`

/** The page that a share leads to. */
export const sharedPage = ({ title, summary, art }: { title: string; summary: string; art: string }) =>
  page(
    title,
    `<img alt="" src="${picture('wide', art, 1).o}"><h1>${escape(title)}</h1><p>${escape(summary)}</p>`,
  )

/** The app's page in a store, on which its users rate it. */
export const storePage = () =>
  page(
    '岚维医生 - 应用商店',
    `<style>
  main { padding-top: 56px; box-sizing: border-box; text-align: center }
  img { width: 96px; aspect-ratio: 1; margin: auto; border-radius: 22% }
  fieldset { margin: 0; padding: 0; border: 0 }
  fieldset button { display: inline; width: 52px; margin: 0; background: none; color: #ccc; font-size: 34px }
  fieldset button.on { color: #f5a623 }
</style>
<img alt="" src="/widget/assets/common/logo_1.png"><h1>岚维医生</h1><p>健康科普，随身相伴</p>
<fieldset>${[1, 2, 3, 4, 5].map((stars) => `<button aria-label="${stars}星">★</button>`).join('')}</fieldset><p id="state">轻点星星评分</p>
<script>
  const stars = [...document.querySelectorAll('button')]
  const rate = (chosen) => {
    stars.forEach((star, place) => star.classList.toggle('on', place <= chosen))
    document.querySelector('#state').textContent = '感谢您的评价'
  }
  stars.forEach((star, place) => (star.onclick = () => rate(place)))
</script>`,
  )

/** Has the phone in the browser silence others when the film begins, and the film when others do. */
const besideOthers = `<script>
  const film = document.querySelector('video')
  film.onplay = () => parent.postMessage('sounds', '*')
  addEventListener('message', ({ data }) => data === 'silence' && film.pause())
</script>`

/** The page on which a live is watched, while it is on air and afterwards; before that, its waiting room. */
export function livePage({ id, title, subject, headline, state }: Live) {
  const cover = picture('wide', subject.art, id, headline).o
  const words = state === 0 ? '直播尚未开始，请准时回来' : state < 3 ? '正在直播' : '直播回放'
  const stage =
    state === 0
      ? `<img alt="" src="${cover}">`
      : `<video controls playsinline src="/service/media/clip.mp4" poster="${cover}"></video>${besideOthers}`
  return page(title, `${stage}<h1>${escape(title)}</h1><p>${words} · ${escape(subject.why)}</p>`)
}

/** Alipay's page on which a user agrees to pay for a membership from now on; it reports that like any payment. */
export const signingPage = (word: string, { name, price }: Good) =>
  page(
    '支付宝签约',
    `<h1>${escape(name)}</h1><p id="state">每期自动扣款 ¥${price.toFixed(2)}，可随时取消</p><button>同意签约并支付</button>
<script>
  const button = document.querySelector('button')
  const tell = (text) => (document.querySelector('#state').textContent = text)
  button.onclick = async () => {
    button.disabled = true
    const body = new URLSearchParams({ word: ${JSON.stringify(word)}, status: 'success' })
    const answer = await fetch('/api/common/v1/pay/notify/alipay', { method: 'POST', body }).catch(() => undefined)
    if (answer?.ok) tell('签约成功，请返回应用')
    else tell('签约失败，请重试')
    button.disabled = Boolean(answer?.ok)
  }
</script>`,
  )
