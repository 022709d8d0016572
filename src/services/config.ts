/** Settings of the build. The service's address is an origin without a trailing slash. */
export const DOMAIN = { URL: import.meta.env.VITE_SERVICE_ADDRESS || location.origin }

/** Keys under which the phone's native modules know this app. */
export const APP_KEYS = {
  customerService: import.meta.env.VITE_CUSTOMER_SERVICE_KEY ?? '',
  /** The speech service knows the app by one id on each system. */
  speech: {
    ios_appid: import.meta.env.VITE_SPEECH_IOS_APPID ?? '',
    android_appid: import.meta.env.VITE_SPEECH_ANDROID_APPID ?? '',
  },
}
