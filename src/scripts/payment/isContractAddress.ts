import { readUrl } from '@/packages/utils/readUrl'

/**
 * Whether a user can agree to regular payments at this address from the service: a page of the web or of the
 * service, or a place in Alipay's app. Others, such as "javascript:", would run in the page that opens them.
 */
export function isContractAddress(address: unknown): address is string {
  if (typeof address !== 'string') return false
  const url = readUrl(address)
  return url ? /^(https?|alipays?):$/.test(url.protocol) : /^\/(?![/\\])/.test(address)
}
