import { from, Mappable, number, or, text, type ViewOf } from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { imageOf } from '@/services/models/fields'

/** An activity that the user has enrolled in, with the code to show there. */
export const myActivityRegisterModel = new Mappable({
  id: number,
  title: from('name', text),
  image: from('logo_url', imageOf('o')),
  enrollTime: from('updated_time', dateOf('YYYY-MM-DD')),
  enrollNum: from('success_joined_num', number),
  applyCode: or('123456789'),
})
export type ActivityRegister = ViewOf<typeof myActivityRegisterModel>
