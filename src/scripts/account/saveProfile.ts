import { submit } from '@/scripts/request/call'
import { myClient } from '@/services/api/myClient'
import { updateUserStatus } from './login'

type ProfileFields = NonNullable<Parameters<typeof myClient.updatePersonalInfo>[0]>

/** Changes these fields of the signed-in user. False when the service did not, and the user was told why. */
export async function saveProfile(fields: ProfileFields): Promise<boolean> {
  if (!(await submit(myClient.updatePersonalInfo(fields)))) return false
  updateUserStatus()
  return true
}
