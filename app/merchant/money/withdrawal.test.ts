/*
 * These browser tests cover how a merchant's money leaves the platform: a withdrawal whose answer
 * is lost, the account that withdrawals go to, and the shop's bank card. A test opens one page
 * through openApp with a stored session and its own answers for a few routes, then acts by the
 * placeholders, buttons and texts that a user sees. What the page sent is read afterwards with
 * sentTo, so both the screen and the requests are checked.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

const stored = { ...signedIn, identity: '商家' }

test('a withdrawal is not sent again unasked when its answer and the balance were lost', async () => {
  let money = '300.00'
  // fetch rejects with a TypeError when the network fails, so the page sees a lost connection and
  // not a refusal by the back end.
  const lost = () => Promise.reject(new TypeError())
  let offline = false
  const { screen, sentTo } = await openApp('methes/pages/property/withdrawal', {
    stored,
    answers: {
      'supplier/cash.cash/index': () => (offline ? lost() : { code: 1, data: { supplier: { money } } }),
      'supplier/cash.cash/apply': () => {
        // The balance drops before the answer is lost: 300.00 less 120.10 is 179.90. The
        // withdrawal has thus been made, though the page is never told.
        money = '179.90'
        offline = true
        return lost()
      },
    },
  })
  await screen.getByPlaceholder('请输入提现金额').fill('120.1')
  const apply = screen.getByRole('button', { name: '提现申请' })
  await apply.click()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  // The second request for the balance must go out while offline still holds, or its answer would
  // arrive and tell the page what happened. Hence the wait before the flag is reset.
  await expect.poll(() => sentTo('supplier/cash.cash/index')).toHaveLength(2)
  offline = false
  await apply.click()
  await expect.element(screen.getByText(/可能已经提现/)).toBeVisible()
  await screen.getByRole('button', { name: '取消' }).click()
  expect(sentTo('supplier/cash.cash/apply')).toHaveLength(1)
})

test('the account of withdrawals is saved with all that its record holds', async () => {
  const model = {
    account_id: '7',
    bank_account: '林小满',
    bank_card: '6222021202038864213',
    idcard: '330106199203152824',
    mobile: '13800000001',
  }
  const { screen, sentTo } = await openApp('methes/pages/property/withdrawalSet', {
    stored,
    answers: { 'supplier/cash.cash/account': () => ({ code: 1, msg: '保存成功', data: { model } }) },
  })
  await screen.getByPlaceholder('请输入银行卡号').fill('6217001210024455667')
  await screen.getByRole('button', { name: '保存配置' }).click()
  await arrive('pages/pages/index/index')
  // The same route both reads and saves the record, so the last request is the save. toEqual also
  // demands the fields that were not touched, such as account_id.
  expect(sentTo('supplier/cash.cash/account').at(-1)!.data).toEqual({ ...model, bank_card: '6217001210024455667' })
})

test('who has no account yet is refused its record, and enters one', async () => {
  const { screen, sentTo } = await openApp('methes/pages/property/withdrawalSet', {
    stored,
    answers: { 'supplier/cash.cash/account': ({ method }) => (method === 'GET' ? { code: 0, msg: '请先设置' } : undefined) },
  })
  const account = {
    请输入银行开户名: '林小满',
    请输入银行卡号: '6222021202038864213',
    请输入身份证号: '330106199203152824',
    请输入银行卡绑定手机号: '13800000001',
  }
  for (const [placeholder, text] of Object.entries(account)) await screen.getByPlaceholder(placeholder).fill(text)
  await screen.getByRole('button', { name: '保存配置' }).click()
  // Until the save goes out, the last request is the GET, which carries no bank_account; polling
  // waits for the POST to follow it.
  await expect.poll(() => sentTo('supplier/cash.cash/account').at(-1)!.data).toMatchObject({ bank_account: '林小满' })
})

test('a new bank card of the shop becomes the one that it goes by', async () => {
  const bound = [
    { user_name: '周野', bank_number: '6217001210024455667', default: 0 },
    { user_name: '许知夏', bank_number: '6222021202041701283', default: 1 },
  ]
  const { screen, sentTo } = await openApp('pages/pages/merchant_master/expertdetail/setTxzh', {
    stored,
    answers: { 'merchant.bank/listBank': { code: 1, data: bound } },
  })
  // The second card is shown because its default is 1; its place in the list does not matter.
  await expect.element(screen.getByPlaceholder('请输入姓名')).toHaveValue('许知夏')
  const card = {
    请输入姓名: '林小满',
    请输入银行卡号: '6222021202038864213',
    请输入开户行名称: '萧山支行',
    请输入开户行地址: '市心中路1号',
  }
  for (const [placeholder, text] of Object.entries(card)) await screen.getByPlaceholder(placeholder).fill(text)
  await screen.getByRole('button', { name: '提交绑定' }).click()
  await expect.element(screen.getByText('设置成功')).toBeVisible()
  expect(document.querySelector('.van-toast .van-icon-success')).not.toBeNull()
  // listBank still answers with the two old cards, and neither has an address, so this value can
  // come from nothing but the card just entered.
  await expect.element(screen.getByPlaceholder('请输入开户行地址')).toHaveValue('市心中路1号')
  expect(sentTo('merchant.bank/addBank')[0]!.data).toMatchObject({ bank_number: card.请输入银行卡号, default: '1' })
})
