import type { FrameGroupRequest } from '@/packages/shell'

const tab = (name: string) => ({ name, url: `widget://pages/home/${name}.html`, bgColor: '#fff' })

/** All four tabs are loaded at start, so that switching never waits for a page. */
export const frameGroup = {
  name: 'main_group',
  scrollEnabled: false,
  preload: 4,
  frames: [tab('home_frm'), tab('quick_search_frm'), tab('health_circle_frm'), tab('mine_frm')],
} satisfies FrameGroupRequest
