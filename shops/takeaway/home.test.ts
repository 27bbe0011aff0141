/*
 * Follows users of the takeaway shop from its home page through lists of goods, an order and its
 * payment, and through links that bring a login or share goods. The pages run against the test
 * back end, and sentTo shows which requests they made and in what order. Messages of the phone app
 * come in through the global getVueMessage as JSON text. Several tests wait for a request or a
 * page before they go on, because the later checks compare whole lists of requests or read the
 * screen only once.
 */
import { expect, onTestFinished, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { openShop, signedInAtShops } from '../../test/openShop'
import { $platform } from '../template/core/platform'
import { go } from '../template/core/router'
import { pageShare } from '../template/core/share'
import { useUserStore } from '../template/core/stores/user'

test('a takeaway is found, ordered with its way of delivery, paid for and fetched with a code', async () => {
  const { screen, sentTo } = await openShop('takeaway', '', { stored: signedInAtShops })
  // This message is what makes the shop a takeaway here: the lists of goods asked for afterwards
  // carry waimai "1", which is checked near the end.
  getVueMessage(JSON.stringify({ name: 'templateId', value: 17 }))
  await screen.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '客栈' }).click()
  await screen.getByRole('tab', { name: '小吃' }).click()
  await screen.getByRole('button', { name: '炸鸡全家桶' }).click()
  await screen.getByRole('button', { name: '立即购买' }).click()
  // The button in the dialog has the same name as the one on the page behind it, so the search is
  // kept to the dialog.
  await screen.getByRole('dialog').getByRole('button', { name: '立即购买' }).click()
  await screen.getByRole('radio', { name: '先囤后约' }).click()
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/pay/index')
  // The pay service's ways, of which there are three, take the place of the shop's.
  await expect.poll(() => screen.getByRole('radio').elements()).toHaveLength(3)
  await screen.getByRole('radio').first().click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
  // The list type is the number 7 in payMethods and arrives as text, since it travels in the query
  // of a GET request.
  expect(sentTo('/api/pay/index')[0]!.data.type).toBe('7')
  expect(sentTo('goods.list').at(-1)!.data.waimai).toBe('1')

  await screen.getByRole('button', { name: '查看订单' }).click()
  await screen.getByRole('button', { name: '炸鸡全家桶' }).click()
  await expect.element(screen.getByRole('img', { name: '核销码' })).toBeVisible()
})

test('the phone app says once what it shows the takeaway for, and a reload leaves the user where they are', async () => {
  await openShop('takeaway', '', { stored: signedInAtShops })
  const messages = [
    { name: 'templateId', value: 17 },
    { name: 'latandlon', value: { longitude: 120.1, latitude: 30.2 } },
    { name: 'movie' },
  ]
  // The three messages go in one after the other without a wait. The last one leads to the film
  // page, while the first two leave a template id and a position to be kept.
  for (const message of messages) getVueMessage(JSON.stringify(message))
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/movieticket')
  // No message is sent after this second opening, so whatever the shop still knows of the template
  // and the position it has kept over the restart.
  const { sentTo } = await openShop('takeaway', '', { restarts: true })
  await expect.poll(() => sentTo('goods.list').at(-1)?.data.waimai).toBe('1')
  // The first start couldn't know the template yet; the one after the restart sends 17, by now as
  // text.
  expect(sentTo('app.init').map(({ data }) => data.templateId)).toEqual([undefined, '17'])
  await expect.poll(() => sentTo('app.regeo').at(-1)?.data).toMatchObject({ longitude: '120.1', latitude: '30.2' })
  // The message about films has done its work before the restart and must not lead to the film
  // page a second time.
  expect(currentPage.value!.entry.path).toBe('pages/index/index')
})

test('goods are narrowed down by category, order and words, and go on when asked to', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/index/inndemo')
  const more = screen.getByRole('button', { name: '下拉加载更多' })
  await more.click()
  // The second page has to be asked for before the search begins, or the order of requests
  // compared below would not be certain.
  await expect.poll(() => sentTo('goods.list')).toHaveLength(2)
  await screen.getByPlaceholder('搜索吃喝玩乐').fill('牛肉')
  await screen.getByRole('button', { name: '搜索', exact: true }).click()
  // Choosing an order drops the words searched for: the request with the price order has no
  // keyword, though the one before it had.
  await screen.getByRole('button', { name: '价格优先' }).click()
  await screen.getByRole('tab', { name: '小吃' }).click()
  await expect.element(screen.getByRole('button', { name: '炸鸡全家桶' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '老火锅双人餐' })).not.toBeInTheDocument()
  // Each row is category, order, words and page. Only the button for more goes from page 1 to 2; a
  // new search, order or category starts again at page 1.
  expect(sentTo('goods.list').map(({ data }) => [data.category_id, data.sort, data.keyword, data.page])).toEqual([
    ['172', 'weigh', undefined, '1'],
    ['172', 'weigh', undefined, '2'],
    ['172', 'weigh', '牛肉', '1'],
    ['172', 'price', undefined, '1'],
    ['12', 'price', undefined, '1'],
  ])
  // Which end of an order comes first is the back end's choice.
  expect(sentTo('goods.list').filter(({ data }) => 'order' in data)).toEqual([])
})

