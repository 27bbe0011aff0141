/*
 * Runs a shop as if inside WeChat, with a small bridge object playing the app's side. What the
 * shop asks of the bridge is kept in `told`, and `outcome` decides how a payment ends, so a test
 * sets it before pressing the button. The tests cover the cards for sharing, the login, the import
 * of an address and the payment itself. Their order matters, because the kit loads once and `told`
 * keeps its entries from one test to the next.
 */
import { expect, test, vi } from 'vitest'
import { currentPage, pressBack } from '../host/stack'
import { openShop } from '../test/openShop'
import { $platform } from './template/core/platform'
import { go } from './template/core/router'
import { useUserStore } from './template/core/stores/user'

// A shop reads where it runs as its code loads. The tests run in a frame.
vi.hoisted(() => {
  Object.defineProperty(navigator, 'userAgent', { value: 'MicroMessenger', configurable: true })
  // In the runner's frame `parent` would be another window. Pointing it at `window` itself makes
  // the page look like the top one.
  Object.defineProperty(window, 'parent', { value: window, configurable: true })
})

/** What the page has told WeChat last, by the names that the two use between them. */
const told: Record<string, Record<string, string>> = {}
/** What the buyer does with WeChat's own payment sheet. */
let outcome = ''

/**
 * What WeChat adds to its plain answer, by the name of the call; a name that isn't listed gets the
 * plain answer alone.
 */
const says: Record<string, () => object | Promise<object>> = {
  editAddress: () => ({
    userName: '周野',
    telNumber: '13800000002',
    proviceFirstStageName: '浙江省',
    addressCitySecondStageName: '杭州市',
    addressCountiesThirdStageName: '萧山区',
    addressDetailInfo: '市心北路108号',
  }),
  async getBrandWCPayRequest() {
    // Here the text behind `prepay_id=` is an address, and posting to it marks the order as paid.
    // That happens only for 'ok', so the other outcomes leave the order unpaid.
    const address = told.getBrandWCPayRequest!.package!.replace('prepay_id=', '')
    if (outcome === 'ok') await fetch(address, { method: 'POST' })
    // It may also never tell.
    return outcome ? { err_msg: `get_brand_wcpay_request:${outcome}` } : new Promise<never>(() => {})
  },
}
const bridge = {
  async invoke(name: string, data: Record<string, string>, answer: (said: object) => void) {
    // Until the shop has had itself verified, every other call is denied and isn't recorded.
    if (name !== 'preVerifyJSAPI' && !told.preVerifyJSAPI) return answer({ err_msg: 'system:access_denied' })
    // Recorded before the answer is worked out, so a test can see a payment request that is never
    // answered.
    told[name] = data
    // The later `err_msg` wins: a cancelled payment answers get_brand_wcpay_request:cancel in
    // place of the general ok.
    answer({ err_msg: `${name}:ok`, ...(await says[name]?.()) })
  },
}
Object.assign(window, { WeixinJSBridge: bridge })

// WeChat's kit is loaded once, so this one comes first.
test('the card of the first page waits until WeChat listens, also where its signature was lost at first', async () => {
  let signature = () => Promise.reject<object>(new TypeError())
  const { sentTo } = await openShop('shop', '', {
    phone: 'MicroMessenger',
    answers: { 'third.wechat.jssdk': () => signature() },
    // Its operator has nothing forwarded.
    retell: (name, value) => (name === 'methods' ? ['link'] : value),
  })
  await expect.poll(() => sentTo('third.wechat.jssdk')).toHaveLength(1)
  signature = async () => ({ error: 0, data: { appId: 'wx-test', jsApiList: [] } })
  // Going to another page makes the shop ask for the signature a second time, and now the card can
  // be set.
  go('/pages/goods/list')
  await expect.poll(() => told.updateTimelineShareData?.title).toBe('商品列表')
  expect(sentTo('third.wechat.jssdk')).toHaveLength(2)
})

