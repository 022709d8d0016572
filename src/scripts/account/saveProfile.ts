import { myClient } from '@/services/api/myClient'
import { changeUser } from './changeUser'

type ProfileFields = NonNullable<Parameters<typeof myClient.updatePersonalInfo>[0]>

/** Changes these fields of the signed-in user. False when the service did not, and the user was told why. */
export const saveProfile = async (fields: ProfileFields): Promise<boolean> =>
  Boolean(await changeUser(myClient.updatePersonalInfo(fields)))
