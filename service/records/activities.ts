/*
 * Turns activities into the records that are sent out, with dates counted from the current day so
 * that they move along with the clock. Preparing a world yields a function that maps one activity
 * at a time; the enrolled view spreads that same record and adds to it.
 */
import type { Activity } from '../content/activities.ts'
import { spread } from '../content/catalog.ts'
import { picture } from '../pictures/address.ts'
import type { World } from '../state/world.ts'

const hour = 3600
const links: Record<string, (id: number) => string> = {
  form: (id) => `/enroll_activity?activityId=${id}`,
  web: (id) => `/service/share/activity/${id}`,
}

export const joinedOf = ({ marks }: World, { id, joined }: Activity): number =>
  joined + marks.count('activity', id)

export function activityFor(world: World) {
  // The clock counts seconds and Date milliseconds, hence the factor both ways. Midnight is local
  // and fixed once here, so a mapper kept overnight would still use the old day.
  const today = new Date(world.now() * 1000).setHours(0, 0, 0, 0) / 1000
  return (activity: Activity) => {
    const { id, name, art, price, opens } = activity
    // Two days ahead at hour 9 is 57 hours after midnight.
    const start = today + (activity.days * 24 + activity.hour) * hour
    return {
      id,
      status: 1,
      name,
      summary: activity.summary,
      logo_url: picture('wide', art, id),
      address: activity.place,
      outer_href: links[opens]?.(id) ?? '',
      start_time: start,
      over_time: start + ((activity.lasting - 1) * 24 + activity.hours) * hour,
      is_free: price ? 0 : 1,
      price: price ? `￥${price}` : '',
      can_join_num: activity.places,
      joined_num: joinedOf(world, activity),
      success_joined_num: joinedOf(world, activity),
      share_num: spread(id, 12, 900) + world.sharesOf('activity', id),
      custom_apply_fields: activity.asked.map((title, index) => ({
        id: id * 10 + index,
        activity_id: id,
        title,
        type: 'text',
      })),
      created_time: today - 20 * 24 * hour,
      updated_time: today - 10 * 24 * hour,
    }
  }
}

/** An activity as those who have enrolled see it. They show the same code at the door however often they enrol. */
export function enrolmentFor(world: World, user: number) {
  // Activity 12 and user 34567 give the code 124567.
  const show = activityFor(world)
  return (activity: Activity) => ({
    ...show(activity),
    apply_code: String(activity.id * 10_000 + (user % 10_000)),
    updated_time: world.marks.time('activity', user, activity.id),
  })
}
