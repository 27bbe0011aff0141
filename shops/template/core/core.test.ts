import { expect, test, vi } from 'vitest'
import { watch } from 'vue'
import { said, toast } from '../../../host/say'
import { back, currentPage, openPages } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { watchOutside } from '../../../test/outside'
import { $api, ask } from './api'
import { go } from './router'
import { decryptSpm } from './share'
import { useAppStore } from './stores/app'
import { useModalStore } from './stores/modal'
import { useUserStore } from './stores/user'

test('the home page shows the design of the back end, and its links lead on', async () => {
  const { screen, sentTo } = await openShop('shop')
  await expect.element(screen.getByText('明前龙井礼盒')).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/index/index')
  expect(sentTo('app.init')).toHaveLength(1)
  await screen.getByRole('button', { name: '茶饮' }).click()
  expect(currentPage.value!.address).toBe('/pages/goods/list?categoryId=11')
})

test.each([
  ['no connection', () => Promise.reject(new TypeError()), '网络连接失败', 'pages/index/index'],
  ['no design', { error: 0, data: {} }, '未找到模板', 'pages/index/index'],
  ['refused', { error: 1, msg: '店铺已打烊' }, '店铺已打烊', 'pages/goods/index'],
])('a start that failed (%s) says why and can be tried again', async (_, answer, message, path) => {
  let works = false
  const { screen } = await openShop('shop', `${path}?id=101`, {
    answers: { 'app.init': () => (works ? undefined : typeof answer === 'function' ? answer() : answer) },
  })
  await expect.element(screen.getByText(message)).toBeVisible()
  works = true
  await screen.getByRole('button', { name: /重新/ }).click()
  await expect.element(screen.getByText('明前龙井礼盒').first()).toBeVisible()
  expect(currentPage.value!.entry.path).toBe(path)
})

test('who goes back from a start that failed has the shop start again', async () => {
  let works = false
  const { screen } = await openShop('pet', '', {
    answers: { 'app.init': () => (works ? undefined : Promise.reject(new TypeError())) },
  })
  await expect.element(screen.getByText('网络连接失败')).toBeVisible()
  works = true
  back()
  await expect.element(screen.getByText('最快20分钟送达')).toBeVisible()
})

test.each<['shop' | 'takeaway' | 'pet', string[]]>([
  ['shop', ['首页', '分类', '购物车', '我的']],
  ['takeaway', ['首页', '客栈', '电影票', '精选', '我的']],
  ['pet', ['分类', '首页', '商城', '会员', '我的']],
])('the %s opens at home with its own tabs', async (name, tabs) => {
  const { screen } = await openShop(name, '?spm=0.1.0.1.1')
  await expect.element(screen.getByRole('navigation', { name: '主导航' })).toBeVisible()
  const shown = screen.getByRole('navigation', { name: '主导航' }).getByRole('button').elements()
  expect(shown.map(tab => tab.textContent!.trim())).toEqual(tabs)
  expect(currentPage.value!.title).toBe('首页')
  // A reload doesn't count the share again.
  await expect.poll(() => location.hash).toBe(`#/${currentPage.value!.entry.path}`)
})

test('a category opened on top of a tab keeps the bar', async () => {
  const { screen } = await openShop('shop')
  const bar = screen.getByRole('navigation', { name: '主导航' })
  await bar.getByRole('button', { name: '分类' }).click()
  await expect.element(bar.getByRole('button', { name: '分类' })).toHaveAttribute('aria-current', 'page')
  await bar.getByRole('button', { name: '首页' }).click()
  await expect.element(screen.getByText('明前龙井礼盒')).toBeVisible()
})

/** A message as the window gets it. */
const post = (data: unknown, from: Partial<MessageEventInit> = {}) =>
  window.dispatchEvent(new MessageEvent('message', { data, source: window.parent, origin: location.origin, ...from }))
const login = (value?: string) => JSON.stringify({ name: 'Authorization', value })

