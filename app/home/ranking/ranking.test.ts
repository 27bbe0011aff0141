/*
 * Runs the influencers' ranking against answers whose row ids tell the page they came from. Two
 * records are compared throughout: the city and page of each request, and the list that is kept in
 * storage under `TasterList`. The position service is replaced for the whole run and stays silent
 * unless a test lets it refuse or answer. `openRanking` adds the helpers that read the requests
 * and scroll to the end.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { currentPage, openPages } from '../../../host/stack'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { kept } from '../../shell/session'

const ROUTE = 'test.DouyinSupperMan/index'

/** What the phone's position service does; it takes its time where a test doesn't tell. */
const position = vi.spyOn(navigator.geolocation, 'getCurrentPosition')
// Set anew before each test, so that a refusal or an answer from one test doesn't reach the next.
beforeEach(() => void position.mockImplementation(() => {}))
const refuse: typeof navigator.geolocation.getCurrentPosition = (_, fail) => fail!({} as GeolocationPositionError)

/**
 * Ids are the page times 100 plus the place in the page: page 2 has 200 to 209. Rows that are
 * doubled, missing or out of order therefore show in a plain comparison of ids.
 */
const rows = (page: number, city = '') =>
  Array.from({ length: 10 }, (_, at) => ({ id: page * 100 + at, accountName: `${city}达人${page}-${at}` }))
/**
 * `page` is what the answer calls itself, whatever was asked for. The usual total of 100 makes ten
 * pages of ten rows.
 */
const answer = (page: number, total = 100, city = '') => ({
  code: 1,
  data: { list: { data: rows(page, city), current_page: page, total } },
})

/**
 * `start` is spread last, so a test's own `stored` replaces the signed-in user altogether. That is
 * why `before` brings the login along.
 */
async function openRanking(start: Start = {}) {
  const app = await openApp('pages/reindex/rank', { stored: signedIn, ...start })
  return {
    ...app,
    asked: () => app.sentTo(ROUTE).map(({ data }) => `${data.name} ${data.page}`),
    async toEnd() {
      // Goes to the top first, so that there is a movement even when the page already stands at
      // its end. The two frames after each step give the page time to respond to it.
      for (const top of [0, 1e6]) {
        currentPage.value!.scroller!.scrollTop = top
        await new Promise(requestAnimationFrame)
        await new Promise(requestAnimationFrame)
      }
    },
  }
}
const keptPages = () => {
  const { list, page } = kept.value<{ list: { id: number }[]; page: number }>('TasterList')!
  return { page, ids: list.map(({ id }) => id) }
}
const ids = (...pages: number[]) => pages.flatMap(page => rows(page).map(({ id }) => id))
/** Some phones keep no place with it. */
const before = { ...signedIn, TasterList: { list: [...rows(1), ...rows(2), ...rows(3)], page: 3 } }

test('a kept ranking is shown at once and goes on where it ended, at its end too', async () => {
  // Past its end this back end serves the last page again.
  const { screen, asked, toEnd } = await openRanking({
    stored: before,
    answers: { [ROUTE]: () => answer(4, 40) },
  })
  await expect.element(screen.getByText('达人1-9')).toBeInTheDocument()
  await expect.element(screen.getByRole('button', { name: '达人入驻' })).toBeVisible()
  expect(asked()).toEqual([])
  await toEnd()
  await expect.element(screen.getByText('没有更多了')).toBeVisible()
  expect(keptPages()).toEqual({ page: 4, ids: ids(1, 2, 3, 4) })
  await toEnd()
  // The second trip to the end asks for page 5 and gets one that calls itself 4 again. Its rows
  // must not be added twice, so the kept list is the same as before.
  await expect.poll(asked).toEqual(['杭州市 4', '杭州市 5'])
  await expect.element(screen.getByText('没有更多了')).toBeVisible()
  expect(keptPages()).toEqual({ page: 4, ids: ids(1, 2, 3, 4) })
})

test('without a position the ranking begins anew', async () => {
  position.mockImplementation(refuse)
  const { screen } = await openRanking({ stored: before, answers: { [ROUTE]: () => answer(1) } })
  await expect.element(screen.getByText('定位失败')).toBeVisible()
  // The three kept pages give way to the new first one instead of growing by it.
  await expect.poll(keptPages).toEqual({ page: 1, ids: ids(1) })
})