test('a friend’s card leads to an order at an address that WeChat knows, which WeChat pays', async () => {
  // Holds the refusal of the payment from the balance until the test calls it, which keeps that
  // payment under way for as long as needed.
  let refuse = () => {}
  const { screen, sentTo } = await openShop('shop', 'pages/index/index?spm=15.2.103.2.1', {
    phone: 'MicroMessenger',
    retell: (name, value) => (name === 'auto_login' ? 1 : value),
    answers: {
      'pay.prepay': ({ data }) =>
        data.payment === 'money' ? new Promise(done => (refuse = () => done({ error: 1, msg: '余额不足' }))) : undefined,
      // WeChat agrees at once.
      'third.wechat.oauthLogin'({ data }) {
        const { page, event } = JSON.parse(decodeURIComponent(data.payload!))
        // The test would end with its document.
        history.replaceState(history.state, '', new URL(page).search + location.hash)
        // Plays WeChat's consent: the address leads straight back to the page, with the code added
        // under the name of the event.
        return { error: 0, msg: '', data: { login_url: `${page}&${event}_code=wechat-new` } }
      },
    },
  })
  // Takes the last match, so that a second press on the same name can reach a button that the
  // first one brought up.
  const press = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).last().click()
  await expect.poll(() => told.updateTimelineShareData?.title).toBe('陈皮白茶饼')
  expect(told.updateAppMessageShareData).toMatchObject({ title: '陈皮白茶饼', imgUrl: expect.stringMatching(/^http/) })

  await expect.poll(() => useUserStore().userInfo.nickname).toBe('晚风')
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/goods/index')
  // The 15 is the first number of `spm` in the link that was opened.
  expect(sentTo('third.wechat.login')[0]!.data.shareInfo).toMatchObject({ shareId: '15' })

  await press('立即购买')
  await press('立即购买')
  // Somebody new has no address yet.
  await press('请选择收货地址')
  await press('导入微信地址')
  await expect.element(screen.getByText('浙江省-杭州市-萧山区')).toBeVisible()
  await press('保存')
  await press(/市心北路108号/)
  await press('提交订单')
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await press('立即支付')
  await expect.poll(() => told.getBrandWCPayRequest).toBeTruthy()
  const { entry, query } = currentPage.value!
  // `outcome` is still empty, so WeChat has not answered and the buyer must be able to leave. The
  // order is opened again below from the path and query kept here.
  pressBack()
  expect(currentPage.value!.entry.path).toBe('pages/goods/index')
  go(`/${entry.path}`, query)
  await screen.getByRole('radio', { name: '微信支付' }).click()
  outcome = 'cancel'
  await press('立即支付')
  await expect.element(screen.getByText('支付已手动取消')).toBeVisible()
  // The way back is free for WeChat's payment alone.
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await press('立即支付')
  await press('确定')
  await expect.poll(() => sentTo('pay.prepay').at(-1)!.data.payment).toBe('money')
  // While the payment from the balance is under way, going back has to leave the buyer on the
  // cashier.
  pressBack()
  expect(currentPage.value!.entry.path).toBe('pages/pay/index')
  refuse()
  await expect.element(screen.getByText('余额不足')).toBeVisible()
  await screen.getByRole('radio', { name: '微信支付' }).click()
  outcome = 'fail'
  await press('立即支付')
  await expect.element(screen.getByText('支付失败')).toBeVisible()
  await press('重新支付')
  await screen.getByRole('radio', { name: '微信支付' }).click()
  outcome = 'ok'
  await press('立即支付')
  await expect.element(screen.getByText('支付成功')).toBeVisible()
  expect(told.getBrandWCPayRequest).toMatchObject({ timeStamp: '0', signType: 'RSA' })
})

test('who comes back from WeChat without a login isn’t sent there again', async () => {
  // The address at which the shop was entered is itself the login page, so a return to it after a
  // failed login could go round in circles.
  $platform.landingPage = `${location.origin}/#/pages/index/login`
  const { screen, sentTo } = await openShop('shop', 'pages/index/login?login_code=refused', {
    phone: 'MicroMessenger',
    retell: (name, value) => (name === 'auto_login' ? 1 : value),
    answers: { 'third.wechat.oauthLogin': { error: 1, msg: '' } },
  })
  // Waiting for the home page first gives the shop time to send a request, so that the empty list
  // below means something.
  await expect.element(screen.getByRole('heading', { name: '限时秒杀' })).toBeVisible()
  expect(sentTo('third.wechat.oauthLogin')).toEqual([])
})
