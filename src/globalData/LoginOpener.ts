import { defineRecord } from '@/packages/global-data'

/** The window of the form whose user had to log in anew: the login leads back there, not to the main window. */
export const LoginOpener = defineRecord('LoginOpener', { windowName: '' })
