/*
 * Plays Apple's store and the service against IapPay, and checks what pages are told, who sends
 * which receipt and what gets finished. `sell` and `tellPage` speak as the store to the page that
 * registered last, and the faked service takes a receipt only if its name is in `accepted`.
 * `sent`, `senders` and `finished` record the effects and are emptied before each test. Time is
 * faked too, so retries happen only while a test advances the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { answering, carrying } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'
import { IapBuyers } from '@/globalData/iapBuyers'
import { IapReceiptCache } from '@/globalData/iapReceiptCache'
import { UserToken } from '@/globalData/UserToken'
import type { NativeModules, StoreEvent } from '@/packages/shell'
import { IapPay, type Transaction } from './iapPay'
import { hasOpenSale } from './iapReceiptCache'

/** The receipts that the service accepts, and all that it was sent, with the ids of their senders. */
const accepted = new Set<string>()
let sent: string[] = []
let senders = new Set<string>()
let finished: unknown[] = []
/**
 * Each `watch` on iOS replaces this listener. A test with several pages has to save it right after
 * opening each one.
 */
let tellPage: (event: StoreEvent) => void = () => {}

const store: NativeModules['iap'] = {
  setTransactionListener: (_params, listener) => {
    tellPage = listener!
  },
  finishTransaction: ({ transactionId }, answer) => {
    finished.push(transactionId)
    answer?.({ status: true })
  },
  purchase: answering(undefined, { code: 1 }),
}

/**
 * Without `fresh` the persistent records are meant to outlive the restart, which the tests that
 * restart midway depend on. The fakes are installed again each time.
 */
