/*
 * Runs `useVideoChannel` and `rescueActions` against a test shell whose `http` is a stub, so that
 * no request leaves the process. The stub notes what was requested in `asked` and replies from
 * `answers`; both are renewed before each test, and a test fills `answers` step by step to turn a
 * failing service into a working one. The assertions then read the request log, the state of the
 * channel, the patched list, the toasts and the routes. As the replies arrive asynchronously, many
 * of them poll with `vi.waitFor`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { routes, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { patchById } from '@/scripts/list/patch'
import { video } from '@/services/models/home/video/video'
import { rescueActions } from './rescueActions'
import { useVideoChannel } from './useVideoChannel'

/**
 * Entries in the order of the requests: the path, followed by the tag where one was sent, such as
 * "video 5".
 */
let asked: string[]
/**
 * Keyed by the path without its API prefix and query. A path that has no entry fails like a lost
 * connection.
 */
let answers: Record<string, object | undefined>

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  asked = []
  answers = {}
  testShell().use({
    http: ({ url }, callback) => {
      const { pathname, searchParams } = new URL(url)
      const path = pathname.replace('/api/common/v1/', '')
      // `filter(Boolean)` drops the null of an absent parameter, so a request for tags is noted as
      // plain "self-rescue-tag".
      asked.push([path, searchParams.get('self_rescue_id')].filter(Boolean).join(' '))
      const data = answers[path]
      // An empty object is truthy and so counts as a success; only a missing entry takes the
      // failing branch, which hands over no response at all.
      if (data) callback({ statusCode: 200, body: { code: 200, data } })
      else callback(undefined, { code: 0 })
    },
  })
})

test('a channel shows the videos of its first tag, and asks for none without a tag', async () => {
  // The scope is active only until the callback first awaits, so the channel has to be created
  // before that. `run` returns the callback's promise, which must be awaited for a failed
  // assertion to reach the test.
  await effectScope().run(async () => {
    const channel = useVideoChannel('self_rescue')
    // Videos could be had from the start: if none are requested below, that is due to the missing
    // tag alone.
    answers.video = { list: [{ id: 1 }], total: 1 }
    await channel.load()
    expect([Boolean(channel.tags.failed), channel.videos.value]).toEqual([true, undefined])
    // An empty list is a success, not a failure: `restart` gets past its check of `failed`, but
    // finds no first tag and stops before the videos.
    answers['self-rescue-tag'] = { list: [], total: 0 }
    await channel.load()
    expect([channel.tags.value?.list, channel.videos.value]).toEqual([[], undefined])
    expect(asked.filter((path) => path.startsWith('video'))).toEqual([])

    answers['self-rescue-tag'] = {
      list: [
        { id: 5, name: '烫伤' },
        { id: 6, name: '扭伤' },
      ],
    }
    // The tag is still undefined, so `load` goes through `restart` again, which now chooses 5 and
    // requests "video 5".
    await channel.load()
    channel.choose(6)
    // `choose` has only set the tag; the request follows from the changed query. Without this
    // tick, `loading` could still be undefined from the load before, and the wait would end too
    // early.
    await nextTick()
    await vi.waitFor(() => expect(channel.videos.value?.loading).toBeUndefined())
    expect([channel.position.value, asked.slice(-2)]).toEqual([1, ['video 5', 'video 6']])
    // The same tag again changes no query, so `choose` refreshes the list itself and a second
    // "video 6" appears.
    channel.choose(6)
    await vi.waitFor(() => expect(asked.slice(-2)).toEqual(['video 6', 'video 6']))
    // With a tag chosen, `load` keeps to it and stays at position 1, while `restart` below goes
    // back to the first tag: id 5, position 0.
    await channel.load()
    expect([channel.position.value, asked.at(-1)]).toEqual([1, 'video 6'])
    await channel.restart()
    expect([channel.position.value, asked.at(-1)]).toEqual([0, 'video 5'])
  })
})

test('the buttons of a rescue card count what the service has taken', async () => {
  testShell().use({ windowName: 'root', frameName: '' })
  DefineRemoteFunction('loginToContinue', (reply) => reply.success())
  // Stored, yet with a count of 0: taking the store back must leave 0, not -1.
  let list = [video.map({ id: 1, praise_num: 99, store_num: 0, is_store: 1 })]
  // `patchById` returns the new list, so `list` is reassigned and the assertions have to read the
  // variable afresh.
  const act = rescueActions({ patch: (id, change) => (list = patchById(list, id, change)) })

  // `answers` is still empty, so this praise fails: the user gets a toast and the count stays at
  // 99.
  act({ type: 'praise', videoId: 1, isPraise: 0 })
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  expect(list[0]?.praiseNum).toBe(99)

  answers = { 'video/praise': {}, 'video/store': {} }
  act({ type: 'praise', videoId: 1, isPraise: 0 })
  act({ type: 'store', videoId: 1, isStore: 1 })
  // No video in the list has the id 2. The match below demands exactly one entry, so this tap may
  // neither add one nor raise the 100 of the first.
  act({ type: 'praise', videoId: 2, isPraise: 0 })
  await vi.waitFor(() =>
    expect(list).toMatchObject([{ isPraise: 1, praiseNum: 100, isStore: 0, storeNum: 0 }]),
  )
  // The expected routes hold this one entry alone, which also shows that praising and storing have
  // opened no page.
  act({ type: 'gift', videoId: 1 })
  await vi.waitFor(() =>
    expect(routes()).toEqual([['/video_detail', { videoId: 1, needOpenGiftPop: 'need' }]]),
  )
})
