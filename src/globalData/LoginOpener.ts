import { defineRecord } from '@/packages/global-data'

/** The window of the last form whose login had ended: the new login goes back to it instead of the main window. */
export const LoginOpener = defineRecord('LoginOpener', { windowName: '' })
