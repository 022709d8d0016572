import { onReturn } from '@/scripts/window/onAppear'
import { updateUserStatus } from './login'

/** Reloads the user record whenever the user comes back: what was paid elsewhere may have been confirmed only now. */
export const refreshUserOnReturn = (): void => onReturn(updateUserStatus)
