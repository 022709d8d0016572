/**
 * What the app shell offers to a page. Pages know the phone through this contract alone: the phone in `phone/` implements
 * it for the browser, and README.md says how another one does.
 *
 * Everything that crosses is copied as JSON text, so no page ever holds another page's objects. What the phone's native
 * modules do for the app stands in `native_modules.ts`. Pixels are those of CSS, and durations are milliseconds, where
 * nothing else is said.
 *
 * First start. Nothing shows, or the launch picture stays, unless all this holds:
 * - The shell opens `widget://pages/index.html` in a window named "root". This start page is blank, lies beneath all
 *   others for the whole run, opens the first of them, and then has the launch picture taken away.
 * - Pages run on while others cover them, timers included: the start page serves all others.
 * - What a page asks for has happened when the call returns, for other pages, too: a window that was just opened is among
 *   `windows`, and what was just set can be read.
 * - `windowHeight` equals the `clientHeight` of the window's own page. The tabs open once both agree.
 * - `http` answers with what the service says, whatever the status. See there.
 */
import type { NativeModules, PushMessage } from './native_modules'

export type * from './native_modules'

/** The shell's callback convention: a result record, an error record, or neither. */
export type ShellCallback<Result> = (result?: Result, error?: ShellError) => void

export interface ShellError {
  code?: number
  type?: string
  msg?: string
  statusCode?: number
  headers?: Record<string, string>
  body?: unknown
}

/** A place in the window. "auto" reaches to the window's edge, and follows it. */
export interface Rect {
  x: number
  y: number
  w: number | 'auto'
  h: number | 'auto'
}

/** Windows come in from the right, unless told otherwise, and leave as they came. Frames are just there. */
export interface Animation {
  /** "reveal" may look like "movein". */
  type: 'none' | 'movein' | 'reveal' | 'fade'
  subType?: 'from_right' | 'from_left' | 'from_bottom'
  duration?: number
}

export type PageParams = Record<string, unknown>

export interface WindowRequest {
  name: string
  /** Of a page in the app's package, as `widget://pages/main.html`. */
  url: string
  pageParam?: PageParams
  animation?: Animation
  /** Where pages are loaded as files: lets this one read others. */
  allowAccessFromFile?: boolean
  /** Whether a swipe from the edge closes the window. */
  slidBackEnabled?: boolean
}

export interface FrameRequest {
  name: string
  /** Of a page in the app's package, or of a web page. That one gets no shell: it could read the login. */
  url: string
  pageParam?: PageParams | null
  rect?: Rect
  bgColor?: string
  bounces?: boolean
  vScrollBarEnabled?: boolean
  hScrollBarEnabled?: boolean
  animation?: Animation
  allowAccessFromFile?: boolean
}

export interface FrameGroupRequest {
  name: string
  frames: FrameRequest[]
  rect?: Rect
  background?: string
  scrollEnabled?: boolean
  /** How many frames are loaded ahead; the others load when they are first shown. */
  preload?: number
}

export interface FrameGroupReport {
  index: number
}

export interface HttpOptions {
  tag: string
  /**
   * On iPhones it is encoded. On Android its query is plain text, in which only `%`, `&`, `=`, `#` and `+` are escaped: the
   * shell encodes the rest.
   */
  url: string
  method: 'get' | 'post' | 'put' | 'delete'
  headers: Record<string, string>
  /**
   * Form values and file fields, a body (a record is sent as JSON), or the path of a file to stream. Values without files go
   * out URL-encoded. Among them, a record is sent as JSON text, and a list as several values of one name. Files go out with
   * their name and content type.
   */
  data?: {
    values?: Record<string, unknown>
    files?: Record<string, string | string[]>
    body?: unknown
    stream?: string
  }
  /** Whether the answer may be an earlier one, as far as its headers allow. */
  cache: boolean
  /** Seconds. */
  timeout: number
  /** With "json", the `body` comes as the value that it stands for. */
  dataType: 'text' | 'json'
  report?: boolean
}

export interface HttpResult {
  statusCode?: number
  headers?: Record<string, string>
  body?: unknown
  /** Only with `report`: 1 comes with the answer itself, any other with `progress` in percent. */
  status?: number
  progress?: number
}

export interface DownloadOptions {
  url: string
  savePath: string
  report: boolean
  cache: boolean
  allowResume: boolean
}

export interface DownloadReport {
  /** 0 while loading, 1 when saved; anything else is a failure. */
  state: number
  percent?: number
  savePath?: string
}

