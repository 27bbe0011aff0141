/*
 * Runs the episode player inside the whole app and checks it from outside: by what is on the
 * screen, whether the video plays, and which requests were sent. openDeck opens a path with
 * made-up answers for the routes and returns helpers to read the episode in view, press buttons
 * and swipe. Answers may be functions that keep count or state, so that a page can fail twice or
 * an episode be unlocked once it is paid for. Much happens only after an answer has come, so most
 * checks poll.
 */
import { expect, test } from 'vitest'
import { back } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import type { TheatreEpisode } from './episodes'
// Its code is there before the first test waits for it.
import './EpisodePlayerPage.vue'

/**
 * The theatre has its own id and token beside the app's login. The token differs from the app's on
 * purpose of the check on tapLove below, which would fail if the wrong one were sent.
 */
const member = { ...signedIn, userinfo: { id: 1001, token: `theatre-${signedIn.token}`, config: {} } }
const episode = (mid: number): Partial<TheatreEpisode> => ({
  _id: `e${mid}`,
  vid: 7,
  mid,
  name: `第${mid}集`,
  title: '雾岛来客',
  img: '',
  url: '/clip.webm',
  pays: 0,
  like: 1,
  iszj: 1,
  like_n: 5,
})

/** A series of three episodes. */
const three = ({ data }: { data: Record<string, string> }) =>
  data.page === '1' ? { isempty: 1, data: [episode(1), episode(2), episode(3)] } : { isempty: 0, data: [] }

/**
 * `start` is spread last, so a test can replace the signed-in member: `stored: {}` makes a guest.
 */
async function openDeck(path: string, start: Start = {}) {
  const app = await openApp(path, { stored: member, ...start })
  // Looked up anew at each call, as another item loses `inert` after a swipe. Before the first
  // episode is there it finds nothing, which is why the helpers below use `?.` and polls simply go
  // on.
  const current = () => document.querySelector('.swipe-item:not([inert]) section')!
  return {
    ...app,
    shown: () => current()?.getAttribute('aria-label'),
    video: () => current()?.querySelector('video'),
    press: (name: string | RegExp) => app.screen.getByRole('button', { name }).last().click(),
    /** A button beside an episode. */
    beside: (title: string, name: string) => app.screen.getByRole('region', { name: title }).getByRole('button', { name }),
    // Negative screens go back. The jump is instant, so no positions in between are passed
    // through.
    swipe(screens = 1) {
      const list = document.querySelector('.swipe-list')!
      list.scrollBy({ top: screens * list.clientHeight, behavior: 'instant' })
    },
  }
}

test('the episodes form a ring, and each goes on to the next at its end', async () => {
  const { shown, video, swipe } = await openDeck('pages/theatre/detail?vid=7', {
    answers: { 'theatre/api/video/videoinfo': three },
  })
  await expect.poll(shown).toBe('雾岛来客 第1集')
  // One step back from index 0 of three is ((-1 % 3) + 3) % 3 = 2, the third episode.
  swipe(-1)
  await expect.poll(shown).toBe('雾岛来客 第3集')
  await expect.poll(() => video()?.paused).toBe(false)
  // Sent by hand, so the test needn't wait for the clip to run out. At index 2 the deck has asked
  // for page 2, whose `isempty: 0` marks the list as whole; only then does 3 % 3 = 0 lead to the
  // first episode instead of staying at the last.
  video()!.dispatchEvent(new Event('ended'))
  await expect.poll(shown).toBe('雾岛来客 第1集')
})

test('a start that lies on a page which fails is waited for; nothing else plays meanwhile', async () => {
  // Page 2 fails while this is above 0: once on opening and once after the first retry. The second
  // retry gets episode 3.
  let failures = 2
  const { shown, sentTo, press } = await openDeck('pages/theatre/detail?vid=7&mid=3', {
    answers: {
      'theatre/api/video/videoinfo': ({ data }: { data: Record<string, string> }) => {
        if (data.page === '1') return { isempty: 1, data: [episode(1), episode(2)] }
        return failures-- > 0 ? new Response('', { status: 502 }) : { isempty: 1, data: [episode(3)] }
      },
    },
  })
  await press('点击重试')
  await press('点击重试')
  await expect.poll(shown).toBe('雾岛来客 第3集')
  // The whole list is compared: had episode 1 or 2 played while the start was missing, its number
  // would stand here too.
  await expect.poll(() => sentTo('theatre/api/video/bfjl').map(({ data }) => data.mid)).toEqual(['3'])
})

test('an episode that was bought from the list plays then, and not after a refusal', async () => {
  // Read whenever the episodes are asked for, so the list that is loaded after the sale has
  // episode 3 unlocked.
  let pays = 1
  const sales = [
    { code: 0, msg: '该剧集已下架' },
    { code: 1, msg: '购买成功' },
  ]
  const { screen, shown, video, beside, press } = await openDeck('pages/theatre/detail?vid=7', {
    answers: {
      'theatre/api/video/videoinfo': ({ data }: { data: Record<string, string> }) =>
        data.page === '1' ? { isempty: 1, data: [episode(1), episode(2), { ...episode(3), pays }] } : { isempty: 0, data: [] },
      'theatre/api/video/buy': () => {
        const sale = sales.shift()!
        // A refusal has code 0 and leaves the episode locked; the second sale has code 1 and frees
        // it.
        if (sale.code) pays = 0
        return sale
      },
    },
  })
  await expect.poll(() => video()?.paused).toBe(false)
  await beside('雾岛来客 第1集', '选集').click()
  await press(/第3集/)
  // Else the first one would end meanwhile, and another be offered.
  await expect.poll(() => video()?.paused).toBe(true)
  await press(/购买本集/)
  await press(/^支付/)
  await expect.element(screen.getByText('该剧集已下架')).toBeVisible()
  await press(/^支付/)
  await expect.poll(shown).toBe('雾岛来客 第3集')
  await expect.poll(() => video()?.paused).toBe(false)
})

