import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import type { Id } from '@/packages/mappable'
import { stepCount } from '@/scripts/list/patch'
import { performAction, type ThingAction } from '@/scripts/request/performAction'
import { homeClient } from '@/services/api/homeClient'

/** What a booking changes in a live. */
interface Booked {
  id?: Id
  appointStatus?: number
  showReservationNum?: number
}

export interface BookingRules extends Pick<ThingAction<unknown>, 'signals' | 'toasts' | 'login' | 'overlay'> {
  /**
   * Shows the change of one live: that of `pagedList`, or one like it. False when the page has it no longer. Pages that
   * load the live anew after their own signal need none.
   */
  patch?(id: Id, change: (live: Readonly<Booked>) => Booked): unknown
}

export const bookingToasts = ['预约成功', '已取消预约'] as const

/** How lists of lives book: a toast says so, and other pages that show the live load it anew. */
export const listedBooking = { toasts: bookingToasts, signals: [AppointmentLivingCourse] } as const

/** Has a user reminded of a live, or no longer. It asks for the login first, unless told not to. */
export function bookLive(
  { id, appointStatus }: { id: Id; appointStatus?: unknown },
  { patch, ...rules }: BookingRules,
): void {
  performAction({
    login: true,
    ...rules,
    undo: Number(appointStatus) === 1,
    requests: [homeClient.attentionLiveCourse, homeClient.cancelAttentionLiveCourse],
    params: { id },
    apply: (flag, step) =>
      // A live that was loaded anew meanwhile has the new status already, and is counted.
      patch?.(id, ({ appointStatus: now, showReservationNum = 0 }) =>
        now === flag ? {} : { appointStatus: flag, showReservationNum: stepCount(showReservationNum, step) },
      ),
  })
}