function startApp(options = {}) {
  testShell().restart(options)
  testShell().use({
    device: { ...testShell().device, systemType: 'ios' },
    nativeModule: carrying({ iap: store }),
    http: ({ data }, callback) => {
      const receipt = String(data?.values?.receipt)
      sent.push(receipt)
      // Names who is logged in at the moment of sending, which need not be the buyer. As a set it
      // holds one entry however often the same user retries.
      senders.add(`${UserToken.val('userId')} sends ${receipt}`)
      // A refusal is still a successful HTTP answer with code 200; only the inner status, 0
      // instead of 1, says that the receipt was not taken.
      const status = accepted.has(receipt) ? 1 : 0
      callback({ statusCode: 200, body: { code: 200, data: { status } } })
    },
  })
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  accepted.clear()
  sent = []
  senders = new Set()
  finished = []
  startApp({ fresh: true })
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

function watch(payContentType: 'balance' | 'vip' = 'balance') {
  // The listener keeps pushing to this same array, so a test may empty it in place but could not
  // replace it.
  const told: (Transaction['type'] | undefined)[] = []
  const iap = new IapPay({ payContentType })
  iap.watchIapReceiptWithRequestService(({ type }) => type && told.push(type))
  return { iap, told }
}
/**
 * The name serves as both transaction id and receipt, so `finished`, `sent` and `stored()` can be
 * compared by the same words.
 */
const sell = (name: string) => tellPage({ state: 1, transactionId: name, receipt: name })
/**
 * An empty id logs out: `userId && …` then yields an empty token as well.
 */
const logIn = (userId: string) => UserToken.reset({ token: userId && `Bearer ${userId}`, userId })
const stored = () => (IapReceiptCache.val('balanceReceiptList') ?? []).map(({ receipt }) => receipt)

test('a receipt refused six times stays stored and keeps none from being accepted', async () => {
  const { told } = watch()
  sell('first')
  expect(stored()).toEqual(['first'])
  // In this minute the receipt is sent six times, but the page is told to wait only once. It stays
  // stored and unfinished, so a later page can try again.
  await vi.advanceTimersByTimeAsync(60_000)
  expect([sent.length, told, finished, stored()]).toEqual([6, ['wait'], [], ['first']])

  accepted.add('second')
  sell('second')
  await vi.advanceTimersByTimeAsync(3000)
  expect([told.slice(1), finished, stored()]).toEqual([['finish'], ['second'], ['first']])

  // The next page sends it again, and the store reports it to that page too.
  await vi.advanceTimersByTimeAsync(60_000)
  accepted.add('first')
  const next = watch()
  sell('first')
  await vi.advanceTimersByTimeAsync(10_000)
  expect([next.told, finished, stored()]).toEqual([['finish'], ['second', 'first'], []])
})

test('several receipts are each finished once, and success is told once for each', async () => {
  const { told } = watch()
  // "two" is reported twice before any time passes. The repeat must add no second entry, request,
  // finish or message.
  for (const name of ['one', 'two', 'two']) {
    accepted.add(name)
    sell(name)
  }
  expect(stored()).toEqual(['one', 'two'])
  await vi.advanceTimersByTimeAsync(10_000)
  expect([told, finished, sent]).toEqual([
    ['finish', 'finish'],
    ['one', 'two'],
    ['one', 'two'],
  ])
})

test('a purchase that the store will not begin has failed, and elsewhere there is no store', async () => {
  const { iap, told } = watch()
  iap.getPayOrderInfo({ appleid: 'beans' })
  // The store's refusal arrives asynchronously, so the clock has to move before the page hears of
  // it.
  await vi.advanceTimersByTimeAsync(1)
  expect(told).toEqual(['fail'])
  testShell().use({ device: { ...testShell().device, systemType: 'android' } })
  expect(watch().told).toEqual(['noHave'])
})

test('of two pages that sell, the one beneath takes nothing that the other has bought', async () => {
  const beneath = watch('vip')
  // Saved before the second page replaces it, because the store tells both pages of the same sale.
  const tellBeneath = tellPage
  const above = watch()
  const tellAbove = tellPage
  accepted.add('beans')
  above.iap.getPayOrderInfo({ appleid: 'beans' })
  for (const tell of [tellBeneath, tellAbove]) tell({ state: 1, transactionId: 'beans', receipt: 'beans' })
  await vi.advanceTimersByTimeAsync(3000)
  expect([beneath.told, above.told.at(-1), finished]).toEqual([[], 'finish', ['beans']])
})

test.each([
  { case: 'is open', isOpen: true, beansHear: ['finish'], membershipHears: ['finish'] },
  { case: 'has closed', isOpen: false, beansHear: [], membershipHears: ['finish', 'finish'] },
])(
  'beans sold after a membership was bought come to the page of the beans, or to the other if that $case',
  async ({ isOpen, beansHear, membershipHears }) => {
    const names = ['beans_win', 'membership_win']
    // Makes a window the current one before its page acts or hears an event. `begins` is declared
    // further down, which works because test bodies run after the module has loaded.
    const enter = (windowName = '') =>
      testShell().use({
        nativeModule: carrying({ iap: begins }),
        windowName,
        // Reads `names` at each call, so the `shift` below closes a window without installing the
        // fake again.
        windows: () => names.map((name) => ({ name })),
      })
    const pages = (['balance', 'vip'] as const).map((kind, index) => {
      enter(names[index])
      const page = { name: names[index], ...watch(kind), tell: tellPage }
      page.iap.getPayOrderInfo({ appleid: kind })
      return page
    })
    if (!isOpen) names.shift()
    for (const name of ['membership', 'beans']) {
      accepted.add(name)
      // With two names left both pages hear the sale; with one, only the last page, that of the
      // membership, does.
      for (const page of pages.slice(-names.length)) {
        enter(page.name)
        page.tell({ state: 1, transactionId: name, receipt: name })
      }
      await vi.advanceTimersByTimeAsync(3000)
    }
    expect(pages.map(({ told }) => told)).toEqual([beansHear, membershipHears])
    expect(finished).toEqual(['membership', 'beans'])
  },
)

/**
 * The numbers are states of the store's events: 4 puts a purchase off, 2 refuses it and 1 sells
 * it. The two kinds stand for a tap on a page that sells them.
 */
const [beans, vip, putOff, refused, sold, restart] = ['balance', 'vip', 4, 2, 1, 'restart'] as const
/** What is sold from now on, the service does not take. */
const [down, unclear] = ['down', 'unclear'] as const

// Beans and a membership both put off, then one sale: the taps differ in kind, so both become
// unclear. The sale takes the first and is noted as unclear, and the one left may still sell
// either kind. With beans, restart, beans, sold, the sale answers the newer tap and the older one
// is lost, so nothing is awaited.
test.each([
  { steps: [beans, putOff, vip], asksFor: [beans, vip] },
  { steps: [beans, putOff, vip, sold], sells: [vip], asksFor: [beans] },
  { steps: [beans, putOff, vip, refused], asksFor: [beans] },
  { steps: [beans, putOff, refused], asksFor: [] },
  { steps: [beans, putOff, vip, putOff, sold], sells: [unclear], asksFor: [beans, vip] },
  { steps: [beans, putOff, vip, putOff, restart, sold, sold], sells: [unclear, unclear], asksFor: [] },
  { steps: [beans, putOff, vip, putOff, refused], asksFor: [beans, vip] },
  { steps: [beans, putOff, vip, putOff, refused, refused], asksFor: [] },
  { steps: [beans, putOff, beans, putOff, sold], sells: [beans], asksFor: [beans] },
  { steps: [beans, putOff, vip, putOff, refused, down, sold], sells: [unclear], asksFor: [beans, vip] },
  // The beans come while the dialog for the membership is open.
  { steps: [beans, putOff, vip, sold, putOff], sells: [vip], asksFor: [beans, vip] },
  { steps: [beans, restart], asksFor: [beans] },
  { steps: [beans, restart, beans, sold], sells: [beans], asksFor: [] },
  { steps: [beans, putOff, vip, restart, vip, sold], sells: [vip], asksFor: [beans] },
  { steps: [beans, putOff, vip, restart, vip, sold, sold], sells: [vip, beans], asksFor: [] },
  { steps: [vip, restart, beans, sold, sold], sells: [beans, vip], asksFor: [] },
])(
  'after $steps Apple has sold $sells, and may still sell $asksFor',
  async ({ steps, sells = [], asksFor }) => {
    const begin = () => testShell().use({ nativeModule: carrying({ iap: begins }) })
    begin()
    let sales = 0
    let isDown = false
    let page = watch()
    for (const step of steps) {
      if (step === restart) {
        startApp()
        begin()
        page = watch()
      } else if (step === sold) {
        // Each sale needs an id of its own, since `noteSale` ignores one that it already knows.
        sales++
        if (!isDown) accepted.add(`sale ${sales}`)
        sell(`sale ${sales}`)
        await vi.advanceTimersByTimeAsync(3000)
      } else if (step === down) isDown = true
      else if (typeof step === 'number') tellPage({ state: step })
      else {
        page = watch(step)
        page.iap.getPayOrderInfo({ appleid: step })
      }
    }
    // These ids don't look like integers, so `Object.values` gives the kinds in the order of the
    // sales.
    expect([Object.values(IapBuyers.val('kinds') ?? {}), [beans, vip].filter(hasOpenSale)]).toEqual([
      sells,
      asksFor,
    ])
  },
)

test('a membership that the page of the beans has taken, and the service has not, goes to the next page of its kind', async () => {
  testShell().use({ nativeModule: carrying({ iap: begins }) })
  watch('vip').iap.getPayOrderInfo({ appleid: 'vip' })
  // This page now holds the listener, so the membership's receipt lands in the balance list. The
  // tap still tells its kind, which is why `hasOpenSale` holds for the membership and not for the
  // beans.
  watch()
  sell('membership')
  expect([stored(), hasOpenSale('vip'), hasOpenSale('balance')]).toEqual([['membership'], true, false])

  await vi.advanceTimersByTimeAsync(60_000)
  accepted.add('membership')
  const { told } = watch('vip')
  sell('membership')
  await vi.advanceTimersByTimeAsync(3000)
  expect([told, finished, stored(), hasOpenSale('vip')]).toEqual([['finish'], ['membership'], [], false])
})

test.each([
  ['stays open', () => undefined],
  ['is started anew', startApp],
])(
  'of two users each sends what they have bought, and nothing else, while the app %s',
  async (_case, goOn) => {
    logIn('A')
    const first = watch()
    first.iap.getPayOrderInfo({ appleid: 'beans' })
    sell('of A')
    await vi.advanceTimersByTimeAsync(3000)
    // Drops what was told before the logout, so the next check sees only later messages. The count
    // of two shows that nothing more is sent once nobody is logged in.
    first.told.length = 0
    logIn('')
    await vi.advanceTimersByTimeAsync(30_000)
    expect([sent.length, first.told]).toEqual([2, ['wait']])

    goOn()
    logIn('B')
    const second = watch()
    // The store repeats A's unfinished sale while B is logged in. B's page must stay silent and
    // send nothing, even after the service would accept that receipt.
    sell('of A')
    await vi.advanceTimersByTimeAsync(10_000)
    expect(second.told).toEqual([])
    second.iap.getPayOrderInfo({ appleid: 'beans' })
    accepted.add('of A').add('of B')
    sell('of B')
    await vi.advanceTimersByTimeAsync(10_000)
    expect([second.told.at(-1), finished]).toEqual(['finish', ['of B']])

    logIn('A')
    const third = watch()
    sell('of A')
    await vi.advanceTimersByTimeAsync(10_000)
    expect([third.told, finished]).toEqual([['finish'], ['of B', 'of A']])
    expect([...senders]).toEqual(['A sends of A', 'B sends of B'])
  },
)

test('a sale that is confirmed late belongs to who has tapped, and keeps nobody else waiting', async () => {
  logIn('A')
  watch().iap.getPayOrderInfo({ appleid: 'beans' })
  logIn('B')
  const { iap, told } = watch()
  // A's tap is the only one open, so A becomes the buyer although B is logged in. The repeat below
  // finds the id known and can't use up B's tap.
  sell('late')
  expect(told).toEqual([])
  iap.getPayOrderInfo({ appleid: 'beans' })
  // The store answers with what is still open.
  sell('late')
  expect(told).toEqual(['wait'])
  await vi.advanceTimersByTimeAsync(10_000)
  expect(sent).toEqual([])
})

/** The store begins each purchase, and answers by events alone. */
const begins: typeof store = { ...store, purchase: (_params, answer) => answer?.({ status: true } as never) }

test('of two pages that sell the same, only the one that was tapped follows the purchase', async () => {
  testShell().use({ nativeModule: carrying({ iap: begins }) })
  logIn('A')
  watch().iap.getPayOrderInfo({ appleid: 'beans' })
  logIn('B')
  const names = ['lower_win', 'upper_win']
  const enter = (windowName: string) =>
    testShell().use({ windowName, windows: () => names.map((name) => ({ name })) })
  const pages = names.map((name) => {
    enter(name)
    return { name, ...watch(), tell: tellPage }
  })
  const tellAll = (event: StoreEvent) =>
    pages.forEach(({ name, tell }) => {
      enter(name)
      tell(event)
    })
  const [lower, upper] = pages
  accepted.add('of A').add('of B')

  upper?.iap.getPayOrderInfo({ appleid: 'beans' })
  // Both pages hear the refusal, but it may remove only B's tap. If it were counted once for each
  // page, A's tap would go too, the next sale would have no known buyer, and B could send it.
  tellAll({ state: 2 })
  tellAll({ state: 1, transactionId: 'of A', receipt: 'of A' })
  upper?.iap.getPayOrderInfo({ appleid: 'beans' })
  tellAll({ state: 1, transactionId: 'of B', receipt: 'of B' })
  await vi.advanceTimersByTimeAsync(10_000)
  expect([lower?.told, upper?.told, [...senders]]).toEqual([[], ['fail', 'finish'], ['B sends of B']])
})

test.each([
  { case: 'has given up', between: () => tellPage({ state: 2 }), buys: [] },
  { case: 'has bought', between: () => sell('of B'), buys: ['B sends of B'] },
])(
  'what was tapped first and sold last is not for the user who $case meanwhile',
  async ({ between, buys }) => {
    testShell().use({ nativeModule: carrying({ iap: begins }) })
    accepted.add('of A').add('of B').add('renewal')
    logIn('A')
    watch().iap.getPayOrderInfo({ appleid: 'beans' })
    tellPage({ state: 4 })
    logIn('B')
    watch().iap.getPayOrderInfo({ appleid: 'beans' })
    // B's tap is the last and has no state, so this event answers it and leaves A's, which was put
    // off. The sale that follows then goes to A.
    between()
    sell('of A')
    await vi.advanceTimersByTimeAsync(10_000)
    expect([...senders]).toEqual(buys)
    logIn('A')
    watch()
    sell('of A')
    // No tap is left and no membership was sold by one, so nobody is known as the buyer. Such a
    // sale may be sent by whoever is logged in.
    sell('renewal')
    await vi.advanceTimersByTimeAsync(10_000)
    expect([...senders]).toEqual([...buys, 'A sends of A', 'A sends renewal'])
  },
)

const day = 24 * 60 * 60 * 1000

// A tap counts for two days. After three days A's has expired, and the sale falls to B, who bought
// the last membership; after one day A's is still open and claims it. In the first case the beans
// have already answered A's tap.
test.each([
  ['buys beans', 0, 'B', () => sell('beans')],
  ['cancels where no page can hear it', 3, 'B', () => undefined],
  ['has to wait for an answer', 1, 'A', () => tellPage({ state: 4 })],
])('B is a member, and A %s: what is sold %i days later is for %s', async (_case, days, buyer, answer) => {
  testShell().use({ nativeModule: carrying({ iap: begins }) })
  for (const name of ['membership', 'beans', 'later', 'renewal']) accepted.add(name)
  logIn('B')
  watch('vip').iap.getPayOrderInfo({ appleid: 'vip' })
  sell('membership')
  logIn('A')
  watch().iap.getPayOrderInfo({ appleid: 'beans' })
  answer()
  await vi.advanceTimersByTimeAsync(10_000)

  // Moves the date without running the timers in between, so the taps age but no retries are made
  // up for.
  vi.setSystemTime(Date.now() + days * day)
  startApp()
  testShell().use({ nativeModule: carrying({ iap: begins }) })
  const before = [...senders]
  // The sale is announced to A first, so a wrong claim would show up as an entry for A before B
  // has a turn.
  for (const userId of ['A', 'B']) {
    logIn(userId)
    watch('vip')
    sell('later')
    await vi.advanceTimersByTimeAsync(10_000)
  }
  expect([...senders]).toEqual([...before, `${buyer} sends later`])
  // The membership is still that of its buyer.
  watch('vip')
  sell('renewal')
  await vi.advanceTimersByTimeAsync(10_000)
  expect([...senders].at(-1)).toBe('B sends renewal')
})

test('taps that an earlier version has kept without their time claim no renewal', async () => {
  // The entry "A" is plain text and has no `time`. The age becomes NaN, which is not below the
  // limit, so the entry is dropped and the renewal falls to `last`, which is B.
  IapBuyers.reset(JSON.parse('{"open":["A"],"last":"B","transactions":{}}'))
  accepted.add('renewal')
  for (const userId of ['A', 'B']) {
    logIn(userId)
    watch('vip')
    sell('renewal')
    await vi.advanceTimersByTimeAsync(10_000)
  }
  expect([...senders]).toEqual(['B sends renewal'])
})
