/**
 * Build variables that `config.ts` reads; each may be missing.
 */
interface ImportMetaEnv {
  readonly VITE_SERVICE_ADDRESS?: string
  readonly VITE_CUSTOMER_SERVICE_KEY?: string
  readonly VITE_SPEECH_IOS_APPID?: string
  readonly VITE_SPEECH_ANDROID_APPID?: string
}
