/*
 * Builds the table of native modules for one phone. Each factory runs once per table with the same
 * tools, so what a module keeps in its closure lasts from one call to the next. The compiler holds
 * the factories to the contract, while users of the table get a looser type, since they look up
 * modules and operations by text.
 */
import type { NativeModules } from '@/packages/shell/contract'
import { aliPayPlus } from './aliPayPlus'
import { aMapLBS } from './aMapLBS'
import { ajpush } from './ajpush'
import { Apple } from './Apple'
import { audioStreamer } from './audioStreamer'
import { clipBoard } from './clipBoard'
import { floatModule } from './floatModule'
import { FNImageClip } from './FNImageClip'
import { FNScanner } from './FNScanner'
import { iap } from './iap'
import { iflyRecognition } from './iflyRecognition'
import { imageFilter } from './imageFilter'
import { meiQia } from './meiQia'
import type { ModuleOperation, ModuleTools, PhoneModule } from './module'
import { OSSUploader } from './OSSUploader'
import { QQPlus } from './QQPlus'
import { sensorsAnalytics } from './sensorsAnalytics'
import { ShanYan } from './ShanYan'
import { softInputMgr } from './softInputMgr'
import { trans } from './trans'
import { UIAlbumBrowser } from './UIAlbumBrowser'
import { weiboPlus } from './weiboPlus'
import { videoCompressor } from './videoCompressor'
import { weChatCamera } from './weChatCamera'
import { wxPayPlus } from './wxPayPlus'
import { wxPlus } from './wxPlus'

/**
 * Ties each name of the contract to a factory for that very module, so one that lacks an operation
 * doesn't compile.
 */
type Modules = { [Name in keyof NativeModules]: (tools: ModuleTools) => PhoneModule<Name> }

/**
 * A module of the contract that is missing here is a compile error, except `iap`, which depends on
 * the system.
 */
const carried = {
  aliPayPlus,
  aMapLBS,
  ajpush,
  Apple,
  audioStreamer,
  clipBoard,
  floatModule,
  FNImageClip,
  FNScanner,
  iflyRecognition,
  imageFilter,
  meiQia,
  OSSUploader,
  QQPlus,
  sensorsAnalytics,
  ShanYan,
  softInputMgr,
  trans,
  UIAlbumBrowser,
  videoCompressor,
  weChatCamera,
  weiboPlus,
  wxPayPlus,
  wxPlus,
} satisfies Omit<Modules, 'iap'>

/** Apple's own, which no other phone has. */
const onIphones = { iap } satisfies Pick<Modules, 'iap'>

/** A module as the line to the pages uses it, by texts. */
type AnyModule = Record<string, ModuleOperation<never, unknown>>

/** The native modules that this phone carries, by the names under which the app looks for them. */
export function createModules(tools: ModuleTools): Record<string, AnyModule> {
  // Spreading `false` adds nothing, so elsewhere `iap` is no key at all. The system is read here
  // only: changing it later leaves the table as it is.
  const all: Record<string, (tools: ModuleTools) => AnyModule> = {
    ...carried,
    ...(tools.settings.system === 'ios' && onIphones),
  }
  return Object.fromEntries(Object.entries(all).map(([name, create]) => [name, create(tools)]))
}