test('only the phone app that frames the shop may sign in', async () => {
  const { sentTo } = await openShop('pet', '', { stored: { 'zubo:token': 'phone' } })
  post(login('pet-1001'), { source: window })
  post(login('pet-1001'), { origin: 'https://elsewhere.example' })
  post({ name: 'Authorization', value: 'pet-1001' })
  post(login())
  post(login(''))
  post(JSON.stringify({ name: 'templateId', value: 17 }))
  expect(useUserStore().isLogin).toBe(false)

  post(login('pet-1001'))
  post(login('pet-1002'))
  await expect.poll(() => useUserStore().userInfo.nickname).toBe('周野')
  expect(localStorage.getItem('petToken')).toBe('pet-1002')
  expect(localStorage.getItem('zubo:token')).toBe('phone')
  expect(sentTo('app.init')).toHaveLength(1)
})

test('the takeaway takes its template, place and mode from the phone app', async () => {
  let answerLate = () => {}
  const { sentTo } = await openShop('takeaway', '', {
    answers: {
      'app.init': ({ data }) =>
        data.templateId ? undefined : new Promise(done => (answerLate = () => done({ error: 1, msg: '无模板' }))),
    },
  })
  post(JSON.stringify({ name: 'templateId', value: 17 }))
  post(JSON.stringify({ name: 'latandlon', value: { longitude: 120.2, latitude: 30.1 } }))
  expect(JSON.parse(localStorage.getItem('filmstore')!).latandlon).toEqual({ longitude: '120.2', latitude: '30.1' })
  await $api.goods.list({ waimai: 5, page: 1 })
  expect(sentTo('goods.list')[0]!.data).toEqual({ waimai: '1', page: '1' })
  expect(sentTo('app.init').map(({ data }) => data.templateId)).toEqual([undefined, '17'])
  await expect.poll(() => useAppStore().info.name).toBe('Vantrel')
  answerLate()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/index')

  post(JSON.stringify({ name: 'movie' }))
  expect([currentPage.value!.entry.path, useModalStore().auth]).toEqual(['pages/index/index', ''])
  post(login('takeaway-1001'))
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/movieticket')
})

test('a login from the phone app closes the popup and takes nobody away from where they went', async () => {
  const { screen } = await openShop('takeaway')
  post(JSON.stringify({ name: 'movie' }))
  const bar = screen.getByRole('navigation', { name: '主导航' })
  await bar.getByRole('button', { name: '客栈' }).click()
  await bar.getByRole('button', { name: '电影票' }).click()
  const popup = screen.getByRole('dialog', { name: '登录' })
  await expect.element(popup).toBeVisible()
  post(login('takeaway-1001'))
  await expect.element(popup).not.toBeInTheDocument()
  expect(currentPage.value!.entry.path).toBe('pages/index/inndemo')
})

const failed = (status: number, msg?: string) => () => Response.json(msg ? { error: 1, msg } : {}, { status })

test.each<[string, () => unknown, string | undefined, unknown]>([
  ['a refusal', () => ({ error: 2, msg: '库存不足', data: null }), '库存不足', { error: 2, msg: '库存不足' }],
  ['a refusal without words', () => ({ error: 1 }), '服务器开小差啦,请稍后再试~', { error: 1, msg: '' }],
  ['a status', failed(503), '服务不可用', undefined],
  ['a status that turns it down', failed(400, '参数不对'), '参数不对', { error: 400, msg: '参数不对' }],
  ['no connection', () => Promise.reject(new TypeError()), '服务器异常', undefined],
  ['the login page of a network', () => new Response('<html></html>'), '服务器开小差啦,请稍后再试~', undefined],
  ['a late answer', () => Promise.reject(new DOMException('', 'TimeoutError')), '请求超时', undefined],
  [
    'success with words that nobody asked for',
    () => ({ error: 0, msg: '好', data: 1 }),
    undefined,
    { error: 0, msg: '好', data: 1 },
  ],
])('%s is told once and never thrown', async (_, reply, message, result) => {
  const { screen } = await openShop('shop', '', { answers: { 'data.faq': reply } })
  expect(await $api.data.faq()).toEqual(result)
  if (message) await expect.element(screen.getByText(message)).toBeVisible()
  else expect(document.querySelector('.van-toast')).toBeNull()
})

