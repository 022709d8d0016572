import type { FixedHeader } from '@/components/common/scroll_header_fixed_comp.vue'

interface Form {
  header?: Omit<FixedHeader, 'topLeft'>
  /** The look of the header, as `detail_page` takes it. */
  look: 'white' | 'scrolled' | 'clear'
  player?: 'audio' | 'video'
  /** The title, facts and text of the item are there. */
  hasText: boolean
}

const listen = { type: 'text', contentType: 'audioPlay', content: '音频播放' } as const

/** What a news item looks like, by the kind of its content. */
const forms = {
  word: { header: { headerTitle: '详情' }, look: 'white', hasText: true },
  audio: { header: { topRight: listen }, look: 'white', hasText: true },
  video: { look: 'clear', player: 'video', hasText: true },
} satisfies Record<string, Form>

/** An audio item that is listened to. */
const listening: Form = { look: 'scrolled', player: 'audio', hasText: false }

/** For an unknown kind, the page shows only the comments. */
const bare: Form = { look: 'white', hasText: false }

export function formOf(newsType: string | undefined, showPageAudio?: unknown): Form {
  if (newsType === 'audio' && showPageAudio === true) return listening
  return Object.entries<Form>(forms).find(([kind]) => kind === newsType)?.[1] ?? bare
}
