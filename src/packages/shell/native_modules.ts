import type { Rect, ShellCallback } from './contract'

/**
 * Takes one record, or nothing, and answers once. What succeeds answers with a result, whose `status` is true if it has one.
 * Whatever fails answers with an error, also where it reports: without one, pages take a result for a success.
 * Any error will do, and nobody is shown what it contains, unless it is said below. Pages wait for the answer: only a user
 * who leaves another app half-way, such as WeChat, may go untold.
 *
 * Paths begin with a root, as in `fs://`, or with the directory that `DeviceFacts.directories` names for it. Folders that
 * are missing are made.
 */
export type NativeOperation<Params = void, Result = Done> = (
  params: Params,
  callback?: ShellCallback<Result>,
) => void

/** Answers not once, but each time there is something to tell. */
type Reporting<Params, Report> = NativeOperation<Params, Report>

export type Done = { status: boolean }

/**
 * The native modules, by the names under which pages ask for them. A phone may lack any of them: what needs it then mostly
 * does nothing, without a word. One that it carries has all operations named here. Pages also call these on their own,
 * without the module as `this`. The ids and keys that other companies have given to the app are the shell's to know, unless
 * an operation takes them.
 */
export interface NativeModules {
  // Accounts and sharing.

  /** Login with the number that the phone's carrier knows. */
  ShanYan: {
    checkEnvAvailable: NativeOperation<void, { success: boolean }>
    /**
     * Shows the carrier's own screen, which closes by itself. The token is for the service. An error of `code` 3 and `type`
     * "other" means that the user wants to log in another way; after any other the app says that the phone can't do this.
     * So nothing is answered when the user just leaves the screen.
     */
    getLoginToken: NativeOperation<CarrierTheme, { token: string }>
  }
  wxPlus: {
    isInstalled: NativeOperation<void, { installed: boolean }>
    auth: NativeOperation<Record<string, never>, Done & { code: string }>
    shareWebpage: NativeOperation<SharedPage & WeChatScene>
    shareImage: NativeOperation<{ contentUrl: string; thumb?: string } & WeChatScene>

    // No page asks for these so far.
    getToken: NativeOperation<{ code: string }, Done & { accessToken: string; openId: string }>
    getUserInfo: NativeOperation<{ accessToken: string; openId: string }, Done & Record<string, unknown>>
  }
  QQPlus: {
    /** `status` tells whether it is. */
    installed: NativeOperation
    login: NativeOperation<void, Done & { openId: string; accessToken: string }>
    /** `imgUrl` may be a web address on Android only. */
    shareNews: NativeOperation<{ url: string; title: string; description: string; imgUrl: string } & QQPlace>
    shareImage: NativeOperation<{ imgPath: string } & QQPlace>
    /** `info` is JSON text. No page asks for this so far. */
    getUserInfo: NativeOperation<void, Done & { info: string }>
  }
  weiboPlus: {
    shareWebPage: NativeOperation<SharedPage>
    shareImage: NativeOperation<{ imageUrl: string }>
  }
  /** Asked on iPhones only. */
  Apple: {
    /** A login needs all but the name, which comes at the user's first one only, and only if they agree. */
    login: NativeOperation<
      void,
      Done & {
        authInfo?: { user?: string; authorizationCode?: string; fullName?: { nickname?: string } | null }
      }
    >
    getAuthticationState: NativeOperation<{ user: string }, Done & { state: AppleCredentialState }>
    /** No page asks for this so far. */
    observeAppleSignInState: Reporting<void, Record<string, unknown>>
  }

  // Payments. iPhones are offered Apple's store alone: other things are paid with the gold beans that it sells.

  wxPayPlus: {
    /** Takes the pay data as the service has sent it, where `wxPlus.isInstalled`. Any failure counts as not paid. */
    payOrder: NativeOperation<object>
  }
  aliPayPlus: {
    /**
     * `orderInfo` is the pay data as the service has sent it. 9000: paid, 4000: failed, 5000: asked twice, 6001: cancelled.
     * After 8000, 6002 and 6004 nobody knows: the service is asked. Anything else, also an error, counts as not paid.
     */
    payOrder: NativeOperation<{ orderInfo: unknown }, { code?: number | string }>
  }
  /** Apple's store, on iPhones only. */
  iap: {
    /**
     * Tells all pages that listen of every change. A sale that is not finished it tells each new listener again, also after
     * the app was started anew: money would be lost otherwise.
     */
    setTransactionListener: Reporting<{ autoFinishTransaction: false }, StoreEvent>
    /** The outcome comes to the listeners. It fails only if the purchase can't even begin, as without a product. */
    purchase: NativeOperation<{ productId: string | undefined }>
    finishTransaction: NativeOperation<{ transactionId: string }>
  }

