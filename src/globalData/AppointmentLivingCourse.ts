import { defineRecord } from '@/packages/global-data'

/** The user booked a live course or cancelled the booking. */
export const AppointmentLivingCourse = defineRecord<{ timestamp: number | '' }>('AppointmentLivingCourse', {
  timestamp: '',
})
