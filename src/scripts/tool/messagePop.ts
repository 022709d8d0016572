import { ref } from 'vue'
import { ActionHandleStatus } from '@/globalData/ActionHandleStatus'
import { restFromTaps } from '@/packages/page-entry'
import { route } from '@/packages/route-func'
import { shell } from '@/packages/shell'
import { nextStamp, promisifyApi } from '@/packages/utils'
import { isOpenWindow } from '@/scripts/window/ownWindow'

/**
 * Whether the loading overlay is still needed when it comes, half a second after it was asked for: the work may have
 * ended by then, or the user left the page that would tell. A link that opens it stands for no work at all.
 */
export function isWorkOn(): boolean {
  const { openLoadingPop, closeLoadingPop, loadingWindow } = ActionHandleStatus.val()
  return isOpenWindow(loadingWindow) && Number(closeLoadingPop) < Number(openLoadingPop)
}

/** The user is being asked: a button whose work depends on the answer is not busy yet. */
export const isAsking = ref(false)

export const messagePop = {
  toast(content: string, duration?: number, location: 'middle' | 'bottom' = 'middle', global = true) {
    shell.toast({ msg: content, duration: duration || 2000, location, global })
  },

  alert: (title: string, content?: string) => promisifyApi(shell.alert)({ title, msg: content }),

  /** `buttonIndex` is 1 when the user agreed. */
  confirm: (title: string, msg?: string) =>
    promisifyApi(shell.confirm)({ title, msg, buttons: ['确定', '取消'] }),
  async agrees(title: string, msg?: string): Promise<boolean> {
    isAsking.value = true
    const answer = await messagePop.confirm(title, msg).catch(() => undefined)
    isAsking.value = false
    restFromTaps()
    return answer?.buttonIndex === 1
  },

  showProgress(title?: string, text?: string, modal = true) {
    shell.showProgress({ title, text, modal })
  },
  hideProgress: () => shell.hideProgress(),

  /**
   * Covers the top window until `closeLoading`. The overlay gives up by itself after `showStatus`
   * milliseconds (a minute unless given), or never when that is a text.
   */
  openLoading(title?: string, text?: string, modal?: boolean, showStatus?: number | string) {
    ActionHandleStatus.val('openLoadingPop', nextStamp())
    ActionHandleStatus.val('loadingWindow', shell.windowName)
    route('/model_loading', { title, text, modal, showStatus })
  },
  closeLoading() {
    ActionHandleStatus.val('closeLoadingPop', nextStamp())
  },
}
