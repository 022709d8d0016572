import { defineRecord } from '@/packages/global-data'

/** Whether the assistant button still shows its hint. */
export const ShowClickMeStatus = defineRecord('ShowClickMeStatus', { status: true })
