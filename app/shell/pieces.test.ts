/*
 * Tries paying, uploading and the events login inside an opened app whose back end is answered by
 * the tests. Each test opens the app first, calls one function directly, and then checks the page
 * stack, the requests sent, the stored session or the words on screen.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { lost, openApp, signedIn } from '../../test/openApp'
import { $eventLogin } from './eventsSession'
import { payOrder } from './payOrder'
import { _post } from './requests'
import { kept } from './session'
import { uploadFile } from './uploadFile'

test('an order goes to the cashier with its amount; a refused one goes nowhere', async () => {
  const { screen } = await openApp('pages/reindex/city', {
    stored: signedIn,
    answers: {
      'supplier.leader/createOrder': ({ data }) =>
        data.type === '1'
          ? { code: 1, data: { out_trade_no: 'DSDZ1', total_fee: '99.00', backurl: '' } }
          : { code: 0, msg: '请勿重复购买' },
    },
  })
  // Type 2 is answered with code 0, so no ticket comes back and the cashier isn't opened.
  await payOrder(_post, 'supplier.leader/createOrder', { type: 2 }, { paylisttype: 16 })
  await expect.element(screen.getByText('请勿重复购买')).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/city')
  await payOrder(_post, 'supplier.leader/createOrder', { type: 1 }, { paylisttype: 16 })
  // `out_trade_no` and `total_fee` have become `order_id` and `pay_price`; the number 16 comes
  // back from the address as text.
  expect(currentPage.value!.query).toEqual({ order_id: 'DSDZ1', pay_price: '99.00', backurl: '', paylisttype: '16' })
})

test('an order without an answer is fetched anew unasked, unless it may wait in a list of the user’s', async () => {
  const route = 'supplier.leader/createOrder'
  const { screen, sentTo } = await openApp('pages/reindex/city', { stored: signedIn, answers: { [route]: lost } })
  const order = (listed: boolean) => payOrder(_post, route, { type: 1 }, { listed })
  await order(false)
  await order(false)
  // This one is sent unasked too: answers lost while repeating was allowed leave nothing to ask
  // about. Its own lost answer is what makes the next call ask.
  await order(true)
  expect(sentTo(route)).toHaveLength(3)
  // Not awaited, because the call waits for an answer to its question that nobody gives here.
  void order(true)
  await expect.element(screen.getByText(/可能已经提交/)).toBeVisible()
  expect(sentTo(route)).toHaveLength(3)
})

test('a file is stored with the session; a refused one gives nothing and says why', async () => {
  const { screen, sentTo } = await openApp('pages/reindex/city', {
    stored: signedIn,
    answers: {
      'file.upload/image': ({ data }) => (data.iFile === 'b.png' ? { code: 0, msg: '图片太大' } : undefined),
    },
  })
  const stored = await uploadFile(new File(['x'], 'a.png'))
  // Fetching the returned path proves that the file's content arrived, not just its name.
  expect(await (await fetch(stored!.file_path)).text()).toBe('x')
  expect(sentTo('file.upload/image')[0]!.data).toMatchObject({ token: signedIn.token, app_id: '10001' })
  expect(await uploadFile(new File(['x'], 'b.png'))).toBeUndefined()
  await expect.element(screen.getByText('图片太大')).toBeVisible()
})

test('the events session is opened from the main one, or not at all', async () => {
  await openApp('pages/reindex/city', { stored: signedIn })
  const user = await $eventLogin()
  expect(kept.text('event_token')).toBe('events-13800000001')
  expect(kept.value('event_userinfo')).toEqual(user)

  // A refusal and a success without data must end alike.
  for (const answer of [
    { code: 3, msg: '' },
    { code: 1, data: {} },
  ]) {
    const { screen } = await openApp('pages/reindex/city', {
      stored: signedIn,
      answers: { 'user.useropen/getMarvoUserInfo': answer },
    })
    // The rejection is the plain value false, not an Error, so callers can't read a message from
    // it.
    await expect($eventLogin()).rejects.toBe(false)
    await expect.element(screen.getByText('数据异常，请重新登陆')).toBeVisible()
  }
  expect(kept.text('event_token')).toBe('')
})