  // Messages.

  ajpush: {
    /** Pages carry out at once what it tells. So a message with a link is told only once the user has tapped it. */
    setListener: Reporting<void, PushMessage>
    /** -1 takes all of the app's notifications away. */
    clearNotification: NativeOperation<{ id: number }>
    setBadge: NativeOperation<{ badge: number }>
    onResume: NativeOperation
    /** 0 means that the service now reaches this phone by the alias. Anything else is tried once more. */
    bindAliasAndTags: NativeOperation<{ alias: string }, { statusCode: number }>
  }
  /** The chat with the customer service. */
  meiQia: {
    initMeiQia: NativeOperation<{ appkey: string }>
    setTitleColor: NativeOperation<{ color: string }>
    setTitleBarColor: NativeOperation<{ color: string }>
    /** Who is asking, in words for whoever answers. */
    setClientInfo: NativeOperation<{
      name: string
      address: string
      avatar: string
      tel: string
      gender: string
    }>
    setLoginCustomizedId: NativeOperation<{ id: string }>
    /** Opens the chat over the app. */
    show: NativeOperation<{ showAvatar: boolean }>
  }

  // Pictures and films.

  UIAlbumBrowser: {
    /** Closes by itself. */
    open: NativeOperation<AlbumRequest, AlbumAnswer>
    /**
     * After "nextStep" the picker stays open until it is closed; otherwise it closes by itself. A picture that was chosen
     * alone comes by its `originalPath` and nothing else, ready to read.
     */
    imagePicker: NativeOperation<AlbumRequest, AlbumAnswer>
    closePicker: NativeOperation
    /** These two copy out of an iPhone's album, and answer the copies' paths. */
    batchTransPath: NativeOperation<{ path: string[] }, { path: string | string[] }>
    transVideoPath: NativeOperation<{ path: string }, Done & { albumVideoPath: string }>
  }
  weChatCamera: {
    /** A user who leaves the camera may go untold. */
    record: NativeOperation<CameraRequest, CameraShot>
  }
  /** Cuts a part out of a picture: the user moves the picture beneath a box. */
  FNImageClip: {
    /** Fails where the picture can't be read. The page's window may still be on its way in. */
    open: NativeOperation<ClipRequest>
    /** Writes what lies in the box, also over the picture itself. `quality` goes from 0 to 1. */
    save: NativeOperation<
      { destPath: string; copyToAlbum: boolean; quality: number },
      Done & { destPath: string }
    >
  }
  /** Reads and draws QR codes. */
  FNScanner: {
    /** Shows the camera in the page's window, beneath its frames, until that closes. "success" brings what a code says. */
    openView: Reporting<{ autorotation: boolean }, { eventType: string; content?: string }>
    /** Has the user choose a picture of a code. `status` is false where there is none. */
    decodeImg: NativeOperation<void, Done & { content?: string }>
    encodeImg: NativeOperation<
      {
        type: 'qr_image'
        content: string
        saveToAlbum: boolean
        saveImg: { path: string; w: number; h: number }
      },
      Done & { imgPath: string }
    >
    switchLight: NativeOperation<{ status: 'on' | 'off' }>
    /** Brings back the light, too. */
    onResume: NativeOperation
    onPause: NativeOperation
  }
  imageFilter: {
    /** Pixels. */
    getAttr: NativeOperation<{ path: string }, Done & { width: number; height: number }>
    /** `scale` is a share of the size, as a number or as text; `quality` goes from 0 to 1. */
    compress: NativeOperation<{
      img: string
      scale: number | string
      quality: number
      isClarityimg: boolean
      save: PicturePlace
    }>
  }
  videoCompressor: {
    /** Reports its progress until `success` comes with the copy's path. */
    compress: Reporting<
      { source: string; options: { quality: 'medium' } },
      { success?: boolean; progress: number; path?: string }
    >
  }
  /** Stores files in the service's cloud. */
  OSSUploader: {
    /** Reports until `success`. */
    upload: Reporting<
      { bucket: string; name: string; path: string },
      { success?: boolean; eventType: 'onProgress' | 'onComplete'; progress?: number }
    >
  }
  trans: {
    /** Writes a PNG, given as base64 text without its prefix. */
    saveImage: NativeOperation<PicturePlace & { base64Str: string }>
  }

