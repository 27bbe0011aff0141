/*
 * Checks the fee and grade rules as plain functions, then walks through the user centre in an
 * opened app. Page tests start at openPage, which signs the user in and can replace the answers to
 * chosen requests; screen finds what is shown and sentTo what was sent. Amounts are typed and
 * shown in yuan but sent in fen, so 103 in the form is 10_300 in the request. Steps within a test
 * build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import { open } from '../../../host/navigate'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn, type Start } from '../../../test/openApp'
import { VIPgrade } from './account'
import { costsOf } from './withdrawal'

const openPage = (path: string, answers?: Start['answers']) => openApp(path, { stored: signedIn, answers })

// The amount is cut to whole yuan before it is multiplied: '10.9' becomes 10, so 1000 fen are
// applied for and a tenth of that, 100, is the fee. The last row has rewards exactly at the limit
// of 10_000, which is enough to waive the fee.
test.each([
  ['103', 500, { applycost: 10_300, servcost: 1030 }],
  ['10.9', 500, { applycost: 1000, servcost: 100 }],
  ['50', 10_000, { applycost: 5000, servcost: 0 }],
])('who asks for %s yuan and has rewards of %d cents pays the right fee', (cost, rewardcost, costs) =>
  expect(costsOf(cost, { rewardcost })).toEqual(costs),
)

// Values on both sides of a limit are tried, since a grade includes the balance it begins at. 9999
// falls through to the grade that starts at -Infinity, and 99_999 is still in the one from 50_000.
test.each([
  [9999, '普通用户'],
  [10_000, '初级会员'],
  [99_999, '超级会员'],
  [100_000, '至尊会员'],
])('a balance of %d cents makes a %s', (allcost, grade) => expect(VIPgrade(allcost)).toBe(grade))

test('what was earned is withdrawn from the user centre, less the fee', async () => {
  const { screen, sentTo } = await openPage('pages/userinfo/userinfo')
  await screen.getByRole('button', { name: '153.20' }).click()
  await arrive('pages/userinfo/takeMoney')
  const cost = screen.getByPlaceholder('请输入取现金额')
  await expect.element(cost).toHaveValue('153.2')
  const apply = screen.getByRole('button', { name: '申请提现' })
  const says = (text: string | RegExp) => expect.element(screen.getByText(text)).toBeVisible()

  await cost.fill('9.99')
  await apply.click()
  await says('最低提现10元')
  await cost.fill('103')
  await screen.getByPlaceholder('请输入银行卡上的姓名').fill('林小满')
  await screen.getByPlaceholder('请输入正确的银行卡号').fill('622202120001234')
  await screen.getByPlaceholder('请填写开户银行').fill('工商银行')
  await screen.getByPlaceholder('请输入联系人手机号').fill('13800000001')
  // The card number has 15 digits, one fewer than mistakeIn accepts. The name is checked before it
  // and passes, so the card is the first mistake.
  await apply.click()
  await says('请输入正确的银行号')
  await screen.getByPlaceholder('请输入正确的银行卡号').fill('6222021200012345')
  // More than the 153.2 there is, yet the refusal still works out a fee: 16_000 fen less 1600
  // leaves 144 yuan.
  await cost.fill('160')
  await apply.click()
  await says(/手续费:16元，实际提现金额为:144元/)
  await screen.getByRole('button', { name: '知道了' }).click()
  await cost.fill('103')
  await apply.click()
  await says(/手续费:10.3元，实际到账金额为:92.7元.*工商银行/)
  await screen.getByRole('button', { name: '确 认' }).click()
  await says('申请已提交，请留意到账通知')
  // toMatchObject compares the length of arrays too, so the attempts that were refused above must
  // have sent no application.
  expect(sentTo('cloud/dboption').map(({ data }) => data)).toMatchObject([{ applycost: 10_300, servcost: 1030 }])
  await arrive('pages/reindex/reindex')
  open('pages/userinfo/userinfo')
  // 153.20 less 103 is 50.20, as the fee comes out of what is paid and not on top of it. The
  // (^|\D) keeps a longer figure such as 150.20 from matching.
  await expect.element(screen.getByRole('button', { name: /(^|\D)50\.20/ })).toBeVisible()
})

test('who applies for a withdrawal again, whose answer was lost, is asked before', async () => {
  let offline = true
  const { screen, sentTo } = await openPage('pages/userinfo/takeMoney', {
    'cloud/collection/qx_account': () => (offline ? lost : undefined),
    'cloud/dboption': () => {
      // The first application puts the account out of reach again, so the balance can't be read
      // after it to tell whether it went through. That lasts until a second application is among
      // those sent.
      offline = !sentTo('cloud/dboption')[1]
      return offline ? lost : undefined
    },
  })
  const button = screen.getByRole('button', { name: '申请提现' })
  const cost = screen.getByPlaceholder('请输入取现金额')
  await cost.fill('100')
  await button.click()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  // Once the balance can be read, the same tap gets as far as the first mistake in the form, the
  // missing name.
  offline = false
  await button.click()
  await expect.element(screen.getByText('请输入正确的姓名')).toBeVisible()
  await expect.element(screen.getByText('¥153.2').first()).toBeVisible()
  // What was typed before the balance was known stays.
  await expect.element(cost).toHaveValue('100')
  const fields = {
    请输入银行卡上的姓名: '林小满',
    请输入正确的银行卡号: '6222021200012345',
    请填写开户银行: '工商银行',
    请输入联系人手机号: '13800000001',
  }
  for (const [hint, text] of Object.entries(fields)) await screen.getByPlaceholder(hint).fill(text)
  async function apply() {
    await button.click()
    await screen.getByRole('button', { name: '确 认' }).click()
  }
  await apply()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  await apply()
  await expect.element(screen.getByText(/要再提现一次吗/)).toBeVisible()
  offline = false
  await screen.getByRole('button', { name: '再次提现' }).click()
  // The first application had taken its 100 although the answer was lost. That leaves 53.2 of the
  // 153.2, too little for a second 100.
  await expect.element(screen.getByText('刚才可能已经成功：超出可提现金额')).toBeVisible()
  await expect.element(screen.getByText('¥53.2')).toBeVisible()
})

test('the user centre lists tips alone, the balance all that changed it', async () => {
  const { screen } = await openPage('pages/userinfo/userinfo')
  await screen.getByRole('tab', { name: '我的打赏' }).click()
  // Waiting for a tip comes first, because the check that no recharge is listed would also pass on
  // a list that hasn't loaded.
  await expect.element(screen.getByText('12.5元')).toBeVisible()
  await expect.element(screen.getByText('在线充值')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '258.20' }).click()
  await arrive('pages/userinfo/getMoney')
  for (const kind of ['在线充值', '系统奖励', '现金提现']) await expect.element(screen.getByText(kind)).toBeVisible()
})

test('a tapped video plays first and stands first from then on', async () => {
  const { screen } = await openPage('pages/userinfo/userinfo')
  // A locator searches again whenever it is used, so first() at the end sees the order after the
  // return.
  const covers = screen.getByRole('tabpanel', { name: '我的作品' }).getByRole('button')
  await screen.getByRole('button', { name: /剪辑卡点/ }).click()
  await arrive('pages/vdplay/indexapp')
  await expect.element(screen.getByRole('region', { name: /剪辑卡点/ })).toBeInViewport()
  history.back()
  await arrive('pages/userinfo/userinfo')
  // Time for an answer that would sort them again.
  await new Promise(done => setTimeout(done, 300))
  await expect.element(covers.first()).toHaveAccessibleName(/剪辑卡点/)
})

test('a video that was liked in the player is among the liked ones', async () => {
  const { screen } = await openPage('pages/vdplay/index?vdoc=video27')
  await screen
    .getByRole('region', { name: /早餐摊/ })
    .getByRole('button', { name: '点赞' })
    .click()
  // The centreLikes grid loads from qx_vdlike, while the liked grid reads qx_praise, so a like
  // given in the player has to show up in the former.
  open('pages/userinfo/userinfo')
  await screen.getByRole('tab', { name: '我喜欢的' }).click()
  await expect.element(screen.getByRole('button', { name: /早餐摊/ })).toBeVisible()
})

test('feedback counts as given only when it was taken', async () => {
  let taken = false
  const { screen } = await openPage('pages/userinfo/complaint', {
    'cloud/mangerDB': () => (taken ? undefined : { code: 0, msg: '提交太频繁' }),
  })
  const send = screen.getByRole('button', { name: '提交反馈' })
  await screen.getByPlaceholder('请输入反馈说明').fill('视频打不开')
  await send.click()
  await expect.element(screen.getByText('请留下联系方式')).toBeVisible()
  await screen.getByPlaceholder('请输入手机号或邮箱').fill('13800000001')
  await send.click()
  await expect.element(screen.getByText('提交太频繁')).toBeVisible()
  // Nothing is typed again before the next tap, so this also needs the form to keep its text after
  // a refusal.
  taken = true
  await send.click()
  await expect.element(screen.getByText('反馈成功')).toBeVisible()
})

test('a tip from somebody whose name is no text hides none of the others', async () => {
  const tip = { tpye: 0, richdate: 1_700_000_000, dstitle: '', hbcost: 100 }
  // The odd record stands first, so a failure in reading it would take the good one along.
  const rows = [
    { ...tip, _id: '1', dsusername: { a: 1 } },
    { ...tip, _id: '2', dsusername: '周野' },
  ]
  const { screen } = await openPage('pages/userinfo/getMoney', { 'cloud/collection/qx_record': { code: 1, data: rows } })
  await expect.element(screen.getByRole('heading', { name: '周野' })).toBeVisible()
})
