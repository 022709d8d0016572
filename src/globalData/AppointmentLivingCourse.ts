import { defineSignal } from '@/packages/global-data'

/** The user booked a live course or cancelled the booking. */
export const AppointmentLivingCourse = defineSignal('AppointmentLivingCourse')
