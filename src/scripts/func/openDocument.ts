import { route } from '@/packages/route-func'

type DocumentCode = 'privacy_agreement' | 'platform_explain' | 'close_account_notice'

/** Opens a text of the service's, such as its terms, under the given title. */
export const openDocument = (title: string, code: DocumentCode) =>
  route('/document_protocol', { title, code })
