/*
 * Takes the page of goods through what a shopper does there: following, collecting, watching,
 * reading comments and buying. Most tests let the app's usual answers come and replace single ones
 * through `answers`, to lose or delay them. What the page did is then read from the screen, from
 * the address it arrives at, from `sentTo` or from what `kept` holds.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'

const GOODS = 'pages/shoppingMall/shopDetail'

test('a shopper follows the store, collects the goods, sees how they stand then, and has customer service answer', async () => {
  const { screen } = await openApp(`${GOODS}?id=6016`, { stored: { ...signedIn, shopId: '6001' } })
  const tap = async (name: string, message: string) => {
    await screen.getByRole('button', { name, exact: true }).click()
    const words = screen.getByText(message)
    await expect.element(words).toBeVisible()
    // Under their icon they stand in one line.
    expect(words.element().clientHeight).toBeLessThan(30)
  }
  // The same button is tapped twice: the first tap follows the store, the second takes that back.
  for (const message of ['成功关注店铺', '取消关注']) await tap('收藏店铺', message)
  await tap('收藏', '收藏成功')
  // They have left the collection elsewhere, and this tap puts them back.
  const elsewhere = new URLSearchParams({ token: signedIn.token, type: '20', product_id: '6016' })
  // Sends the collection request past the page, which goes on showing the goods as collected
  // although they no longer are.
  await fetch('/api/product.product/collection', { method: 'POST', body: elsewhere })
  await tap('收藏', '取消收藏')
  // The message spoke of removal, by what the page had shown, but the request put the goods back.
  // The button must follow the outcome and not the message, so it ends up pressed.
  await expect.element(screen.getByRole('button', { name: '收藏', exact: true })).toHaveAttribute('aria-pressed', 'true')
  await screen.getByRole('button', { name: '客服' }).click()
  await arrive('pages_im/index/chat', { uni_id: 'cloud-1002' })
})

test('goods stay collected where their record tells it as is_collect alone', async () => {
  const { screen } = await openApp(`${GOODS}?id=6016`, {
    stored: signedIn,
    // Blanks each value named isfollow on its way to the app and leaves the others alone, so that
    // only is_collect can tell the state.
    retell: (name, value) => (name === 'isfollow' ? null : value),
  })
  await screen.getByRole('button', { name: '收藏', exact: true }).click()
  await expect.element(screen.getByText('收藏成功')).toBeVisible()
})

test('the video of goods closes at a tap, and at its end', async () => {
  const { screen } = await openApp(`${GOODS}?id=6010`, { stored: signedIn })
  const video = () => document.querySelector('video')
  for (const event of ['click', 'ended']) {
    await screen.getByRole('button', { name: '播放视频' }).click()
    await expect.poll(video).not.toBeNull()
    // Sent by hand, so that the end of the video needn't be waited for. Each round starts with the
    // video closed, as the round before has checked.
    video()!.dispatchEvent(new Event(event))
    await expect.poll(video).toBeNull()
  }
})

test('without goods of its own the page shows those that were opened last', async () => {
  // The address has no id, so the 6012 kept in storage is the one that must be asked for.
  const { sentTo } = await openApp(GOODS, { stored: { ...signedIn, shopId: '6012' } })
  await expect.poll(() => sentTo('product.product/detail')[0]?.data).toMatchObject({ product_id: '6012', location: '10' })
})

test('what needs no delivery goes straight to the cashier', async () => {
  const { screen } = await openApp(`${GOODS}?id=6007`, {
    stored: signedIn,
    answers: { 'order.order/buyDetail': { code: 1, data: { order_no: 'M7', price: '118.00' } } },
  })
  await screen.getByRole('button', { name: '立即购买' }).click()
  // Order number and price come from the replaced answer above: M7 and 118.00 reach the cashier
  // unchanged, and the confirm page is skipped.
  await arrive('pages/order/member-payment', { order_id: 'M7', pay_price: '118.00', is_virtual: '1' })
})

test('comments are read by rating, and the goods bought from there', async () => {
  const { screen, sentTo } = await openApp(`${GOODS}?id=6012`, { stored: signedIn })
  await screen.getByRole('button', { name: '查看全部评价' }).click()
  await screen.getByRole('tab', { name: '差评' }).click()
  await expect.element(screen.getByText('颜色和图片差得有点多').first()).toBeVisible()
  await expect.element(screen.getByText('没有更多了')).toBeVisible()
  // The last request is the one that counts, since others may have gone out before the tab was
  // chosen. 差评 is asked for as scoreType 30, from the first page.
  expect(sentTo('product.comment/lists').at(-1)!.data).toMatchObject({
    product_id: '6012',
    scoreType: '30',
    list_rows: '8',
    page: '1',
  })
  await screen.getByRole('button', { name: '立即购买' }).click()
  await arrive('pages/shoppingMall/confirm')
  expect(kept.value('confirmId')).toMatchObject({ product_id: '6012' })
})

test('who taps again after a lost answer has one piece in the cart unless they want two', async () => {
  // Only the first request loses its answer. From then on `pop` gives undefined, which leaves the
  // answering to the usual one.
  const answers = [lost]
  const { screen } = await openApp(`${GOODS}?id=6011`, { stored: signedIn, answers: { 'order.cart/add': () => answers.pop() } })
  const add = screen.getByRole('button', { name: '加入购物车' })
  await add.click()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  await add.click()
  await expect.element(screen.getByText(/可能已经提交/)).toBeVisible()
  await screen.getByRole('button', { name: '取消' }).click()
  await screen.getByRole('button', { name: '购物车', exact: true }).click()
  // The first request had reached the cart although its answer was lost, and 取消 kept a second from
  // going out. Hence 1 and not 2.
  await expect.element(screen.getByRole('listitem', { name: '明前龙井 罐装' }).getByRole('spinbutton')).toHaveValue('1')
})

test('a cart that was opened before the goods were in it shows them once they are', async () => {
  let add = () => {}
  // Hands `done` to the test, so that the request to add stays open until `add` is called.
  const added = new Promise<void>(done => (add = done))
  const { screen } = await openApp(`${GOODS}?id=6011`, { stored: signedIn, answers: { 'order.cart/add': () => added } })
  await screen.getByRole('button', { name: '加入购物车' }).click()
  await screen.getByRole('button', { name: '购物车', exact: true }).click()
  // Goods that were in the cart before prove that its list has loaded while the new ones are still
  // on their way. Without this wait the cart might load only after the addition, and the test
  // would show nothing about a refresh.
  await expect.element(screen.getByRole('listitem', { name: '桂花乌龙茶' })).toBeVisible()
  add()
  await expect.element(screen.getByRole('listitem', { name: '明前龙井 罐装' })).toBeVisible()
})
