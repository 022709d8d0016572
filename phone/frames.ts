/*
 * Keeps what a window lays over its own page, as single frames and as groups to swipe through, in
 * two maps by name. Opening makes the pages, puts them into a positioned element and hands that to
 * the shared `Layers`, which settles what lies in front and where the keyboard may go. Later calls
 * find the element by its name, and change nothing when no such frame or group is open.
 */
import type {
  FrameGroupReport,
  FrameGroupRequest,
  FrameRequest,
  Rect,
  Shell,
} from '@/packages/shell/contract'
import { play } from './animation'
import { FrameGroup } from './frame_group'
import { Layers } from './layers'
import type { Page } from './page'
import type { Settings } from './settings'

interface Frame {
  page: Page
  element: HTMLElement
  /** How far the frame has been slid sideways. */
  slid: number
}

type ClientListener = Parameters<Shell['watchFrameClient']>[1]

export interface PageMaker {
  (frameName: string, url: string, params: FrameRequest['pageParam']): Page
}

/**
 * An `auto` length reaches to the far edge of the containing box: with x at 20 the width becomes
 * `calc(100% - 20px)`, and so follows when that box changes its size.
 */
function place(element: HTMLElement, rect: Rect): void {
  const size = (length: number | 'auto', offset: number) =>
    length === 'auto' ? `calc(100% - ${offset}px)` : `${length}px`
  Object.assign(element.style, {
    left: `${rect.x}px`,
    top: `${rect.y}px`,
    width: size(rect.w, rect.x),
    height: size(rect.h, rect.y),
  })
}

const whole: Rect = { x: 0, y: 0, w: 'auto', h: 'auto' }

/** The frames and frame groups that lie over one window's page. */
export class Frames {
  /**
   * The map keeps the order of opening, on which `isPopup` relies. When the first frame closes,
   * the next oldest takes its part.
   */
  private readonly frames = new Map<string, Frame>()
  private readonly groups = new Map<string, FrameGroup>()
  private readonly clients = new Map<string, ClientListener>()
  private readonly layers: Layers

  constructor(
    host: HTMLElement,
    private readonly makePage: PageMaker,
    private readonly settings: Pick<Settings, 'motion'>,
  ) {
    this.layers = new Layers(host)
  }

  get pages(): Page[] {
    const grouped = [...this.groups.values()].flatMap((group) => group.pages)
    return [...[...this.frames.values()].map((frame) => frame.page), ...grouped]
  }

  /** Whether the frame lies over what the window is there for: its group, or else its first frame. */
  isPopup(page: Page): boolean {
    const frames = [...this.frames.values()].map((frame) => frame.page)
    // With frames A and B and no group, only B is a popup; beside a group, A is one too. A page
    // inside a group never is.
    return frames.includes(page) && (this.groups.size > 0 || frames[0] !== page)
  }

  /** Whether the page is one of several side by side: the user can go on to the others. */
  isInGroup(page: Page): boolean {
    return [...this.groups.values()].some((group) => group.pages.includes(page))
  }

  open(request: FrameRequest): void {
    const known = this.frames.get(request.name)
    // A name that is already open only comes to the front: the new address, parameters and
    // rectangle go unused.
    if (known) {
      this.layers.raise(known.element)
      return
    }
    const page = this.makePage(request.name, request.url, request.pageParam)
    const element = document.createElement('div')
    element.className = 'frame'
    element.style.background = request.bgColor ?? ''
    page.load(element)
    place(element, request.rect ?? whole)
    this.frames.set(request.name, { page, element, slid: 0 })
    this.layers.add(element)
    page.element.addEventListener('load', () => this.layers.keepKeysInFront())
    if (request.animation) play(element, request.animation, 'in', this.settings.motion)
  }

  close(name: string): void {
    const frame = this.frames.get(name)
    if (!frame) return
    // Giving up the name first lets a new frame open under it while the old page is still leaving.
    // The hidden element stays in the document until that page calls back.
    this.frames.delete(name)
    this.layers.hide(frame.element)
    frame.page.leave(() => frame.element.remove())
  }

  historyBack(name: string): boolean {
    return this.frames.get(name)?.page.history?.back() ?? false
  }

  /** Has the listener told of every document that loads in the frame of that name, also if it opens later. */
  watchClient(name: string, listener: ClientListener): void {
    // Kept apart from the frames, so that it outlasts a closed one and serves the next of that
    // name. A second listener replaces the first.
    this.clients.set(name, listener)
  }

  reportLoad({ frameName, href }: Page, title: string): void {
    this.clients.get(frameName)?.({ state: 3, title: title || href })
  }

  setRect(name: string, rect: Rect): void {
    const element = this.frames.get(name)?.element ?? this.groups.get(name)?.element
    if (!element) return
    place(element, rect)
    // What covers what is measured from offsets and sizes, so a new rectangle can change where the
    // keyboard may go.
    this.layers.keepKeysInFront()
  }

  raise(name: string): void {
    const frame = this.frames.get(name)
    if (frame) this.layers.raise(frame.element)
  }

  lower(name: string, behind: string): void {
    const frame = this.frames.get(name)
    const other = this.frames.get(behind)?.element ?? this.groups.get(behind)?.element
    if (frame && other) this.layers.lower(frame.element, other)
  }

  slide(name: string, x: number, duration: number, done: () => void): void {
    const frame = this.frames.get(name)
    if (!frame) return
    // Distances add up: -100 and then 100 lead back to 0. The transform leaves the position from
    // `place` alone.
    frame.slid += x
    frame.element.style.transition = `transform ${duration}ms ease-in-out`
    frame.element.style.transform = `translateX(${frame.slid}px)`
    // `transitionend` would not come if nothing moved, as for an x of 0; the timer runs out in any
    // case.
    setTimeout(done, duration)
  }

  openGroup(request: FrameGroupRequest, report: (report: FrameGroupReport) => void): void {
    if (this.groups.has(request.name)) return
    const pages = request.frames.map((frame) => this.makePage(frame.name, frame.url, frame.pageParam))
    // The constructor reports index 0 at once, before the group can be found by its name.
    const group = new FrameGroup(request, pages, report)
    place(group.element, request.rect ?? whole)
    this.groups.set(request.name, group)
    this.layers.add(group.element)
  }

  showInGroup(name: string, index: number, scroll: boolean): void {
    this.groups.get(name)?.show(index, scroll)
  }
}
