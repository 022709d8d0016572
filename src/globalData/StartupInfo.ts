import { defineRecord } from '@/packages/global-data'

/** The start-up information as the service sends it. */
export interface StartupData {
  /** The module behind the home feed's body-science videos; no module, no block. */
  app_module_id?: number | string | null
  app_module_name?: string
  dynamic_show_type?: number | string
  dynamic_show_number?: number | string
  /** Text of the medical-review notice, shown when the switch is "1". */
  title?: string
  vide_document_switch?: number | string
  app?: unknown
  app_store_url?: string
  system?: { resource_url?: string }
}

export const StartupInfo = defineRecord<{ data: StartupData | null }>('StartupInfo', { data: null })
