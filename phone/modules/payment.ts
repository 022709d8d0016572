import type { PaymentOutcome } from '../settings'
import type { ModuleTools } from './module'

/** Milliseconds until a late payment is confirmed: longer than the app waits for it. */
export const lateness = 20_000

/** Has the user decide about a payment, unless the phone's settings have. */
export async function decide(
  { settings, dialogs }: ModuleTools,
  title: string,
  msg: string,
): Promise<Exclude<PaymentOutcome, 'ask'>> {
  if (settings.payment !== 'ask') return settings.payment
  return (await dialogs.ask({ title, msg, buttons: ['支付', '取消'] })) === 0 ? 'paid' : 'cancelled'
}

/**
 * Makes a payment as a company does: its user pays or doesn't, and the company reports that to the address in the
 * pay data. Of a user who cancels, it says nothing.
 */
export async function makePayment(tools: ModuleTools, company: string, payData: unknown) {
  const { amount, subject, word, notify_url: address } = payData as Record<string, unknown>
  const outcome = await decide(tools, company, `${String(subject)}\n¥ ${Number(amount).toFixed(2)}`)
  const report = (status: string) =>
    fetch(String(address), { method: 'POST', body: new URLSearchParams({ word: String(word), status }) })
  if (outcome === 'paid') await report('success')
  if (outcome === 'failed') await report('fail')
  if (outcome === 'late') setTimeout(() => void report('success'), lateness)
  return outcome
}
