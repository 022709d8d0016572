/*
 * Turns an entry of the route tables and the routed parameters into the request that the shell
 * gets, for windows, web pages and popups. `frameOf` and `contentOf` lay out what the table says,
 * and the routed parameters go over that, for windows through `processPageParam`. Merging makes
 * new objects and leaves the tables untouched.
 */
import type {
  Animation,
  FrameGroupRequest,
  FrameRequest,
  PageParams,
  Rect,
  WindowRequest,
} from '@/packages/shell'
import type { PopupEntry, WindowEntry } from './entry'
import type { WindowParams } from '@/scripts/window/windowParams'

const pageAddress = (path: string) => `widget://pages/${path}.html`
const wholeWindow: Rect = { x: 0, y: 0, w: 'auto', h: 'auto' }

function frameOf(key: string, entry: PopupEntry): FrameRequest {
  const name = entry.frame ?? `${key}_frm`
  return {
    name,
    url: pageAddress(`${entry.in}/${entry.page ?? name}`),
    allowAccessFromFile: entry.allowAccessFromFile,
    ...(entry.bounces && { bounces: true }),
    pageParam: { ...entry.frameParam },
  }
}

function contentOf(key: string, entry: WindowEntry): WindowParams {
  const { title, headerType, tabs } = entry
  // Stays `undefined` if the table sets none of the three, so that no empty header reaches the
  // page.
  const headerContent = title || headerType || tabs ? { title, headerType, classlyNavList: tabs } : undefined
  if (!('frames' in entry)) return { headerContent, frame: frameOf(key, entry) }
  const { group = `${key}_group`, preload, scrollEnabled } = entry
  const frames = entry.frames.map(({ name, page, pageParam }) => ({
    name,
    url: pageAddress(page),
    bgColor: '#fff',
    pageParam,
  }))
  return { headerContent, frameGroup: { name: group, preload, scrollEnabled, frames } }
}

/** Merges two lists of frames by position. The common parameters reach each frame, over its own. */
export function assignFramesParams(own: FrameRequest[], routed: FrameRequest[], common: PageParams) {
  // Going through the longer list loses no frame: one routed frame over three of the table gives
  // three, and routed frames beyond the table's are added as they are.
  const longer = routed.length > own.length ? routed : own
  return longer.map((frame, place) => ({
    ...(own[place] ?? frame),
    ...routed[place],
    pageParam: { ...own[place]?.pageParam, ...routed[place]?.pageParam, ...common },
  }))
}

/** Lays the routed parameters over the page parameters of a window, and of its frame or frames. */
export function processPageParam(own: WindowParams, routed: PageParams): WindowParams {
  // The group is taken out first; left among the common parameters, it would be copied into each
  // frame and replace the table's group.
  const { frameGroup, ...common } = routed as WindowParams
  if (own.frameGroup || frameGroup) {
    const frames = assignFramesParams(own.frameGroup?.frames ?? [], frameGroup?.frames ?? [], common)
    return {
      ...own,
      ...common,
      frameGroup: { ...own.frameGroup, ...frameGroup, frames } as FrameGroupRequest,
    }
  }
  const merged = { ...own, ...common }
  const frame = merged.frame as FrameRequest
  return { ...merged, frame: { ...frame, pageParam: { ...frame.pageParam, ...common } } }
}

/** What the shell is asked to open for a key of the tables, in a window page of `pages/header/`. */
export function windowRequest(page: string, key: string, entry: WindowEntry, routed: PageParams) {
  // Only the windows of the normal header let their opener choose how they come in.
  const animation = page === 'normal_header_win' ? (routed.animation as Animation | undefined) : undefined
  return {
    name: entry.window ?? `${key}_win`,
    url: pageAddress(`header/${page}`),
    animation: animation ?? entry.animation,
    allowAccessFromFile: entry.allowAccessFromFile,
    slidBackEnabled: false,
    pageParam: processPageParam(contentOf(key, entry), routed),
  } satisfies WindowRequest
}

/**
 * The link becomes the frame's address as it stands, so its scheme has to be checked before this
 * call.
 */
export function webPageRequest(link: string, routed: PageParams) {
  const frame = { name: 'web_page_frm', url: link }
  return {
    name: 'web_page_win',
    url: pageAddress('header/web_page_win'),
    slidBackEnabled: false,
    pageParam: processPageParam({ frame }, routed),
  } satisfies WindowRequest
}

/**
 * Routed parameters win over those of the table. The background is transparent, so the page below
 * stays visible around the popup.
 */
export function popupRequest(key: string, entry: PopupEntry, routed: PageParams): FrameRequest {
  const frame = frameOf(key, entry)
  return {
    ...frame,
    pageParam: { ...frame.pageParam, ...routed },
    bgColor: 'rgba(0,0,0,0)',
    rect: (routed.rect as Rect | undefined) ?? wholeWindow,
    animation: entry.animation ?? { type: 'none' },
  }
}
