import { onMounted, shallowReactive } from 'vue'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { holdLoading, restFromTaps } from '@/packages/page-entry'
import { answerOpener } from '@/packages/remote-callback'
import {
  routeForAnswer,
  routeParams,
  type ParamsOf,
  type Received,
  type RouteKeys,
  type RoutePath,
} from '@/packages/route-func'
import { shell } from '@/packages/shell'
import { isObject, pause } from '@/packages/utils'
import { openLogin } from '@/scripts/account/login'
import { onLogin, onLogout } from '@/scripts/account/userChange'
import { messagePop } from '@/scripts/tool/messagePop'
import { isOpenWindow } from '@/scripts/window/ownWindow'
import { closeByBackKey } from './backKey'

interface PopupRules {
  /** When the panel comes in: milliseconds after the page shows, or once what it needs has been loaded. */
  opensAfter?: number | Promise<unknown>
  /** From the start of closing until the frame is gone. */
  closeAfter?: number
  /** The same after an answer, where it takes longer. */
  closeAfterAnswer?: number
  /** Several answers: the popup stays open until it is told to close. */
  answersOften?: boolean
  /** A choice that nobody waits for closes the popup all the same. */
  worksAlone?: boolean
  /** Opens the loading overlay while it works. Closing the popup closes that too, since nobody else would. */
  coversPage?: boolean
  /** The popup does not take the back key: the window closes it, or may be left while it is open. */
  leavesBackKey?: boolean
  /** Of no use without a login: when that ends, it closes, and a new login opens. */
  needsLogin?: boolean
  /** Asked when the popup has come, half a second after it was called: its user may have moved on. */
  isWanted?: () => boolean
}

/** Until a toast about a failure has been read. */
const failureTime = 1000
/** How long the sheet stays under the page that it handed its work to. */
const passOnTime = 300

type Key = keyof RouteKeys

export interface Popup<Of extends Key = Key> {
  readonly params: Received<RouteKeys[Of]>
  readonly open: boolean
  readonly closing: boolean
  /** Closes without an answer. */
  close(): void
  /** The same once the toast has been read that tells why the popup is of no use. */
  closeAfterToast(): Promise<void>
  /** Answers the opener and closes. Tells whether the answer was taken: there is one for each opening. */
  answer(value?: unknown): boolean
  /**
   * Keeps the popup open, whatever its user taps, until the returned function is called: for what must not be left
   * before it is known how it ends.
   */
  hold(): () => void
  /** Lets another page answer the opener. */
  passOn<Path extends RoutePath>(path: Path, params: ParamsOf<Path>): void
}

/**
 * The life of a popup's page: shows it when it is mounted, lets it answer once, and closes it. Name the key of its
 * route to read its parameters: `usePopup<'share_pop'>()`.
 */
export function usePopup<Of extends Key = Key>(rules: PopupRules = {}): Popup<Of> {
  const { opensAfter = 0, closeAfter = 300, answersOften = false, worksAlone = false } = rules
  const { closeAfterAnswer = closeAfter } = rules
  const giveBackKey = rules.leavesBackKey ? undefined : closeByBackKey()
  const show = holdLoading()
  let answered = false
  let isHeld = false
  let couldGoBack = true
  let isOver = false

  function release() {
    if (isHeld) KeyBackStatus.val('canBack', couldGoBack)
    isHeld = false
    if (isOver) popup.close()
  }

  const popup = shallowReactive({
    params: routeParams<Of>(),
    open: opensAfter === 0,
    closing: false,
    close() {
      if (popup.closing || isHeld) return
      popup.closing = true
      giveBackKey?.()
      if (rules.coversPage) messagePop.closeLoading()
      setTimeout(() => shell.closeFrame(), answered ? closeAfterAnswer : closeAfter)
    },
    async closeAfterToast() {
      await pause(failureTime)
      popup.close()
    },
    answer(value?: unknown) {
      if (popup.closing || answered) return false
      if (!answerOpener(value) && !worksAlone) return false
      if (!answersOften) {
        answered = true
        popup.close()
      }
      return true
    },
    hold() {
      if (!isHeld) {
        couldGoBack = KeyBackStatus.val('canBack')
        isHeld = true
        KeyBackStatus.val('canBack', false)
      }
      return release
    },
    passOn<Path extends RoutePath>(path: Path, params: ParamsOf<Path>) {
      if (popup.closing || answered) return
      answered = true
      routeForAnswer(path, params, shell.pageParam().callback)
      setTimeout(popup.close, passOnTime)
    },
  })

  // This may be a popup of the main window, which stays open when another user logs in.
  onLogin((isAnother) => isAnother && popup.close())
  if (rules.needsLogin) {
    onLogout(() => {
      isOver = true
      // Whoever still chooses would see the popup go without a word. What it has asked for itself opens the login, too.
      if (!isHeld && !popup.closing) openLogin(0)
      popup.close()
    })
  }

  onMounted(() => {
    // The window that asked may have closed, and the popup come to another one, where nobody waits for it.
    const { callback } = shell.pageParam()
    const isLeft = isObject(callback) && 'name' in callback && !isOpenWindow(callback.name)
    if (isLeft || rules.isWanted?.() === false) {
      giveBackKey?.()
      return shell.closeFrame()
    }
    show()
    const open = () => {
      popup.open = !popup.closing
      restFromTaps()
    }
    if (typeof opensAfter !== 'number') void opensAfter.then(open)
    else if (!popup.open) setTimeout(open, opensAfter)
  })
  return popup
}