/** For the album, iPhones have "photos" and Android has "storage": with both, users would be asked twice. */
export type PhonePermission = 'notification' | 'camera' | 'photos' | 'storage' | 'microphone' | 'location'

export interface PermissionState {
  name: PhonePermission
  granted: boolean
  /** The user was not asked yet. */
  undetermined?: boolean
  /** The system asks no more: on iPhones after one refusal. */
  never?: boolean
}

export type ConnectionType = 'wifi' | '2g' | '3g' | '4g' | '5g' | 'ethernet' | 'unknown' | 'none'

export interface PictureRequest {
  sourceType: 'library'
  destinationType: 'url'
  mediaValue: 'pic'
  /** Percent. */
  quality: number
  /** The picture may be fitted into this size, but never stretched. */
  targetWidth: number
  targetHeight: number
}

/** Facts of the device and the app, read at once. `connectionType` is read anew at each look. */
export interface DeviceFacts {
  readonly systemType: 'ios' | 'android'
  readonly appVersion: string
  readonly channel: string
  readonly deviceId: string
  readonly deviceModel: string
  readonly connectionType: ConnectionType
  /**
   * Where the path roots `widget://`, `fs://`, `cache://` and `box://` lie, without a slash at the end. Pages load and fetch
   * what is there as addresses: these share the pages' origin, or allow it.
   */
  readonly directories: Readonly<Record<'widget' | 'fs' | 'cache' | 'box', string>>
}

/** The events that the phone itself sends, and what comes with them. */
export interface PhoneEvents {
  /** The first is told to the pages of the window that becomes the top one, the second to those of the one that was. */
  viewappear: undefined
  viewdisappear: undefined
  /** Told to the top window's pages. If none of them listens, the key closes the window. */
  keyback: undefined
  /** The page was scrolled to its end, or as near to it as the listener's `threshold` says, in pixels. */
  scrolltobottom: undefined
  /** The user leaves the app, and comes back. */
  pause: undefined
  resume: undefined
  /** The connection comes and goes. */
  online: undefined
  offline: undefined
  /**
   * Another app has opened this one, and may have left a link in the clipboard: `lanwei://<route key>?…`, without the slash
   * of the key, and nothing else. Or a push message has, which comes along. Where this or the next one has started the app,
   * it waits until the start page has loaded.
   */
  appintent: { appParam?: { ajpush?: PushMessage } } | undefined
  /** A push message was tapped. The module `ajpush` may tell it instead. */
  noticeclicked: { value?: PushMessage } | undefined
}

export type EventListener = (payload?: unknown) => void

export interface Shell {
  /** The calling page's own window, and its frame there ("" for the window's own page). */
  readonly windowName: string
  readonly frameName: string
  /** The record that the opener handed over: a fresh copy at each call. */
  pageParam(): PageParams

  // Shared store of one run, preferences that survive restarts, protected storage for credentials. Where the phone has
  // no room left, a write of the latter two is left out, and fails for no page: the run goes on without it.
  getGlobalData(key: string): unknown
  setGlobalData(key: string, value: unknown): void
  getPreference(key: string): string
  setPreference(key: string, text: string): void
  getCredential(key: string): string
  setCredential(key: string, text: string): void

  // Named events: the phone's, and those that pages send. Such a one reaches every listening page, the sender's too, after
  // the sender's step.
  sendEvent(name: string, payload?: unknown): void
  addEventListener(name: string, listener: EventListener, extra?: Record<string, unknown>): void
  /** Without a listener, all of this page's listeners of that name end. */
  removeEventListener(name: string, listener?: EventListener): void
  /** Runs a script in another page, in that page's own time; nothing happens when it is gone. */
  runScript(target: { name: string; frameName?: string; script: string }): void

  // Windows. The Tab key reaches only what lies in front: no covered window or page, and no frame of a group that is out
  // of sight. A page that closes hears of nothing more, but runs on for a moment, so that what it sends in its last step
  // still goes out. Calls about windows and frames that aren't open any more are ignored, also those that such a page makes
  // about its own.
  /** Nothing happens if the name is taken. */
  openWindow(request: WindowRequest): void
  /** Closes the own window, or the named one. */
  closeWindow(options?: { name?: string; animation?: Animation }): void
  /** Closes every window above the named one. */
  closeToWindow(options: { name: string; animation?: Animation }): void
  /** Open windows from bottom to top. */
  windows(): { name: string }[]
  /** The phone's keyboard makes the window smaller. */
  windowHeight(): number
  /** How much of the window the phone's bars cover: pages reach beneath them, and keep this free. They ask as they open. */
  safeArea(): { top: number; bottom: number }

