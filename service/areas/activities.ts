/*
 * Serves the activities and lets a user enrol in one. An application passes its checks on name,
 * phone, answers, pictures and places before anything is recorded, and what is recorded here is a
 * mark for the user and the activity. The user's own list is read back from those marks, so both
 * endpoints depend on the same 'activity' key.
 */
import { allActivities, programme } from '../content/activities.ts'
import { detail } from '../core/endpoints.ts'
import type { Endpoints } from '../core/call.ts'
import { listOf } from '../core/fields.ts'
import { find, page } from '../core/lists.ts'
import { refuse } from '../core/refusal.ts'
import { activityFor, enrolmentFor, joinedOf } from '../records/activities.ts'
import type { World } from '../state/world.ts'

/**
 * Whether the answers belong to the activity's own fields. A form that was sent before these had loaded has none.
 */
const areAnswers = (answers: unknown[], fields: { id: number }[]): boolean =>
  answers.every((answer) => {
    // Object() turns null or undefined into an empty object, whose id becomes NaN and matches no
    // field, so such an entry is rejected instead of throwing. An id sent as '12' matches field
    // 12.
    const { activity_apply_fields_id: id } = Object(answer) as { activity_apply_fields_id?: unknown }
    return fields.some((field) => field.id === Number(id))
  })

export const activities = (world: World): Endpoints => ({
  'GET activity': (call) => page(call, allActivities, activityFor(world)),
  'GET activity/detail': detail(world, allActivities, activityFor, programme),
  'POST activity/apply': (call) => {
    const { user } = call
    const activity = find(allActivities, call.number('activity_id'))
    const { custom_apply_fields: fields } = activityFor(world)(activity)
    // Whoever is enrolled already may apply again when the activity is full: with 20 of 20 places
    // taken, a repeat passes and a newcomer is refused. This has to be read before the marks
    // change below.
    const isNew = !world.marks.flag('activity', user.id, activity.id)
    if (!call.text('name').trim()) refuse('姓名不能为空')
    if (!/^1\d{10}$/.test(call.text('phone'))) refuse('手机号码格式错误')
    if (!areAnswers(listOf(call.fields.custom_fields), fields)) refuse('报名信息与活动不符')
    if (!call.texts('images').every((file) => world.uploads.has(file))) refuse('图片已失效，请重新上传')
    if (isNew && joinedOf(world, activity) >= activity.places) refuse('报名人数已满')
    world.marks.set('activity', user.id, activity.id, false)
    world.marks.set('activity', user.id, activity.id, true)
    return enrolmentFor(world, user.id)(activity)
  },
  'GET auth/user/activity': (call) => {
    const { id } = call.user
    const enrolled = world.marks.things('activity', id).map((activity) => find(allActivities, activity))
    return page(call, enrolled, enrolmentFor(world, id))
  },
})
