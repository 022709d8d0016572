import { noted, type PhoneModule } from './module'

export const sensorsAnalytics = (): PhoneModule => ({
  login: noted,
  logout: noted,
  track: noted,
  trackAppInstall: noted,
})
