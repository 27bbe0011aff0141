/*
 * Drives the feed page as a user would and checks two things: which videos come into view, and
 * what was sent to the server for them. `openFeed` opens the page for a signed-in user and adds
 * `tap` and `asked`. Stored values, single answers and even the form of values can be replaced for
 * one test. Expectations on the page are awaited, so a step begins only when the one before it has
 * shown its result.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { open } from '../../../host/navigate'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { startUpSkills } from '../../shell/cloud/videos'
import { coinPost } from '../../shell/requests'
import { kept } from '../../shell/session'

const FEED = 'pages/vdplay/indexapp'

/**
 * Entries of `kept` win over those of `signedIn` with the same key. Within this function the
 * parameter hides the imported `kept`.
 */
async function openFeed(query = '', kept = {}, answers: Start['answers'] = {}, retell?: Start['retell']) {
  const app = await openApp(FEED + query, { stored: { ...signedIn, ...kept }, answers, retell })
  // The name must match in full, and the first match is taken, since videos that lie side by side
  // have buttons of the same names.
  const tap = (name: string) => app.screen.getByRole('button', { name, exact: true }).first().click()
  // Gives the inner data of the list and search requests, in the order they were sent. It is read
  // afresh at each call, so call it again after a further step.
  const asked = () =>
    app
      .sentTo('cloud/show')
      .filter(({ data }) => ['play/list', 'play/search'].includes(data.action!))
      .map(({ data }) => data.data as unknown as Record<string, unknown>)
  return { ...app, tap, asked }
}

/** What the community's grid has left on the phone: it holds no small businesses. */
const grid = [{ _id: 'g', userInfo: {}, vdInfo: { vdtitle: '湖边日落' }, adInfo: { showad: 0 } }]

test('the tabs of the feed show what is liked most, and whom the user follows', async () => {
  // Numbers may come as texts.
  const { screen, tap } = await openFeed('', {}, {}, (_, value) => (typeof value === 'number' ? String(value) : value))
  await tap('发现')
  await expect.element(screen.getByRole('region', { name: /巴斯克蛋糕/ })).toBeInViewport()
  // Sought within the navigation, because a video can have a button of its own that is also called
  // 关注.
  await screen.getByRole('navigation', { name: '视频' }).getByRole('button', { name: '关注' }).click()
  await expect.element(screen.getByRole('region', { name: /咖啡馆/ })).toBeInViewport()
})

test('the feed of small businesses is narrowed by class and searched', async () => {
  // The stored grid holds only a sunset, so the breakfast stall expected next can't have come from
  // it.
  const { screen, tap, asked, sentTo } = await openFeed('?preneurship=1', { video_find_list1: grid })
  const shown = (name: RegExp) => expect.element(screen.getByRole('region', { name })).toBeInViewport()
  await shown(/早餐摊/)
  expect(asked()[0]).toMatchObject({ pageindex: 0, skill: startUpSkills })
  await tap('奶茶')
  await shown(/奶茶小店/)
  await tap('搜索')
  await screen.getByRole('searchbox').fill('火锅')
  ;(screen.getByRole('searchbox').element() as HTMLInputElement).form!.requestSubmit()
  await shown(/火锅探店/)
  // Leaving the search brings back the class that was chosen before it, not the whole feed.
  await tap('取消')
  await shown(/奶茶小店/)
  await tap('关注')
  await shown(/早餐摊/)
  await expect.element(screen.getByRole('button', { name: '关注', pressed: true })).toBeVisible()
  // The last query is the one for the videos of followed authors, whose skills become an `in`
  // condition. Arrays are compared whole here, so a list still narrowed to 奶茶 would not pass.
  const { data } = sentTo('cloud/collection/qx_vdList').at(-1)!
  expect(data.where).toMatchObject({ skill: { in: startUpSkills } })
})

test.each([
  ['731004', /通勤穿搭/],
  // Newer videos have moved it on to another page.
  ['731020', /一个人做播客/],
])('the video %s of a shared link comes first', async (VID, name) => {
  const { screen } = await openFeed(`?pageindex=0&VID=${VID}`)
  await expect.element(screen.getByRole('region', { name })).toBeInViewport()
})

test('a shared video comes first also where the list takes a second try', async () => {
  let isLost = true
  // The answer is worked out at each request: a refusal while `isLost` holds, and after that
  // `undefined`, which leaves the request to the usual backend.
  const { screen, tap } = await openFeed(
    '?pageindex=0&VID=731020',
    {},
    { 'cloud/show': () => (isLost ? { code: 0, msg: '' } : undefined) },
  )
  await expect.element(screen.getByRole('button', { name: '点击重试' })).toBeVisible()
  isLost = false
  await tap('点击重试')
  await expect.element(screen.getByRole('region', { name: /一个人做播客/ })).toBeInViewport()
})

test('pulling the list down goes on to the next page, and after the last one begins again', async () => {
  const { screen, asked } = await openFeed('?pid=7')
  await expect.element(screen.getByRole('region').first()).toBeInViewport()
  const list = document.querySelector('.swipe-list')!
  const touch = (type: string, clientY: number) =>
    list.dispatchEvent(new TouchEvent(type, { touches: [new Touch({ identifier: 1, target: list, clientY })] }))
  // One pull moves a finger down by 200 pixels. It gives the page numbers asked for so far, so
  // that a poll can pull and look in one step.
  const pull = () => {
    touch('touchstart', 100)
    touch('touchmove', 300)
    touch('touchend', 300)
    return asked().map(({ pageindex }) => pageindex)
  }
  // Each try pulls once more. Page 0 has to be asked for again at the third place or later: [0, 1]
  // gives 0 and [0, 0] gives 1, which are too little, while [0, 1, 0] gives 2 and passes.
  await expect.poll(() => pull().lastIndexOf(0), { interval: 700, timeout: 30_000 }).toBeGreaterThan(1)
  await expect.element(screen.getByText('没有视频')).not.toBeInTheDocument()
})