  // Frames of the own window. Without a name the calling frame itself is meant.
  /** One that is open already comes to the front. */
  openFrame(request: FrameRequest): void
  closeFrame(options?: { name?: string }): void
  /** Also of a frame group. */
  setFrameRect(options: { name?: string; rect: Rect }): void
  bringFrameToFront(options?: { name?: string }): void
  /** Lays the frame directly behind another one of the window. */
  sendFrameBehind(options: { name?: string; behind: string }): void
  /** Moves the calling frame sideways by `x`, from where it is, easing in and out. */
  slideFrame(options: { x: number; duration: number }, done?: () => void): void
  /** Answers whether the named frame had an earlier page to go back to. */
  frameHistoryBack(options: { name: string }, done: (result: { status: boolean }) => void): void
  /** Reports of a web page in the named frame, which may open later; state 3, once it has loaded, carries its title. */
  watchFrameClient(
    options: { name: string },
    listener: (report: { state: number; title?: string }) => void,
  ): void
  /**
   * Frames side by side, to swipe through. Reports each that is shown, also the first one, and those that a page has chosen:
   * tabs wait for that.
   */
  openFrameGroup(request: FrameGroupRequest, onChange?: (report: FrameGroupReport) => void): void
  setFrameGroupIndex(options: { name: string; index: number; scroll?: boolean }): void

  // The app.
  closeApp(options: { silent: boolean }): void
  removeLaunchView(options: { duration: number }): void
  /** "dark" means dark letters. */
  setStatusBar(options: { style: 'dark' | 'light'; color: string }): void
  /**
   * "auto" lets the screen follow the phone; otherwise it stays as it is told, however the phone is held. Anything but
   * "portrait_up" is for a film in full screen: the status bar is hidden then.
   */
  setScreenOrientation(options: { orientation: 'portrait_up' | 'auto_landscape' | 'auto' }): void
  /** Empties the app's cache; what the app keeps in preferences, credentials and files stays. */
  clearCache(done: () => void): void
  /** Leaves for the app that opens the address. Android chooses it by action and type, iOS by the address alone. */
  openApp(options: { url: string; action?: string; mimeType?: string }): void
  /** Calls a number, once the user has agreed to it. */
  call(options: { type: 'tel_prompt'; number: string }): void
  readonly device: DeviceFacts

  // Dialogs, drawn over all windows. Questions always answer: the back key counts as the last button, which refuses.
  toast(options: { msg: string; duration: number; location: 'middle' | 'bottom'; global: boolean }): void
  alert(options: { title?: string; msg?: string }, callback?: ShellCallback<{ status?: boolean }>): void
  /** `buttonIndex` counts from 1. */
  confirm(
    options: { title?: string; msg?: string; buttons: string[] },
    callback?: ShellCallback<{ buttonIndex: number }>,
  ): void
  showProgress(options: { title?: string; text?: string; modal: boolean }): void
  hideProgress(): void

  // Network and files.
  /**
   * Whatever the service answers is a result; with a status other than 2xx, it may also be an error with `statusCode` and
   * `body`. Pages show what these say, and a 403 ends the login. Any other error reads 连接错误.
   */
  http(options: HttpOptions, callback: ShellCallback<HttpResult>): void
  /** Ends it without an answer. */
  cancelHttp(options: { tag: string }): void
  download(options: DownloadOptions, callback: ShellCallback<DownloadReport>): void
  cancelDownload(options: { url: string }): void
  /** The address of a picture's local copy. It is loaded if there is none yet, despite the name "cache_only". */
  cacheImage(
    options: { url: string; policy: 'cache_only'; thumbnail: boolean },
    callback: ShellCallback<{ url?: string }>,
  ): void

  /** Lets the user pick a picture. `data` is the path of a copy, which pages write over. It is absent when none was picked. */
  getPicture(options: PictureRequest, callback: ShellCallback<{ data?: string }>): void

  // Permissions.
  /** Absent when the phone has no such permission. */
  permission(name: PhonePermission): PermissionState | undefined
  /** Has the system ask the user. Once it asks no more, this leads to the phone's settings instead. */
  requestPermission(name: PhonePermission, callback: (answer?: PermissionState) => void): void

  /** A native module by name; absent when the phone does not carry it. */
  nativeModule<Name extends keyof NativeModules>(name: Name): NativeModules[Name] | undefined
}
