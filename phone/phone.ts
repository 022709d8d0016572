import type { DeviceFacts } from '@/packages/shell/contract'
import { directories } from './addresses'
import { Dialogs } from './dialogs'
import { sendEvent } from './events'
import { lineFor } from './line'
import { createModules } from './modules'
import type { PhoneModule } from './modules/module'
import { Network } from './http'
import { operationsFor } from './operations'
import { Page } from './page'
import { Permissions } from './permissions'
import type { Settings } from './settings'
import { createTasks } from './tasks'
import { rootWindow, Windows } from './windows'

export interface ModuleCall {
  module: string
  operation: string
  params: Record<string, unknown>
}

/** The phone that runs the app's pages: its parts, and what its keys and tests can do to it. */
export class Phone {
  readonly windows: Windows
  readonly dialogs: Dialogs
  readonly permissions: Permissions
  readonly network = new Network(() => this.online)
  readonly post = createTasks()
  readonly modules: Record<string, PhoneModule>
  readonly moduleCalls: ModuleCall[] = []
  private readonly pages = new Set<Page>()

  constructor(
    readonly screen: HTMLElement,
    readonly settings: Settings,
  ) {
    const windows = document.createElement('main')
    const overlay = document.createElement('div')
    overlay.className = 'overlay'
    screen.append(windows, overlay)
    this.dialogs = new Dialogs(overlay)
    this.permissions = new Permissions(settings, this.dialogs)
    this.windows = new Windows(
      windows,
      () => settings.motion === 'on',
      (page) => this.watch(page),
    )
    this.modules = createModules({
      settings,
      dialogs: this.dialogs,
      window: ({ windowName }) => this.windows.find(windowName)?.element,
    })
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

  /** Gives the page behind a document's window its line to the phone. */
  connect(view: Window) {
    const page = [...this.pages].find((each) => each.view === view)
    if (!page) return undefined
    page.listeners.clear()
    return lineFor(page, operationsFor(page, this), this.post)
  }

  /** Raises an event of the phone itself in every page. */
  raise(name: string, payload?: unknown): void {
    sendEvent(this.windows.pages, name, payload)
  }

  /** The back key: the top window's own affair, unless none of its pages listens. */
  back(): void {
    const { top } = this.windows
    const listening = this.windows.pagesOf(top).filter((page) => page.listeners.has('keyback'))
    if (listening.length > 0) sendEvent(listening, 'keyback')
    else if (top && top.name !== rootWindow) this.windows.close(top.name)
  }

  private watch(page: Page): void {
    this.pages.add(page)
    page.element.addEventListener('load', () => {
      page.loaded = true
      this.windows.tellAppearance()
    })
  }
}
