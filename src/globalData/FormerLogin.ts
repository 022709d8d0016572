import { defineRecord } from '@/packages/global-data'

/** Whose login ended last, and which windows it left open above the main one. */
export const FormerLogin = defineRecord('FormerLogin', { userId: '', windows: [] as string[] })
