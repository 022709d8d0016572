import { Regex } from '@/packages/utils/regex'
import type { CustomApplyField } from '@/services/models/home/activity/activity'

export interface Enrolment {
  name: string
  gender: string
  phone: string
  /** What was typed for each of the activity's own fields, in their order. */
  custom: string[]
}

/** The first thing that keeps the form from being sent, in words for the user. */
export function enrolmentFault(form: Enrolment, fields: readonly CustomApplyField[]): string | undefined {
  if (Regex.isEmpty(form.name)) return '姓名不能为空'
  if (Regex.isEmpty(form.phone)) return '手机号码不能为空'
  if (!Regex.isPhoneNumber(form.phone)) return '手机号码格式错误'
  const empty = fields.find((_field, place) => Regex.isEmpty(form.custom[place]))
  return empty && `${empty.title}不能为空`
}

/** The answers to the activity's own fields as the service takes them; an activity may have none. */
export const customAnswers = ({ custom }: Enrolment, fields: readonly CustomApplyField[]) =>
  fields.length > 0
    ? fields.map(({ id }, place) => ({ activity_apply_fields_id: id, value: custom[place] ?? '' }))
    : null