test('an episode further on that was bought plays, though the one on the screen is still locked', async () => {
  let pays = 1
  const { screen, shown, beside, press } = await openDeck('pages/theatre/detail?vid=7&mid=2', {
    answers: {
      'theatre/api/video/videoinfo': ({ data }: { data: Record<string, string> }) => {
        // Episode 2 stays locked whatever is bought; `pays` counts for episode 3 alone, which
        // comes with page 2.
        if (data.page === '1') return { isempty: 1, data: [episode(1), { ...episode(2), pays: 1 }] }
        return data.page === '2' ? { isempty: 1, data: [{ ...episode(3), pays }] } : { isempty: 0, data: [] }
      },
      'theatre/api/video/buy': () => ((pays = 0), { code: 1, msg: '购买成功' }),
    },
  })
  await press('关闭')
  await expect.element(screen.getByRole('dialog', { name: '解锁剧集' })).not.toBeInTheDocument()
  await beside('雾岛来客 第2集', '选集').click()
  await press(/第3集/)
  await press(/购买本集/)
  await press(/^支付/)
  await expect.poll(shown).toBe('雾岛来客 第3集')
})

test('a like is for the episode, following for the whole series', async () => {
  const stored = { code: 1, msg: '' }
  const { sentTo, shown, beside, swipe } = await openDeck('pages/theatre/detail?vid=7', {
    answers: {
      'theatre/api/video/videoinfo': three,
      'theatre/api/user/tapLove': stored,
      'theatre/api/user/videorecord': stored,
    },
  })
  await beside('雾岛来客 第1集', '点赞').click()
  await beside('雾岛来客 第1集', '追剧').click()
  // 5 likes came with the episode, and the tap adds one.
  await expect.element(beside('雾岛来客 第1集', '点赞')).toHaveTextContent('6')
  swipe()
  await expect.poll(shown).toBe('雾岛来客 第2集')
  await expect.element(beside('雾岛来客 第2集', '追剧')).toHaveAttribute('aria-pressed', 'true')
  await expect.element(beside('雾岛来客 第2集', '点赞')).toHaveAttribute('aria-pressed', 'false')
  // Numbers travel as text, hence '7' and '1'. A single entry also shows that the tap was sent
  // once.
  expect(sentTo('theatre/api/user/tapLove').map(({ data }) => data)).toEqual([
    { vid: '7', mid: '1', token: member.userinfo.token, uid: '1001' },
  ])
  // Who stays with an episode is remembered for it.
  await expect.poll(() => sentTo('theatre/api/video/bfjl').at(-1)?.data).toMatchObject({ vid: '7', mid: '2' })
})

test('a guest watches what is free and is asked to sign in for the rest', async () => {
  const { screen, sentTo, video, press, beside } = await openDeck('pages/theatre/detail?vid=12', { stored: {} })
  await expect.poll(() => video()?.paused).toBe(false)
  await beside('长安月下客 第1集', '点赞').click()
  await expect.element(screen.getByText('请先登录')).toBeVisible()
  await press('取消')
  await beside('长安月下客 第1集', '选集').click()
  await press(/第5集/)
  await press(/开通VIP/)
  await expect.element(screen.getByText('请先登录')).toBeVisible()
  // Neither the like nor the watching of a guest may reach the server.
  expect([...sentTo('theatre/api/user/tapLove'), ...sentTo('theatre/api/video/bfjl')]).toEqual([])
})

test('a recommended episode leads to its series, at the same place, and has the marks that it gets there', async () => {
  const { shown, beside, swipe } = await openDeck('pages/client/video', {
    // Gives `vid` as text. askEpisodes makes a number of it, which the marks need, as they compare
    // series with ===.
    retell: (name, value) => (name === 'vid' ? String(value) : value),
  })
  await expect.poll(shown).toBe('长安月下客 第1集')
  swipe()
  await expect.poll(shown).toBe('午夜末班车 第2集')
  await beside('午夜末班车 第2集', '看全集').click()
  await arrive('pages/theatre/detail', { vid: '13', mid: '2', fxpid: '1001' })
  await expect.poll(shown).toBe('午夜末班车 第2集')
  const marks = ['点赞', '追剧']
  // The page below stays open and may have a region of the same name, so the last one is taken.
  for (const name of marks) await beside('午夜末班车 第2集', name).last().click()
  back()
  await arrive('pages/client/video')
  for (const name of marks) await expect.element(beside('午夜末班车 第2集', name)).toHaveAttribute('aria-pressed', 'true')
})
