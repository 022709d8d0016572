/*
 * Imitates an app store's purchases, from the queued state to a sale or a failure. Sales are kept
 * in local storage until the page finishes them, so a listener added later hears of them again.
 * The outcome of a purchase goes to all listeners, while its own callback only tells whether it
 * was accepted.
 */
import type { ShellCallback, StoreEvent } from '@/packages/shell/contract'
import { keep } from '../store'
import type { ModuleTools, PhoneModule } from './module'
import { decide, lateness } from './payment'

interface Sale {
  transactionId: string
  receipt: string
}

const place = 'store:unfinished'
const unfinished = () => JSON.parse(localStorage.getItem(place) ?? '[]') as Sale[]
const keepSales = (sales: Sale[]) => keep(place, JSON.stringify(sales))

/**
 * The gap skips 3, so that `deferred` gets 4.
 */
const [queued, sold, failed, , deferred] = [0, 1, 2, 3, 4]

/** Apple's store. What it has sold it tells every new listener, also after a restart, until that is finished. */
export const iap = (tools: ModuleTools): PhoneModule<'iap'> => {
  const listeners = new Set<ShellCallback<StoreEvent>>()
  // Each listener gets a copy, so one that changes its event doesn't affect the others.
  const tell = (event: StoreEvent) => listeners.forEach((listener) => listener({ ...event }))

  function sell(product: string): void {
    // Browsers give a `randomUUID` only to pages that came by https, or from the same computer.
    const transactionId = crypto.getRandomValues(new Uint32Array(4)).join('')
    const sale = { transactionId, receipt: btoa(JSON.stringify({ product, transaction: transactionId })) }
    // Kept before it is told, so a listener can finish the sale at once and find it in the list.
    keepSales([...unfinished(), sale])
    tell({ state: sold, ...sale })
  }

  return {
    setTransactionListener: (_params, listener, { gone }) => {
      listeners.add(listener)
      gone.addEventListener('abort', () => listeners.delete(listener))
      // A sale still unfinished is told as sold again, so a listener may hear the same
      // `transactionId` more than once.
      for (const sale of unfinished()) listener({ state: sold, ...sale })
    },
    purchase: async ({ productId }, answer) => {
      if (!productId) return answer(undefined, { code: 1, msg: '商品不存在' })
      answer({ status: true })
      tell({ state: queued })
      const outcome = await decide(tools, 'App Store', productId)
      if (outcome === 'paid') return sell(productId)
      tell({ state: outcome === 'late' ? deferred : failed })
      // A late payment is told twice: as deferred now, and as sold after `lateness`.
      if (outcome === 'late') setTimeout(() => sell(productId), lateness)
    },
    finishTransaction: ({ transactionId }, answer) => {
      // An unknown id removes nothing and is still answered as a success.
      keepSales(unfinished().filter((sale) => sale.transactionId !== transactionId))
      answer({ status: true })
    },
  }
}