  // Sound.

  /**
   * Plays for each page one sound at a time, also behind other pages and other apps. Whatever begins to sound on the phone,
   * be it here or a film in any page, pauses what sounded before, which is told as a pause. All times are seconds.
   */
  audioStreamer: {
    /** Plays an address. One that is open already goes on from where it is, and "resume" is told even if it was playing. */
    openPlayer: NativeOperation<{ path: string }, AudioOpening>
    /** After "finished", it begins anew. */
    resume: NativeOperation
    pause: NativeOperation
    stop: NativeOperation
    seekToTime: NativeOperation<{ time: number }>
    getCurrentTime: NativeOperation<void, { current: number }>
    addEventListener: Reporting<void, { state: AudioState }>
    /** Percent, again and again while something plays. */
    addProgressListener: Reporting<void, { progress: number }>
  }
  /**
   * One small control over all windows, with a picture, a button that plays or pauses, and one that closes. The user can
   * drag it away from what it covers. Its buttons only tell of taps: pages then say what it shows.
   */
  floatModule: {
    /**
     * `rect` holds all of it. `state` 0 shows it as playing, 1 as paused. Taps are 1: the picture, which leads nowhere, 2:
     * play, 3: pause, 4: close.
     */
    openFloat: Reporting<
      { bg: string; radius: number; state: 0 | 1; avatar: string | undefined; rect: Rect },
      { clickType: 1 | 2 | 3 | 4 }
    >
    changeState: NativeOperation<{ state: 0 | 1 }>
    close: NativeOperation
  }
  /** Turns speech into text. */
  iflyRecognition: {
    /** The ids by which the speech service knows the app. */
    createUtility: NativeOperation<{ ios_appid: string; android_appid: string }>
    /** The `msg` of an error is shown. */
    record: Reporting<Recording, HeardSpeech>
    /** Ends the recording; what was said is still understood. Both of these are also called where nothing is recorded. */
    stopRecord: NativeOperation
    cancelRecord: NativeOperation
  }

  // The phone itself.

  aMapLBS: {
    /** Gets ready: each time, the place is asked for only once this has succeeded. */
    configManager: NativeOperation
    /** Where the phone is, by name and by the official code of the area. */
    singleAddress: NativeOperation<
      void,
      Done & { address: { province?: string; city?: string; district?: string; adcode: number | string } }
    >
  }
  clipBoard: {
    get: NativeOperation<void, { value?: string }>
    set: NativeOperation<{ value: string }>
  }
  /** Android only: brings the keyboard up, or takes it away. */
  softInputMgr: {
    toggleKeyboard: NativeOperation
  }
  /** Counts what users do. */
  sensorsAnalytics: {
    login: NativeOperation<{ loginId: number | string }>
    logout: NativeOperation
    track: NativeOperation<{ event: string; properties?: Record<string, unknown> }>
    trackAppInstall: NativeOperation<{ properties: Record<string, unknown> }>
  }
}

// The records that go in and come back.

/** Colours of the carrier's screen, as "#RRGGBB", and the logo on it. */
export interface CarrierTheme {
  background: string
  logo: { path: string }
  phone: { phoneColor: string; sloganColor: string }
  login: { bgColor: string; textColor: string }
  other: { textColor: string; borderColor?: string }
  privacy: { textColor: string; linkColor: string }
}

export type AppleCredentialState =
  'authorized' | 'revoked' | 'notFound' | 'transferred' | 'userIdError' | 'unknownError' | 'unsupported'

/** How the recogniser listens. */
interface Recording {
  /** Milliseconds: the longest silence before, and after, what is said. */
  vadbos: number
  vadeos: number
  /** Samples in a second. */
  rate: number
  /** 1 has the text come with punctuation, 0 without. */
  asrptt: 0 | 1
}

