/*
 * Passes logins, logouts, installs and tracked events on to the native analytics module.
 */
import { shell } from '@/packages/shell'

export type AnalyticsEvent =
  | 'login'
  | 'healthTest'
  | 'healthyCircle'
  | 'homeClick'
  | 'liveCourse'
  | 'newsWatch'
  | 'page'
  | 'rebotClick'
  | 'thematicArea'
  | 'videoWatch'

/**
 * Looked up anew at each call; where the shell has no such module, the calls do nothing and give
 * undefined.
 */
const analytics = () => shell.nativeModule('sensorsAnalytics')

export const sensorsAnalytics = {
  login: (userId: number | string) => analytics()?.login({ loginId: userId }),
  logout: () => analytics()?.logout(),
  track: (eventName: AnalyticsEvent, eventContent?: Record<string, unknown>) =>
    analytics()?.track({ event: eventName, properties: eventContent }),
  trackAppInstall: (params: Record<string, unknown>) => analytics()?.trackAppInstall({ properties: params }),
}
