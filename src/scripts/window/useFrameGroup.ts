import { ref } from 'vue'
import { GroupInfo } from '@/globalData/GroupInfo'
import { watchRecord } from '@/packages/global-data'
import { shell } from '@/packages/shell'
import { pause } from '@/packages/utils'

/** Milliseconds until a new window has slid in. */
const openingTime = 300

/** The frame group of the page's own window: the frame shown, by tap or swipe, and a way to show another. */
export function useFrameGroup() {
  const entry = `framegroupChange_${shell.windowName}` as const
  const current = () => GroupInfo.val(entry)?.index ?? 0
  // Entries outlive their windows: what a window page finds at its start is left from an earlier opening.
  const index = ref(shell.frameName ? current() : 0)
  let tellOpened = () => {}
  const opened = new Promise<void>((resolve) => (tellOpened = resolve))
  watchRecord(GroupInfo, (path) => {
    if (path !== entry) return
    index.value = current()
    tellOpened()
  })

  /** Answers false while the window has no group, or its group has not opened yet. */
  function show(position: number): boolean {
    const group = GroupInfo.val(entry)
    if (!group) return false
    shell.setFrameGroupIndex({ name: group.frameGroupName, index: position, scroll: true })
    return true
  }

  return {
    index,
    show,
    /** Opens the window at the frame that its parameters ask for; a link can bring anything in its place. */
    async startAt(position: unknown): Promise<void> {
      if (typeof position !== 'number' || position < 0) return
      // The group of a slow phone opens later than the window, which slides in with its first frame.
      await Promise.all([opened, pause(openingTime)])
      show(position)
    },
  }
}
