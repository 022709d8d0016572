import { expect, test, vi } from 'vitest'
import { NetworkStatusModel } from '@/globalData/networkStatus'
import { CallRemoteFunction } from '@/packages/remote-func'
import type { Shell } from '@/packages/shell'
import NetworkPop from '@/pages/popup/network_pop_frm/index.vue'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import { followConnection } from './connection'

test('the notice of a lost connection stays until there is one again', async () => {
  const { device } = testShell()
  const change = (event: string, connectionType: Shell['device']['connectionType']) => {
    testShell().use({ device: { ...device, connectionType } })
    testShell().sendEvent(event)
    return vi.waitFor(() => expect(NetworkStatusModel.val('networkType')).toBe(connectionType))
  }
  const goesOn = () => CallRemoteFunction('networkOnlineToContinue')
  const closings = () => testShell().calls('closeFrame')

  testShell().use({ windowName: 'root', frameName: '' })
  followConnection()
  await goesOn()
  await change('offline', 'none')
  mount(NetworkPop)
  await expect(goesOn()).rejects.toBeUndefined()
  await change('offline', 'unknown')
  await expect(goesOn()).rejects.toBeUndefined()
  expect(closings()).toHaveLength(0)
  await change('online', '4g')
  await goesOn()
  expect(closings()).not.toHaveLength(0)
})
