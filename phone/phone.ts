import type { DeviceFacts, PushMessage } from '@/packages/shell/contract'
import type { PhoneLine } from '@/packages/shell/phone_binding'
import { directories } from './addresses'
import { keepCall, takeCall, type AppCall } from './app_calls'
import { Body, part } from './body'
import { Covers } from './covers'
import { Dialogs } from './dialogs'
import { sendEvent } from './events'
import { mouseAsFinger } from './finger'
import { watchFingers } from './fingers'
import { Network } from './http'
import { lineFor } from './line'
import { lookAt, missingNotice } from './missing'
import { createModules } from './modules'
import { deliverPush } from './modules/ajpush'
import { copyText } from './modules/clipBoard'
import type { ModuleTools } from './modules/module'
import { operationsFor } from './operations'
import type { Page } from './page'
import { Permissions } from './permissions'
import type { Settings } from './settings'
import { Sound } from './sound'
import { createTasks } from './tasks'
import { rootWindow, Windows } from './windows'

export interface ModuleCall {
  module: string
  operation: string
  params: Record<string, unknown>
}

/** The phone that runs the app's pages: its parts, and what its keys and tests can do to it. */
export class Phone {
  readonly body: Body
  readonly windows: Windows
  readonly covers: Covers
  readonly dialogs = new Dialogs(part('overlay'))
  /** What is asked outside of the app: it lies over the home screen, too. */
  readonly prompts = new Dialogs(part('prompts'))
  readonly permissions: Permissions
  readonly network = new Network(() => this.online)
  readonly sound = new Sound()
  readonly post = createTasks()
  readonly tools: ModuleTools
  readonly modules: ReturnType<typeof createModules>
  /** Every use of a native module so far. */
  readonly moduleCalls: ModuleCall[] = []

  constructor(readonly settings: Settings) {
    this.body = new Body(settings)
    this.covers = new Covers(part('top'), settings)
    this.permissions = new Permissions(settings, this.dialogs)
    this.windows = new Windows(part('windows'), settings, (page) => void this.pageLoaded(page))
    this.tools = {
      settings,
      dialogs: this.dialogs,
      online: () => this.online,
      sound: this.sound,
      http: (options, answer) => void this.network.send(options, answer),
      top: part('top'),
      window: ({ windowName }) => this.windows.find(windowName)?.element,
      cover: (view, leave) => this.covers.show(view, leave),
    }
    this.modules = createModules(this.tools)
  }

  get facts(): DeviceFacts {
    const { system, version, channel, device, model, connection } = this.settings
    return {
      systemType: system,
      appVersion: version,
      channel,
      deviceId: device,
      deviceModel: model,
      connectionType: navigator.onLine ? connection : 'none',
      directories,
    }
  }

  get online(): boolean {
    return !['none', 'unknown'].includes(this.facts.connectionType)
  }

  /** Changes settings while the phone runs; pages hear of a connection that comes or goes. */
  set(changes: Partial<Settings>): void {
    const { online } = this
    Object.assign(this.settings, changes)
    if (this.online !== online) this.raise(this.online ? 'online' : 'offline')
  }

  /**
   * Gives the page behind a document's window its line to the phone. A web page gets none, not even where it has
   * led on to a page of the app: that one would act on what a stranger's address tells it.
   */
  connect(view: Window): PhoneLine | undefined {
    const page = this.windows.pages.find((each) => each.view === view)
    if (!page || page.history) return undefined
    page.element.inert = false
    page.listeners.clear()
    page.enter(watchFingers)
    page.enter(mouseAsFinger)
    page.enter((own) => this.sound.hear(own))
    return lineFor(page, operationsFor(page, this), this.post)
  }

  /** Raises an event of the phone itself in every page. */
  raise(name: string, payload?: unknown): void {
    sendEvent(this.windows.pages, name, payload)
  }

  /**
   * The back key: answers a dialog or leaves what covers the app, else it is the top window's own affair if its pages
   * listen. The home screen stays.
   */
  back(): void {
    if (this.prompts.back() || this.body.isAtHome || this.dialogs.back() || this.covers.back()) return
    const { top } = this.windows
    if (!top) return
    const pages = this.windows.pagesOf(top)
    const missing = pages.findLast((page) => page.missing && top.frames.isPopup(page))
    const listening = pages.filter((page) => page.listeners.has('keyback'))
    if (missing) top.frames.close(missing.frameName)
    else if (listening.length > 0) sendEvent(listening, 'keyback')
    else this.windows.close(top.name)
  }

  /** Opens the app from another one, which leaves a link in the clipboard. */
  openLink(link: string): void {
    copyText(link)
    this.callApp({ name: 'appintent', payload: { appParam: {} } })
  }

  /** Opens the app by a notification that bears a link. */
  openNotice(href: string): void {
    const value = { extra: { type: 'href', param: { href } } }
    this.callApp({ name: 'noticeclicked', payload: { value } })
  }

  push(message: PushMessage): void {
    deliverPush(message)
  }

  /** Shows the home screen. What the phone plays for a page goes on; pages themselves fall silent. */
  leaveApp(): void {
    this.body.showHome()
    this.raise('pause')
    // After the pages have heard of it: they may hand over what they play.
    this.post(() => this.sound.silencePages())
  }

  /** Ends the app. */
  close(): void {
    this.windows.closeAll()
    this.body.showHome()
  }

  /** Leads from the home screen back to where the user was, or starts the app again after it was closed. */
  enterApp(): void {
    if (!this.windows.top) return location.reload()
    if (!this.body.isAtHome) return
    this.body.leaveHome()
    this.raise('resume')
  }

  /** The user goes to another tab of the browser, or comes back. An app in the background misses nothing by it. */
  followTab(): void {
    if (!this.body.isAtHome) this.raise(document.hidden ? 'pause' : 'resume')
  }

  /** Brings the app to the front with word of what it is to open; one that was closed hears it once it has started. */
  private callApp(call: AppCall): void {
    if (this.windows.top) this.raise(call.name, call.payload)
    else keepCall(call)
    this.enterApp()
  }

  private async pageLoaded(page: Page): Promise<void> {
    page.loaded = true
    page.element.inert = false
    const call = page.windowName === rootWindow && takeCall()
    if (call) this.raise(call.name, call.payload)
    page.history?.loaded()
    this.windows.tellAppearance()
    const { missing, title } = await lookAt(page)
    page.missing = missing
    const frames = this.windows.find(page.windowName)?.frames
    if (!missing) return frames?.reportLoad(page, title)
    const isStart = page.windowName === rootWindow
    if (isStart) this.body.removeLaunchView({ duration: 0 })
    const canClose = !isStart && !frames?.isInGroup(page)
    page.element.after(missingNotice(canClose ? () => this.back() : undefined))
  }
}