test('another city takes the place of a late answer, and its failed page is asked again', async () => {
  // Takes over the `resolve` of the first city's request, so that its answer can be sent after the
  // other city is on the screen.
  let arrive: (answer: object) => void = () => {}
  let failures = 1
  const { screen, asked, toEnd } = await openRanking({
    answers: {
      [ROUTE]: ({ data: { name, page } }) => {
        if (name === '杭州市') return new Promise(resolve => (arrive = resolve))
        // The first request for page 2 finds 1 and fails; the second finds 0 and is answered. For
        // other pages the counter isn't touched.
        return page === '2' && failures-- ? new Response('', { status: 502 }) : answer(Number(page), 20, name)
      },
    },
  })
  await screen.getByRole('button', { name: '杭州...' }).click()
  await expect.element(screen.getByText('东城区')).toBeVisible()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('北京市达人1-0')).toBeVisible()
  arrive(answer(1, 20, '杭州市'))
  await toEnd()
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByText('没有更多了')).toBeVisible()
  // The failed page 2 is asked for once more, and page 1 isn't repeated.
  expect(asked()).toEqual(['杭州市 1', '北京市 1', '北京市 2', '北京市 2'])
  await expect.element(screen.getByText(/^杭州市/)).not.toBeInTheDocument()
  expect(keptPages()).toEqual({ page: 2, ids: ids(1, 2) })
})

test('a ranking goes on with the place that it began with, also after a fix', async () => {
  let fix = () => {}
  // Keeps the answer for later, when `fix()` gives it. The coordinates are empty, as the test is
  // about the moment of the fix and not about its values.
  position.mockImplementation(found => void (fix = () => found({ coords: {} } as GeolocationPosition)))
  const { screen, asked, toEnd } = await openRanking({ answers: { [ROUTE]: ({ data }) => answer(Number(data.page)) } })
  await expect.element(screen.getByText('达人1-9')).toBeInTheDocument()
  fix()
  await expect.poll(() => kept.text('rank_address')).toBe('萧山区')
  // Counted after the new place has been kept. The growth awaited below proves that a request was
  // sent since then, without which the last check would show nothing about the time after the fix.
  const before = asked().length
  await toEnd()
  await expect.poll(() => asked().length).toBeGreaterThan(before)
  expect(asked().filter(question => !question.startsWith('杭州市'))).toEqual([])
})

test.each([
  ['实探任务', 1, ['pages/live/liveTask']],
  // They are still on their way.
  ['达人入驻', NaN, ['pages/taster/tasterCard']],
  ['达人入驻', 1, ['pages/taster/tasterCard']],
  ['达人入驻', 0, ['pages/taster/tasterCard', 'pages/taster/register']],
])('the tile %s with %i cards leads on', async (tile, cards, paths) => {
  // Holds the reply so that the test can see when its body has been read. With NaN the request
  // stays pending, and there is nothing to wait for.
  let sent: Response | undefined
  const { screen } = await openRanking({
    answers: {
      'daren.daren/index': () =>
        isNaN(cards) ? new Promise(() => {}) : (sent = Response.json({ code: 1, data: { data: Array(cards).fill({}) } })),
    },
  })
  // The page has read how many there are.
  await expect.poll(() => isNaN(cards) || sent?.bodyUsed).toBe(true)
  await screen.getByRole('button', { name: tile }).click()
  // Leaves out the first two open pages and compares what the tap put on top of them. Without a
  // card, the registration lies over the card page, so going back from it leads there.
  expect(
    openPages()
      .slice(2)
      .map(({ entry }) => entry.path),
  ).toEqual(paths)
})

test('an iPhone in review sees no registration and no Douyin account', async () => {
  const { screen } = await openRanking({
    phone: 'iPhone',
    answers: {
      [ROUTE]: () => answer(1, 10),
      'settings/openPayStatus': { code: 1, data: true },
      'settings/checkIosUpdate': { code: 1 },
    },
  })
  await expect.element(screen.getByText('达人1-0')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '云剪任务' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '达人入驻' })).not.toBeInTheDocument()
  await expect.element(screen.getByText(/抖音号/)).not.toBeInTheDocument()
})

test('only who is signed in sees the ranking', async () => {
  // Stores an identity without a token, in place of the default login.
  const { sentTo } = await openRanking({ stored: { identity: '达人' } })
  await expect.poll(() => openPages().at(-1)!.entry.path).toEqual('pages/login/openlogin')
  // The cards must not be asked for either, as there is no user to ask them for.
  expect(sentTo('daren.daren/index')).toEqual([])
})