export interface HeardSpeech extends Done {
  /** Without words, anything but "recognize_start" and "record_end" means that nothing was understood. */
  eventType?: string
  /** All that was said, at once: half a second after they were last told words, pages search for them. */
  wordStr?: string
}

export interface StoreEvent {
  /** 0: waits in the queue, 1: sold, 2: failed or cancelled, 3: restored, 4: put off until somebody agrees. */
  state: number
  /** Both come with a sale: what has a `receipt` counts as sold, whatever its `state`. */
  receipt?: string
  transactionId?: string
}

export interface PushMessage {
  extra?: {
    /** "eliminate" logs the user out, "update" has the app load something anew, "href" opens a link. */
    type?: string
    /** What to load anew: "user" or "message". Or the link, in a record: `lanwei://…` or a web address. */
    param?: string | { href?: string } | null
    /** Further things to load anew: "userUpdate", "messageUpdate". */
    data?: { actions?: string[] }
  }
}

/** What the album shows, how much of it may be chosen, and its colours. */
export interface AlbumRequest {
  type: 'all' | 'image' | 'video'
  max: number
  /** Told to a user who chooses more. */
  alertTitle: string
  /** The longest films that are shown, in seconds. */
  videoTimeFilter: number
  isOpenPreview: boolean
  classify: boolean
  selectedAll: boolean
  rotation: boolean
  styles: {
    bg: string
    mark: { icon: string; position: string; size: number }
    nav: {
      bg: string
      titleColor: string
      titleSize: number
      cancelColor: string
      cancelSize: number
      finishColor: string
      finishSize: number
    }
  }
}

export interface AlbumItem {
  /** On iPhones a place in the album, which pages can't read until it was converted. */
  path: string
  /** Without a dot. Where pictures are shown, too, only "mp4" means a film. */
  suffix?: string
  /** Counts only without a `suffix`. */
  mediaType?: 'image' | 'video'
  /** Bytes. */
  size?: number
  /** When it was taken. */
  time?: number | string
  /** Seconds, of a film. */
  duration?: number
}

export interface AlbumAnswer {
  /**
   * Files come in the `list`, with "confirm" or "nextStep". Anything else means that the user has chosen none, unless there
   * is an `originalPath`.
   */
  eventType?: 'confirm' | 'nextStep' | 'cancel'
  list?: AlbumItem[]
  originalPath?: string
}

export interface CameraRequest {
  /** Seconds. */
  minDuration: number
  maxDuration: number
  isBackCamera: boolean
  /** Whether photos, and films, may be taken. */
  isOpenCapture: boolean
  isOpenRecord: boolean
}

/** Either a photo or a film, whose `duration` is in seconds. */
export interface CameraShot {
  /** Spelt so by the module. */
  evenType: 'capture' | 'record'
  capturePath?: string
  data?: { videoPath: string; duration?: number }
}

interface ClipRequest {
  srcPath: string
  /** The part of the frame `fixedOn` that the view takes. */
  rect: Rect
  /** The frame that the view lies over, and goes with. */
  fixedOn: string
  mode: 'image'
  highDefinition: boolean
  style: {
    /** Colour of what lies outside of the box. */
    mask: string
    /** The box, within `rect`. */
    clip: {
      x: number
      y: number
      w: number
      h: number
      borderColor: string
      borderWidth: number
      appearance: 'rectangle'
    }
  }
}

/** A picture's folder, which ends in "/", and its name there. `album` puts a copy into the phone's album, too. */
interface PicturePlace {
  imgPath: string
  imgName: string
  album: boolean
}

export interface AudioOpening extends Done {
  /** Seconds; absent where the sound has no end, as a live one. */
  duration?: number
}

/** "resume" also tells that an opened sound begins: until then it counts as loading. */
export type AudioState = 'prepare' | 'finished' | 'buffering' | 'pause' | 'resume'

/** How a web page looks where it is shared. `thumb` is a picture on the phone. */
interface SharedPage {
  title: string
  description: string
  thumb: string
  contentUrl: string
}

/** A chat, or the user's moments. */
type WeChatScene = { scene: 'session' | 'timeline' }
/** A friend, or the user's zone. */
type QQPlace = { type: 'QFriend' | 'QZone' }
