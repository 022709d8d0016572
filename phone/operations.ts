/*
 * Turns what one page asks into calls on the parts of the phone. `Phone.connect` makes a set for
 * the page and hands it to the page's line. The names of the page's window and frame are bound in,
 * so that many requests without a name mean the page itself. Calls of native modules take a longer
 * way: they are recorded, may get a fixed answer from the settings, and otherwise go to the
 * module.
 */
import type { PhoneOperations } from '@/packages/shell/phone_binding'
import { part } from './body'
import { sendEvent, watchBottom } from './events'
import { files } from './files'
import { call, openApp } from './other_apps'
import type { Page } from './page'
import type { Phone } from './phone'
import { pickPicture } from './pick_picture'
import { credentials, globalData, preferences } from './store'

/** What one page can ask of the phone. */
export function operationsFor(page: Page, phone: Phone): PhoneOperations {
  const { body, windows, dialogs, network, permissions, settings } = phone
  const { windowName, frameName } = page
  // Looked up at each call, because the window may have closed since. Requests about frames then
  // do nothing, and `frameHistoryBack` answers with false.
  const frames = () => windows.find(windowName)?.frames
  const closeApp = async (silent: boolean) => {
    // Dialogs give the position of the chosen button: 0 is 退出, and anything else keeps the app
    // open.
    const agreed = silent || (await dialogs.ask({ title: '退出应用？', buttons: ['退出', '取消'] })) === 0
    if (agreed) phone.close()
  }

  return {
    identity: () => ({ windowName, frameName }),
    pageParam: () => page.pageParam(),

    getGlobalData: globalData.read,
    setGlobalData: globalData.write,
    getPreference: preferences.read,
    setPreference: preferences.write,
    getCredential: credentials.read,
    setCredential: credentials.write,

    sendEvent: (name, payload) => sendEvent(windows.pages, name, payload),
    listen: (name, receive, extra) => {
      // One receiver per name: listening again replaces the earlier one.
      page.listeners.set(name, receive)
      if (name === 'scrolltobottom') watchBottom(page, Number(extra?.threshold ?? 0), receive)
    },
    unlisten: (name) => void page.listeners.delete(name),
    runScript: ({ name, frameName: frame = '', script }) => {
      const target = windows.pagesOf(windows.find(name)).find((each) => each.frameName === frame)
      // The target is picked now but may have left when the task runs; `enter` then skips the
      // script, as it does for web pages.
      phone.post(() => target?.enter((view) => view.eval(script)))
    },

    openWindow: (request) => windows.open(request),
    // Without a name, or without any request, the page closes its own window.
    closeWindow: ({ name = windowName, animation } = {}) => windows.close(name, animation),
    closeToWindow: ({ name, animation }) => windows.closeTo(name, animation),
    windows: () => windows.names.map((name) => ({ name })),
    windowHeight: () => part('screen').clientHeight,
    safeArea: () => ({ top: settings.top, bottom: settings.bottom }),

    openFrame: (request) => frames()?.open(request),
    closeFrame: ({ name = frameName } = {}) => frames()?.close(name),
    setFrameRect: ({ name = frameName, rect }) => frames()?.setRect(name, rect),
    bringFrameToFront: ({ name = frameName } = {}) => frames()?.raise(name),
    sendFrameBehind: ({ name = frameName, behind }) => frames()?.lower(name, behind),
    // Slides the calling page's own frame; unlike its neighbours, it takes no name.
    slideFrame: ({ x, duration }, done = () => {}) => frames()?.slide(frameName, x, duration, done),
    frameHistoryBack: ({ name }, done) => done({ status: frames()?.historyBack(name) ?? false }),
    watchFrameClient: ({ name }, listener) => frames()?.watchClient(name, listener),
    openFrameGroup: (request, onChange = () => {}) => frames()?.openGroup(request, onChange),
    setFrameGroupIndex: ({ name, index, scroll = false }) => frames()?.showInGroup(name, index, scroll),

    closeApp: ({ silent }) => void closeApp(silent),
    removeLaunchView: (options) => body.removeLaunchView(options),
    setStatusBar: (options) => body.setStatusBar(options),
    setScreenOrientation: (options) => body.setOrientation(options),
    clearCache: (done) => void files.clearCache().then(done),
    openApp: ({ url }) => void openApp(dialogs, url),
    call: ({ number }) => void call(dialogs, number),
    deviceFacts: () => phone.facts,

    toast: (options) => dialogs.toast(options),
    alert: ({ title, msg }, callback) =>
      void dialogs.ask({ title, msg, buttons: ['确定'] }).then(() => callback?.({ status: true })),
    // Pages count buttons from 1, dialogs from 0: the second button has position 1 and arrives as
    // `buttonIndex` 2.
    confirm: ({ title, msg, buttons }, callback) =>
      void dialogs.ask({ title, msg, buttons }).then((position) => callback?.({ buttonIndex: position + 1 })),
    showProgress: (options) => dialogs.showProgress(options),
    hideProgress: () => dialogs.hideProgress(),

    http: (options, callback) => void network.send(options, callback),
    cancelHttp: ({ tag }) => network.cancel('http', tag),
    download: (options, callback) => network.download(options, callback),
    cancelDownload: ({ url }) => network.cancel('download', url),
    // Stores nothing: the page gets the address that it gave.
    cacheImage: ({ url }, callback) => callback({ url }),
    getPicture: (_options, callback) => pickPicture(phone.tools, (data) => callback({ data })),

    permission: (name) => permissions.state(name),
    requestPermission: (name, callback) => void permissions.request(name).then(callback),

    // Gives the names of a module's operations, or undefined for one that this phone doesn't
    // carry, such as `iap` where the system isn't iOS.
    moduleOperations: (name) => {
      const module = phone.modules[name]
      return module && Object.keys(module)
    },
    useModule: (name, operation, params = {}, callback = () => {}) => {
      // Recorded before anything is decided, so calls with a fixed answer and calls of absent
      // modules are listed, too.
      phone.moduleCalls.push({ module: name, operation, params })
      // Keyed by module and operation: with an entry for `wxPlus.auth`, that call is answered from
      // here, and the module never asks the user. Without an entry, an unknown module or operation
      // is passed over, and the callback isn't called.
      const fixed = settings.answers[`${name}.${operation}`]
      if (fixed) callback(fixed.result, fixed.error)
      // Only text has crossed the line: the page's types hold it to the contract.
      else phone.modules[name]?.[operation]?.(params as never, callback, page)
    },
  }
}
