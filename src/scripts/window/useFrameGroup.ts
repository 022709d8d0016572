import { ref } from 'vue'
import { GroupInfo } from '@/globalData/GroupInfo'
import { watchRecord } from '@/packages/global-data'
import { shell } from '@/packages/shell'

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

  return {
    index,
    /** Resolves once the group of this window has opened, which a slow phone takes its time for. */
    opened,
    /** Answers false while the window has no group, or its group has not opened yet. */
    show(position: number): boolean {
      const group = GroupInfo.val(entry)
      if (!group) return false
      shell.setFrameGroupIndex({ name: group.frameGroupName, index: position, scroll: true })
      return true
    },
  }
}
