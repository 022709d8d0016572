/**
 * Whether an address of the service can be where a user signs for payments to come: a page of the web, or of the
 * service itself, or a place in Alipay's app. Others, such as "javascript:", would run in the page that opens them.
 */
export function isContractAddress(address: unknown): address is string {
  if (typeof address !== 'string') return false
  if (URL.canParse(address)) return /^(https?|alipays?):$/.test(new URL(address).protocol)
  return /^\/(?![/\\])/.test(address)
}