test.each<[string, 'order.calc' | 'cart.update', () => Promise<unknown>, string | undefined]>([
  ['nothing of a question that was posted', 'order.calc', () => $api.order.calc({}), undefined],
  ['of a change', 'cart.update', () => $api.cart.update(1, {}), '库存不足'],
])('who has left the page hears %s', async (_, route, call, words) => {
  await openShop('shop', '', { stored: signedInAtShops, answers: { [route]: { error: 1, msg: '库存不足' } } })
  const answered = call()
  go('/pages/index/search')
  await answered
  expect(said.message?.text).toBe(words)
})

test('nothing in place of a record is a failed answer, an empty list is none', async () => {
  let empty: unknown = null
  const { screen } = await openShop('shop', '', {
    answers: { 'data.richtext': () => ({ error: 0, data: empty }), 'data.faq': { error: 0, data: [] } },
  })
  expect(await ask($api.data.faq())).toEqual([])
  expect(await ask($api.data.richtext(1))).toBeUndefined()
  for (empty of [[], {}]) expect(await ask($api.data.richtext(1))).toBeUndefined()
  await expect.element(screen.getByText('服务器开小差啦')).toBeVisible()
})

test.each<[string, () => unknown]>([
  ['加载中', () => $api.category.list()],
  ['已保存', () => toast('已保存', { ms: 60_000 })],
])('the page stays in reach under "%s"', async (message, say) => {
  const { screen } = await openShop('shop', '', { answers: { 'category.list': () => new Promise(() => {}) } })
  void say()
  await expect.element(screen.getByText(message)).toBeVisible()
  await screen.getByRole('button', { name: '茶饮' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/goods/list')
})

test('a login that ended is dropped and asked for anew, unless another has begun', async () => {
  let answerLate = () => {}
  const { screen } = await openShop('shop', '', {
    stored: signedInAtShops,
    answers: {
      'data.faq': failed(401),
      'data.area': () => new Promise(resolve => (answerLate = () => resolve(failed(401)()))),
    },
  })
  const user = useUserStore()
  const late = $api.data.area()
  await $api.data.faq()
  await expect.element(screen.getByText('您的登陆已过期')).toBeVisible()
  await expect.element(screen.getByRole('dialog', { name: '登录' })).toBeVisible()
  expect([user.isLogin, useModalStore().auth, localStorage.getItem('shopToken')]).toEqual([false, 'smsLogin', null])

  user.setToken('shop-1002')
  answerLate()
  expect(await late).toBe(false)
  expect(user.isLogin).toBe(true)
})

test.each<[string, Record<string, unknown>, () => Promise<unknown>, string | undefined]>([
  ['a silent call', signedInAtShops, () => $api.data.area(), '您的登陆已过期'],
  ['an upload', signedInAtShops, () => $api.app.upload(new File([], 'a.png')), '您的登陆已过期'],
  ['an upload of nobody', {}, () => $api.app.upload(new File([], 'a.png')), '请先登录'],
  ['a silent call of nobody', {}, () => $api.data.area(), undefined],
])('%s that is turned away asks for the login; who had one reads that it ended, once', async (_, stored, call, words) => {
  await openShop('shop', '', { stored, answers: { 'data.area': failed(401), 'file/api/upload': failed(401) } })
  const messages: (string | undefined)[] = []
  watch(
    () => said.message,
    message => message && messages.push(message.text),
    { flush: 'sync' },
  )
  expect(await Promise.all([call(), call()])).toEqual([false, false])
  expect(useModalStore().auth).toBe('smsLogin')
  expect(messages.slice(0, 1)).toEqual(words ? [words] : [])
  if (stored === signedInAtShops) expect(messages).toHaveLength(1)
})

test('an answer renews the session before its caller sees it, but not in place of somebody else’s', async () => {
  const renewed = () => Response.json({ error: 0, data: [] }, { headers: { Authorization: 'renewed' } })
  let answerLate = () => {}
  await openShop('shop', '', {
    stored: signedInAtShops,
    answers: { 'data.faq': renewed, 'data.area': () => new Promise(resolve => (answerLate = () => resolve(renewed()))) },
  })
  await expect.poll(() => useUserStore().userInfo.nickname).toBe('林小满')
  const late = $api.data.area()
  post(login('shop-1002'))
  await expect.poll(() => useUserStore().userInfo.nickname).toBe('周野')
  answerLate()
  await late
  expect(localStorage.getItem('shopToken')).toBe('shop-1002')
  await $api.data.faq()
  expect(localStorage.getItem('shopToken')).toBe('renewed')
})

test.each<[string, boolean, Parameters<typeof go>, string]>([
  ['joins both queries', false, ['/pages/goods/index?id=3', { from: 'a&b=c' }], '/pages/goods/index?id=3&from=a%26b%3Dc'],
  ['takes a record alone', false, [{ url: '/pages/goods/index', params: { id: 3 } }, { id: 4 }], '/pages/goods/index?id=3'],
  ['asks for a login', false, ['/pages/order/list'], 'smsLogin'],
  ['lets a member in', true, ['/pages/order/list'], '/pages/order/list'],
  ['switches to a tab', false, ['/pages/index/cart', {}, { redirect: true }], '/pages/index/cart'],
  ['knows no path without its slash', false, ['pages/goods/index'], ''],
  ['knows no alias', false, ['/'], ''],
  ['knows no page of another shop', false, ['/pages/index/vip'], ''],
])('a link %s', async (_, isMember, link, result) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await openShop('shop', '', { stored: isMember ? signedInAtShops : {} })
  const before = currentPage.value!.address
  go(...link)
  const after = currentPage.value!.address
  expect(useModalStore().auth || (after === before ? '' : after)).toBe(result)
})

test.each([
  ['15.2.88.1.2', '/pages/goods/index?id=88', true],
  ['15.3.88,9.1.1', '/pages/goods/groupon?id=88&activity_id=9', true],
  ['0.4.88,9.1.1', '/pages/goods/seckill?id=88&activity_id=9', false],
  ['15.5.7.1.1', '/pages/activity/groupon/detail?id=7', true],
  ['7.1.0.1.1', '/pages/index/index', true],
])('the share code %s opens its page and waits for a login', async (spm, address, isKept) => {
  await openShop('shop', 'pages/index/index')
  const record = decryptSpm(spm)
  expect(currentPage.value!.address).toBe(address)
  expect(JSON.parse(localStorage.getItem('shopToken.shareLog')!)).toEqual(isKept ? record : null)
})

test('a shop opened by a shared link begins with that page, and draws the one beneath for who goes back', async () => {
  await openShop('shop', 'pages/index/index?spm=15.2.102.1.2')
  expect(openPages().map(({ address, seen }) => [address, seen])).toEqual([
    ['/pages/index/index', false],
    ['/pages/goods/index?id=102', true],
  ])
  expect(JSON.parse(localStorage.getItem('shopToken.shareLog')!)).toMatchObject({ shareId: '15', page: '/pages/goods/index' })
})

test('a link to the home page leads into the shop only', async () => {
  const opened = watchOutside()
  await openShop('shop', `pages/index/index?page=${encodeURIComponent('https://elsewhere.example')}`)
  await expect.poll(() => currentPage.value!.address).toBe('/pages/index/index')
  expect(opened).not.toHaveBeenCalled()
  await openShop('shop', `pages/index/index?page=${encodeURIComponent('/pages/goods/list?keyword=茶')}`)
  await expect.poll(() => currentPage.value!.query).toEqual({ keyword: '茶' })
})

test('each shop keeps its own search words, sharer and codes, also those from when they had common names', async () => {
  const common = { shareLog: '{"spm":"15.1.0.1.1"}', searchHistory: '["龙井"]', 'modal-store': '{"lastTimer":{}}' }
  const pets = { 'petToken.searchHistory': '["猫粮"]' }
  const { screen } = await openShop('shop', 'pages/index/search', { stored: { ...common, ...pets } })
  const ofShop = Object.fromEntries(Object.entries(common).map(([name, value]) => [`shopToken.${name}`, value]))
  // What the shops share isn't looked at: the page before may still note shapes of its pictures.
  expect({ ...localStorage, pictureShapes: undefined }).toEqual({ ...ofShop, ...pets })
  await expect.element(screen.getByText('龙井', { exact: true })).toBeVisible()
  expect(screen.getByText('猫粮').elements()).toEqual([])
})
