/*
 * Drives the withdrawal page through a browser against a shop whose answers a test can replace
 * route by route. Each test opens the page signed in, fills the form as a buyer would, and then
 * checks both what is shown and what `sentTo` recorded. An answer given as a function is worked
 * out anew for each request, so local flags can change what the shop says halfway through. Several
 * tests lose answers on purpose, to see that the page finds out from the profile's commission what
 * became of a request.
 */
import { afterEach, expect, test } from 'vitest'
import { pressBack } from '../../../../host/stack'
import { openShop, signedInAtShops } from '../../../../test/openShop'
import { $platform } from '../../core/platform'

// `$platform` is one object shared by the tests here, and one of them turns it into an app, so the
// name is set back after each.
afterEach(() => {
  $platform.name = 'H5'
})

test('commission goes to a bank card that is added on the way', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/pay/withdraw', { stored: signedInAtShops })
  const amount = screen.getByPlaceholder('请输入提现金额')
  const submit = screen.getByRole('button', { name: '确认提现' })
  await expect.element(screen.getByText('支付宝账户')).toBeVisible()
  // One cent more than the commission is refused, while the whole 36.80 is accepted further down.
  await amount.fill('36.81')
  await submit.click()
  await expect.element(screen.getByText('请输入正确的提现金额')).toBeVisible()
  await amount.fill('36.80')

  await screen.getByRole('button', { name: /提现至/ }).click()
  await screen.getByRole('radio', { name: '银行卡转账' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await submit.click()
  await expect.element(screen.getByText('请完善您的账户信息')).toBeVisible()
  await screen.getByRole('button', { name: '添加' }).click()
  await screen.getByPlaceholder('请输入持卡人').fill('林小满')
  await screen.getByPlaceholder('请输入开户行').fill('招商银行')
  await screen.getByPlaceholder('请输入银行卡号').fill('6225880212345678')
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('招商银行|林小满')).toBeVisible()

  // A number that was typed, but not stored, is not shown as if it were.
  const number = screen.getByPlaceholder('请输入银行卡号')
  await screen.getByRole('button', { name: '修改' }).click()
  await number.fill('6225880287654321')
  // Going back closes the form without saving, so opening it again has to show the stored number
  // and not the typed one.
  pressBack()
  await expect.element(number).not.toBeVisible()
  await screen.getByRole('button', { name: '修改' }).click()
  await expect.element(number).toHaveValue('6225880212345678')
  pressBack()

  await submit.click()
  // 36.80 less 36.80 leaves 0.00, yet the amount stays in its field.
  await expect.element(screen.getByText('0.00')).toBeVisible()
  await expect.element(amount).toHaveValue('36.80')
  await screen.getByRole('button', { name: '查看记录' }).click()
  const request = screen.getByRole('region', { name: '提现至银行卡 36.80元' })
  // The record shows the first three and last four digits: 6225880212345678 becomes 622****5678.
  await expect.element(request).toHaveTextContent('招商银行[622****5678]')
  // The whole list is compared, so the two earlier presses, with 36.81 and without a card, must
  // have sent nothing.
  expect(sentTo('pay.withdraw.apply').map(({ data }) => data)).toEqual([
    { money: '36.80', type: 'bank', account_header: '招商银行', account_name: '林小满', account_no: '6225880212345678' },
  ])
})

test('commission for a WeChat account that is not bound has it bound first, and a browser sends to WeChat', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/pay/withdraw', {
    stored: signedInAtShops,
    answers: {
      'user.account.info': { error: 0, data: { type: 'wechat', account_name: '林小满' } },
      'pay.withdraw.apply': { error: -1, msg: '' },
    },
  })
  await expect.element(screen.getByText('微信零钱')).toBeVisible()
  await screen.getByPlaceholder('请输入提现金额').fill('20')
  const submit = screen.getByRole('button', { name: '确认提现' })
  await submit.click()
  await expect.element(screen.getByText('请使用微信浏览器操作')).toBeVisible()
  // The same press now offers to bind the account, as the platform is read at the time of the
  // press and not when the page opens.
  $platform.name = 'App'
  await submit.click()
  await screen.getByRole('button', { name: '允许，微信已绑定手机号' }).click()
  await expect.poll(() => sentTo('third.wechat.bind')).toHaveLength(1)
})

/**
 * A zero stands for no limit: with these values alone the page lists just its two general notes.
 */
const unlimited = { min_amount: 0, max_amount: 0, max_num: 0, num_unit: 'day', charge_rate_format: 0, methods: ['wechat'] }

