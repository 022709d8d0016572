interface ImportMetaEnv {
  readonly VITE_SERVICE_ADDRESS?: string
  readonly VITE_CUSTOMER_SERVICE_KEY?: string
}