test('no more skills are chosen than are allowed, and the user reads why', async () => {
  // One skill is allowed and 吉他 already takes that place, so the next tap has to be turned down.
  const { screen } = await openApp('pages/vdplay/add-release-skill?num=1&data=吉他', { stored: signedIn })
  await screen.getByRole('button', { name: '美食探店' }).click()
  await expect.element(screen.getByText('最多只能选择 1 个标签')).toBeVisible()
  await expect.element(screen.getByText('最多可以选择1个技能:')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '美食探店', pressed: true })).not.toBeInTheDocument()
})

test('a gift is paid in coins and counts for the video; who has too few is offered more', async () => {
  const { screen, tap, sentTo } = await openFeed('?pid=7')
  await tap('拜师')
  await expect.element(screen.getByText('余额：3260 金币')).toBeVisible()
  await tap('赠送跑车')
  // The car costs 10 coins: the button of the video counts up to 10, and the balance falls from
  // 3260 to 3250.
  await expect.element(screen.getByRole('button', { name: '拜师' }).first()).toHaveTextContent('10')
  await tap('拜师')
  await expect.element(screen.getByText('余额：3250 金币')).toBeVisible()
  await screen.getByRole('button', { name: /城堡/ }).click()
  await tap('赠送城堡')
  await expect.element(screen.getByText('金币余额不中')).toBeVisible()
  await screen.getByRole('button', { name: '充值', exact: true }).last().click()
  await expect.element(screen.getByRole('button', { name: /^立即充值 [1-9]\d* 元$/ })).toBeVisible()
  await expect.element(screen.getByText('余额：3250 金币').last()).toBeVisible()
  // The castle was turned down before anything was sent, so the car remains the only gift.
  expect(sentTo('gift.gift/send')).toHaveLength(1)

  // The author has the coins, and gives themselves none.
  kept.set('token', 'token-13800000003')
  // Sends the data of the first gift once more, now with the author's token, so that giver and
  // receiver are the same person.
  await coinPost('gift.gift/send', sentTo('gift.gift/send')[0]!.data)
  open('pages/vdplay/my')
  await expect.element(screen.getByText('金币收入：956')).toBeVisible()
  open('pages/live/liveCard')
  await expect.element(screen.getByLabelText('我的金币').getByText('10', { exact: true })).toBeVisible()
})

test('a gift is seen over the whole page until the next swipe, and the browser turns the ring by itself', async () => {
  // Every media query is answered with no, so the result doesn't hang on what the machine running
  // the test prefers.
  const moving = vi.spyOn(window, 'matchMedia').mockImplementation(() => ({ matches: false }) as MediaQueryList)
  onTestFinished(() => moving.mockRestore())
  const { tap } = await openFeed('?pid=7')
  await tap('拜师')
  await tap('赠送跑车')
  // The canvas of the gift is told from others by being as wide as the window.
  const shown = () => [...document.querySelectorAll('canvas')].find(canvas => canvas.clientWidth === innerWidth)
  // Reads each pixel as one 32-bit number; any that isn't 0 means that something is painted.
  // Without a canvas it gives `undefined`, and the poll goes on.
  const isDrawn = (canvas = shown()) =>
    canvas && new Uint32Array(canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height).data.buffer).some(Boolean)
  await expect.poll(isDrawn).toBe(true)
  document.querySelector('.swipe-list')!.scrollBy({ top: innerHeight, behavior: 'instant' })
  // It ends by itself after six seconds.
  await expect.poll(shown, { timeout: 3000 }).toBeUndefined()
  // The ring is an image whose inline style names the animation `turn`.
  await expect.poll(() => document.querySelector('img[style*=turn]'), { timeout: 30_000 }).not.toBeNull()
})

test('the last coins buy a gift too', async () => {
  // The balance equals the price of the car, the edge at which a gift must still go through.
  const { tap, sentTo } = await openFeed('?pid=7', {}, { 'tcoin.gcoin/get': { code: 1, data: { gold_coin: 10 } } })
  await tap('拜师')
  await tap('赠送跑车')
  await expect.poll(() => sentTo('gift.gift/send')).toHaveLength(1)
})

test('a video shows the goods that it sells, and the feed is narrowed to chosen skills', async () => {
  const { screen, tap, asked } = await openFeed('?pid=7&VID=731000')
  await tap('购买')
  await expect.element(screen.getByRole('heading', { name: '草原风干牛肉' })).toBeVisible()
  await expect.element(screen.getByText('视频相关第 2 个商品')).toBeVisible()
  await tap('关闭')
  await tap('技能')
  await screen.getByRole('button', { name: '吉他' }).click()
  await tap('确定')
  await expect.element(screen.getByRole('region', { name: /吉他弹唱/ })).toBeInViewport()
  // The next page may have been asked for as well.
  expect(asked()).toContainEqual(expect.objectContaining({ pageindex: 0, skill: ['吉他'] }))
  await tap('不再筛选技能')
  await expect.element(screen.getByRole('region', { name: /火锅探店|咖啡馆/ }).first()).toBeInTheDocument()
  // Taking the filter away sends an empty list of skills, which has to be in the latest request.
  expect(asked().at(-1)).toMatchObject({ skill: [] })
})
