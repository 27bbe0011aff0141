/*
 * Takes influencer cards through registration by way of Douyin, unbinding and the choice of one
 * for a task. The tests share the app's prepared backend, which remembers what it is sent within a
 * test: an added card shows up in the list, and tasks given back free their card. The last two
 * tests answer the card list themselves to control what the user owns. Douyin's page is never
 * really visited; watchOutside catches its address and openWithText brings the answer back.
 */
import { expect, test } from 'vitest'
import { openWithText } from '../../../host/launch'
import { open } from '../../../host/navigate'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { watchOutside } from '../../../test/outside'

const path = () => currentPage.value!.entry.path

test('an influencer registers a Douyin account and sees its card under review', async () => {
  const opened = watchOutside()
  const { screen, sentTo } = await openApp('pages/taster/tasterCard', { stored: signedIn })
  await expect.element(screen.getByText('抖音号:zubo_33337')).toBeVisible()
  await screen.getByRole('button', { name: '添加名片' }).click()

  const send = screen.getByRole('button', { name: '提交' })
  // Sent while still empty, the form asks for consent before anything else.
  await send.click()
  await expect.element(screen.getByText('请先同意页尾的《达人入驻须知》')).toBeVisible()
  await screen.getByText('我已阅读').click()
  await screen.getByPlaceholder('请输入抖音名').fill('林小满的杭州探店与美食日记本子')
  await screen.getByPlaceholder('请输入抖音ID').fill('linlin88')
  await screen.getByPlaceholder('请输入抖音粉丝数量').fill('5200')
  await screen.getByPlaceholder('请输入抖音点赞数量').fill('88000')
  await screen.getByRole('button', { name: '请选择您的性别' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '请选择平台团购等级' }).click()
  await screen.getByText('Lv1', { exact: true }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByPlaceholder('请输入联系人电话').fill('13800000001')
  await screen.getByPlaceholder('请输入联系人微信号').fill('lin-wx')
  await send.click()
  await expect.element(screen.getByText('请选择达人标签').first()).toBeVisible()
  // Douyin isn't asked for an address while something is still missing from the form.
  expect(sentTo('video.douyinVideoDaren/getAuthUrl')).toEqual([])
  await screen.getByText('请选择达人标签').first().click()
  // The fourth is one too many.
  for (const tag of ['美食', '探店', '亲子', '旅行']) await screen.getByRole('checkbox', { name: tag }).click()
  await screen.getByRole('button', { name: '关闭' }).click()

  // Somebody's link has opened the app before.
  openWithText('zubo://open/data?open_id=stranger')
  // The open_id of that earlier link must not be taken for Douyin's answer; the card below has to
  // carry open_1001.
  await send.click()
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  // Back without an answer nothing is sent; the next try asks Douyin again.
  document.dispatchEvent(new Event('visibilitychange'))
  // Coming back without an answer has to be noticed before the form is sent again, and that takes
  // a moment.
  await new Promise(resolve => setTimeout(resolve, 600))
  await send.click()
  await expect.poll(() => opened).toHaveBeenCalledTimes(2)
  expect(sentTo('daren.daren/add')).toEqual([])
  // Douyin's page leads back by the app's own address.
  const allowed = await fetch(String(opened.mock.lastCall![0]), { method: 'POST' })
  // The header may hold a relative address, hence the origin. Its `open` parameter carries the
  // text that the app is then opened with.
  const way = new URL(allowed.headers.get('location')!, location.origin)
  expect(way.pathname).toBe('/')
  openWithText(way.searchParams.get('open')!)

  await expect.element(screen.getByText('抖音号:linlin88')).toBeVisible()
  expect(path()).toBe('pages/taster/tasterCard')
  // One row means one registration in spite of three attempts with a complete form or nearly so.
  // The tags are the first three joined by commas, and 'Lv1' is sent as '1'.
  expect(sentTo('daren.daren/add').map(({ data }) => [data.douyin_open_id, data.tags, data.type, data.level])).toEqual([
    ['open_1001', '美食,探店,亲子', '0', '1'],
  ])
  // nth counts from zero, so this waits for a second mark of that kind.
  await expect.element(screen.getByText('审核中').nth(1)).toBeVisible()
})

test('only an approved card is unbound, after a question, and none with which tasks are under way', async () => {
  const { screen, sentTo } = await openApp('pages/taster/tasterCard', { stored: signedIn })
  // The locator has to match a single button, so this also fails if a card that isn't approved
  // offers to be unbound.
  async function unbind() {
    await screen.getByRole('button', { name: '解绑名片' }).click()
    await screen.getByRole('button', { name: '确定' }).click()
  }
  await unbind()
  await expect.element(screen.getByText('名片还有进行中的任务，不能解绑')).toBeVisible()
  // These two tasks hold the card. They are given back by plain requests past the app, which is
  // why the token is added by hand.
  for (const id of ['8001', '8002']) {
    await fetch('/api/task.task/back', { method: 'POST', body: new URLSearchParams({ token: signedIn.token, id }) })
  }
  await unbind()
  await expect.element(screen.getByText('抖音号:zubo_33337')).not.toBeInTheDocument()
  await expect.element(screen.getByText('抖音号:zubo_33374')).toBeVisible()
  // Both attempts reached the server with the same card, so the first refusal was the server's.
  expect(sentTo('daren.daren/del').map(({ data }) => data.id)).toEqual(['1', '1'])
})

// With no page below it, the form falls back on `beneath` of its page entry, which goes by the
// identity.
test.each([
  ['达人', 'pages/reindex/rank'],
  ['商家', 'pages/pages/merchant_master/merchant_master'],
])('opened alone, the registration leads a %s to %s', async (identity, to) => {
  const { screen } = await openApp('pages/taster/register', { stored: { ...signedIn, identity } })
  await screen.getByRole('button', { name: '返回' }).click()
  await expect.element(screen.getByText('返回后不保存已填写内容')).toBeVisible()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(path).toBe(to)
})

test('a card that was unbound since it was chosen is not handed in', async () => {
  // The answer below is a function, so it reads this variable anew at each request and the list
  // can change midway.
  let cards = [{ id: 1, account: '小满探店', status: 1 }]
  const { screen } = await openApp('pages/taster/selectCard', {
    stored: signedIn,
    answers: { 'daren.daren/index': () => ({ code: 1, data: { data: cards } }) },
  })
  await screen.getByRole('radio', { name: '小满探店' }).click()
  cards = [{ id: 2, account: '小满的厨房', status: 1 }]
  // Opening another page and going back shows the picker again, which makes it ask for the cards
  // anew.
  open('pages/taster/tasterCard')
  history.back()
  await expect.element(screen.getByRole('radio', { name: '小满的厨房' })).toBeVisible()
  // Card 1 was chosen and is gone, and the choice must not pass to card 2 in its place.
  await screen.getByRole('button', { name: '选择名片' }).click()
  await expect.element(screen.getByText('请先选择名片')).toBeVisible()
})

test('who has no card is led from the choice of cards to the form, once', async () => {
  const { screen } = await openApp('pages/taster/selectCard', {
    stored: signedIn,
    answers: { 'daren.daren/index': { code: 1, data: { data: [] } } },
  })
  await expect.element(screen.getByText('请先添加您的名片')).toBeVisible()
  expect(path()).toBe('pages/taster/register')
  await screen.getByRole('button', { name: '返回' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  // The picker is shown again and there is still no card, yet it stays and explains itself instead
  // of leading to the form a second time.
  await expect.element(screen.getByText('还没有商家任务的名片，添加后就能报名')).toBeVisible()
})
