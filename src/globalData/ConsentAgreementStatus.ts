/*
 * Shares and keeps the user's answer to an agreement, with a version number.
 */
import { defineRecord } from '@/packages/global-data'

export const ConsentAgreementStatus = defineRecord<{
  versions: number
  consentType: '' | 'agree' | 'disagree'
}>('ConsentAgreementStatus', { versions: 0, consentType: '' }, { persistent: true })