test.each([
  [{}, ['1.提现申请后将审核后到账, 到账结果请查收对应渠道服务通知;', '2.如有疑问请及时联系客服.']],
  [
    { max_amount: 500, max_num: 2, num_unit: 'month', auto_arrival: true },
    [
      '1.单次提现金额 最多 500元;',
      '2.每月最多可提现 2 次;',
      '3.提现申请后将自动到账, 到账结果请查收对应渠道服务通知;',
      '4.如有疑问请及时联系客服.',
    ],
  ],
])('the limits %o are told', async (limits, notes) => {
  // `limits` is spread last and so replaces single values. With a maximum of 500 and the minimum
  // left at 0, the note names only the maximum.
  const { screen } = await openShop('shop', 'pages/pay/withdraw', {
    stored: signedInAtShops,
    answers: { 'pay.withdraw.rules': { error: 0, data: { ...unlimited, ...limits } } },
  })
  const section = screen.getByRole('region', { name: '提现说明' })
  await expect
    .poll(() =>
      section
        .getByRole('listitem')
        .elements()
        .map(note => note.textContent),
    )
    .toEqual(notes)
  // An account of a kind that isn't paid to is none.
  await expect.element(screen.getByText('请选择提现方式')).toBeVisible()
})

/**
 * Rejects with a `TypeError`, as `fetch` does when the network fails.
 */
const lost = () => Promise.reject(new TypeError())

// The commission tells the cases apart: 36.80 less 20 is 16.80, so the request went through; an
// unchanged 36.80 means that it never arrived.
test.each([
  ['went through', '16.80', '您的提现申请已成功提交'],
  ['never arrived', '36.80', '网络请求出错'],
])('a withdrawal whose answer was lost tells whether it %s', async (_, commission, message) => {
  let isSent = false
  const { screen } = await openShop('shop', 'pages/pay/withdraw', {
    stored: signedInAtShops,
    answers: {
      'pay.withdraw.apply': () => {
        // Set before the answer is lost, so a profile asked for afterwards has the commission of
        // this case; until then the usual profile is given.
        isSent = true
        return lost()
      },
      'user.profile': () => (isSent ? { error: 0, data: { commission } } : undefined),
    },
  })
  await expect.element(screen.getByText('支付宝账户')).toBeVisible()
  await screen.getByPlaceholder('请输入提现金额').fill('20')
  await screen.getByRole('button', { name: '确认提现' }).click()
  await expect.element(screen.getByText(message)).toBeVisible()
})

test('a withdrawal is not made twice when its answer and the next question were lost', async () => {
  let commission = '36.80'
  let isOffline = false
  const { screen, sentTo } = await openShop('shop', 'pages/pay/withdraw', {
    stored: signedInAtShops,
    answers: {
      'pay.withdraw.apply': () => {
        // The shop books the 10 and only then goes silent, so neither the answer nor the profile
        // can tell the page about it at first.
        commission = '26.80'
        isOffline = true
        return lost()
      },
      'user.profile': () => (isOffline ? lost() : { error: 0, data: { commission } }),
    },
  })
  await expect.element(screen.getByText('支付宝账户')).toBeVisible()
  await screen.getByPlaceholder('请输入提现金额').fill('10')
  const submit = screen.getByRole('button', { name: '确认提现' })
  await submit.click()
  await expect.element(screen.getByText('网络请求出错')).toBeVisible()
  isOffline = false
  // Now the profile loads with 26.80 instead of 36.80. The page must ask before it sends the same
  // withdrawal again.
  await submit.click()
  await expect.element(screen.getByText(/可能已经提现/)).toBeVisible()
  await screen.getByRole('button', { name: '取消' }).click()
  await expect.element(screen.getByText('26.80')).toBeVisible()
  expect(sentTo('pay.withdraw.apply')).toHaveLength(1)
})

test.each([
  ['pages/pay/withdraw', 'pay.withdraw.rules', '提现金额'],
  ['pages/pay/recharge', 'trade.rechargeRules', '充值金额'],
] as const)('%s asks for its rules again when they did not come', async (path, route, title) => {
  let works = false
  const { screen } = await openShop('shop', path, {
    stored: signedInAtShops,
    answers: { [route]: () => (works ? undefined : lost()) },
  })
  const retry = screen.getByRole('button', { name: '点击重试' })
  await expect.element(retry).toBeVisible()
  // From here the answer is `undefined`, which leaves the route to the shop's usual rules.
  works = true
  await retry.click()
  await expect.element(screen.getByRole('region', { name: title })).toBeVisible()
})
