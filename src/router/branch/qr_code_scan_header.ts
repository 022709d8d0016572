/*
 * Describes one window that slides in from the bottom.
 */
import { fromBottom, type WindowTable } from '../entry'

export const qrCodeScanHeader = {
  qr_code_scan_control: { in: 'common', isSingle: true, animation: fromBottom },
} satisfies WindowTable
