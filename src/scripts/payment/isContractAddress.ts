/**
 * Whether a user can agree to regular payments at this address from the service: a page of the web or of the
 * service, or a place in Alipay's app. Others, such as "javascript:", would run in the page that opens them.
 */
export function isContractAddress(address: unknown): address is string {
  if (typeof address !== 'string') return false
  if (URL.canParse(address)) return /^(https?|alipays?):$/.test(new URL(address).protocol)
  return /^\/(?![/\\])/.test(address)
}