test('goods of categories that lead further wait for a choice', async () => {
  // The category answers with a style and one child instead of the usual set, so the page has tabs
  // to offer but no goods to ask for yet.
  const { screen, sentTo } = await openShop('takeaway', 'pages/index/inndemo', {
    answers: { 'category.list': { error: 0, data: { style: 'second_one', children: [{ id: 14, name: '客栈' }] } } },
  })
  await screen.getByRole('tab', { name: '客栈' }).click()
  await expect.element(screen.getByRole('button', { name: '山间客栈大床房' })).toBeVisible()
  // The one request is that of the tab just chosen. Had the page asked for goods while opening,
  // there would be two.
  expect(sentTo('goods.list')).toHaveLength(1)
})

test('the category page opens on the category of its link and keeps it under "all"', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/index/shopcategory?Id=14')
  await expect.element(screen.getByRole('tab', { name: '客栈' })).toHaveAttribute('aria-selected', 'true')
  // "All" asks with neither category nor order, so the hot pot, which is not among the goods of
  // category 14, shows up.
  await screen.getByRole('tab', { name: '全部' }).click()
  await expect.element(screen.getByRole('button', { name: '老火锅双人餐' })).toBeVisible()
  // Choosing an order leaves "all" behind: the request names category 14 again, and the hot pot
  // has to go.
  await screen.getByRole('button', { name: '销量优先' }).click()
  await expect.element(screen.getByRole('button', { name: '老火锅双人餐' })).not.toBeInTheDocument()
  expect(sentTo('goods.list').map(({ data }) => [data.category_id, data.sort])).toEqual([
    ['14', 'weigh'],
    [undefined, undefined],
    ['14', 'sales'],
  ])
})

// Each row gives the button to press, what the browser has stored and the nickname to expect. The
// first starts with a token that doesn't count as a login, which accepting must replace; the
// second starts with none and must stay signed out.
test.each<[string, Record<string, string>, string | undefined]>([
  ['登录', { token: 'of-last-year' }, '周野'],
  ['不登录', {}, undefined],
])('who follows a link with a login is asked before it signs them in and leads on (%s)', async (answer, stored, name) => {
  // The page to lead on to is percent-encoded, as its slashes stand inside the value of a
  // parameter.
  const link = 'pages/index/index?Authorization=takeaway-1002&page=%2Fpages%2Findex%2Fcart'
  const { screen } = await openShop('takeaway', link, { stored })
  const question = screen.getByRole('dialog', { name: '登录“周野”的账号？' })
  await expect.element(question).toBeVisible()
  // Until the question is answered, the link may neither sign anybody in nor move on to the cart.
  expect([currentPage.value!.entry.path, useUserStore().isLogin]).toEqual(['pages/index/index', false])
  // The match has to be exact, because the name of the button that declines contains the name of
  // the one that accepts.
  await question.getByRole('button', { name: answer, exact: true }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/cart')
  await expect.poll(() => useUserStore().userInfo.nickname).toBe(name)
  // The token came in an address, so the addresses of the session's history are searched for it
  // along with the state of the current entry. It must be left in none of them.
  const addresses = navigation.entries().map(({ url }) => url)
  expect(addresses.join() + JSON.stringify(history.state)).not.toContain('takeaway-1002')
})

test('a login that a link brings takes nobody else’s place', async () => {
  const { sentTo } = await openShop('takeaway', 'pages/index/index?Authorization=takeaway-1002', { stored: signedInAtShops })
  // As the shop starts, and before the link's login could count.
  await expect.poll(() => sentTo('user.profile').length).toBe(2)
  // With two profiles asked for, the login of the link has had its chance. The user who was signed
  // in before has to remain, on the page as well as in storage.
  await expect.poll(() => useUserStore().userInfo.nickname).toBe('林小满')
  expect(localStorage.getItem('token')).toBe(signedInAtShops.token)
})

test('pages share the goods that was shared last, in the name of who is signed in', async () => {
  // The column matters: sharedGoods gives nothing for a poster without one.
  const poster = { type: 'goods', column: 'goodscol', title: '炸鸡全家桶' }
  await openShop('takeaway', 'pages/index/inndemo', {
    stored: { ...signedInAtShops, filmstore: { shareInfos: { title: '炸鸡全家桶', query: '77.2.105.1.1', poster } } },
  })
  // sharedGoods splits "77.2.105.1.1" at the dots, drops the 77 and passes on page 2 and goods
  // 105. The new code therefore starts with 1001, the signed-in user, and still leads to the same
  // goods.
  await expect.poll(() => pageShare.value).toMatchObject({ query: '1001.2.105.1.1', title: '炸鸡全家桶', poster })
})

test.each([true, false])('a link can be copied inside the phone app alone (%s)', async inApp => {
  // The platform object is shared by all tests of this module, so the old value is put back even
  // when the test fails.
  const { inApp: before } = $platform
  onTestFinished(() => void ($platform.inApp = before))
  $platform.inApp = inApp
  const { screen } = await openShop('takeaway', 'pages/index/inndemo')
  // The share dialog is opened only once the page has something to share.
  await expect.poll(() => pageShare.value).toBeTruthy()
  go('action:showShareModal')
  await expect.element(screen.getByRole('button', { name: '微信好友' })).toBeVisible()
  // Number turns the flag into the count to expect: one button in the app, none outside it. The
  // count is read once, after the dialog is known to be visible.
  expect(screen.getByRole('button', { name: '复制链接' }).elements()).toHaveLength(Number(inApp))
})
