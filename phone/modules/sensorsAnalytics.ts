/*
 * Answers every analytics call with success and sends nothing anywhere.
 */
import { noted, type PhoneModule } from './module'

export const sensorsAnalytics = (): PhoneModule<'sensorsAnalytics'> => ({
  login: noted,
  logout: noted,
  track: noted,
  trackAppInstall: noted,
})
