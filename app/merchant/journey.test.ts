/*
 * Plays two long stories of a merchant through the whole app against the simulated back end. The
 * first opens a shop, pays its deposit and puts goods on sale; the second sells something, ships
 * it, withdraws the income and then refunds the buyer. Time moves only where pass is called, and
 * the kept token decides who is acting, so the order of the steps matters. Direct requests stand
 * in for what the screens aren't needed for.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { delays, pass } from '../../backend/world/clock'
import { open } from '../../host/navigate'
import { back, switchTab } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { openAsNewUser } from '../../test/newUser'
import { openApp, signedIn } from '../../test/openApp'
import { payOutside, watchOutside } from '../../test/outside'
import { kept } from '../shell/session'

const HOME = 'pages/pages/index/index'

test('a new merchant opens a shop, and what they choose for it is sold in the mall', async () => {
  const { screen, press, fill } = await openAsNewUser({ stored: { identity: '商家' } })
  // Takes the last match, since a text can also stand on a page further down the stack.
  const sees = (text: string | RegExp) => expect.element(screen.getByText(text).last()).toBeVisible()
  // Without a shop there is nothing to tell of it yet.
  await press('前往填写店铺信息')
  await fill('请填商户名称', '晚风杂货铺')
  // Needs an exact match, because this placeholder is also the beginning of the one for the
  // contact's phone.
  await screen.getByPlaceholder('请填联系人', { exact: true }).fill('小青')
  await fill('请填联系人电话', '13666668888')
  await press('保存')
  await arrive(HOME)
  // The shop has to get through its review before the merchant can go on with it.
  pass(delays.review)

  // Takes the goods from the selection cart into the shop. It expects to start on the supply page
  // and to find the tea already in the cart.
  const putOnShelf = async () => {
    await press('Zubo精选')
    // The button's name may begin with digits and spaces, such as a count of what is in the cart.
    await press(/^[\d ]*选品车$/)
    await screen.getByRole('checkbox', { name: '明前龙井礼盒' }).click()
    await press('一键添加商城')
  }
  await press(/^精选供应链/)
  await press('Zubo精选')
  await screen.getByText('加选品车').first().click()
  await sees('已加选品车')
  back()
  await putOnShelf()
  // The goods are added before the deposit is paid, but customers don't see them until then.
  await sees('缴纳保证金后，顾客才能看到商品')

  switchTab(HOME)
  await press('开通店铺')
  await press('进入我的店铺')
  await press('缴纳保证金')
  await press('提交订单')
  // Has to watch before the button is pressed, or the payment page that it opens would be missed.
  const opened = watchOutside()
  await press('立即支付')
  await payOutside(opened)
  await sees('支付成功')
  await arrive('pages/remy/remy')

  const openGoods = async () => {
    switchTab(HOME)
    for (const name of [/^我的店铺/, '店铺设置', '商品管理']) await press(name)
  }
  await openGoods()
  await press('去精选供应链选品')
  await putOnShelf()
  // Adding the goods to the shop has emptied the cart.
  await sees('选品车还是空的，去商品库挑几件吧')
  await openGoods()
  await sees('明前龙井礼盒')
  // With the commission that the supply has promised.
  open('pages/shop/productCenter')
  await press('明前龙井礼盒')
  await sees(/佣金比例：25%/)

  switchTab('pages/shoppingMall/recommend')
  await fill('请搜索商品名称', '龙井礼盒')
  // The search is sent with the Enter key of the field that was just filled.
  await userEvent.keyboard('{Enter}')
  await sees('晚风杂货铺')
  await press('明前龙井礼盒')
  await sees('¥168.00')
  await expect.element(screen.getByText('优惠折扣')).not.toBeInTheDocument()

  // Nobody would send what is bought there then.
  const closed = await fetch(`/api/user.user/logoff?token=${kept.text('token')}`, { method: 'POST' })
  expect(await closed.json()).toMatchObject({ msg: '您的店铺还有商品在售，暂时不能注销' })
})

test('what a shop has sold and its buyer has received is income, which the merchant withdraws', async () => {
  const { screen } = await openApp('pages/shoppingMall/shopDetail?id=6011', { stored: signedIn })
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  const fill = (placeholder: string, text: string) => screen.getByPlaceholder(placeholder).fill(text)
  await press('立即购买', '提交订单')
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/remy/remy')

  // Changes who is acting by swapping the token alone; the pages opened afterwards then load as
  // the shop's owner.
  const beMerchant = () => kept.set('token', 'token-13800000002')
  beMerchant()
  open('pages/user/my_shop/my_shop')
  await press('待发货', '去发货')
  await screen.getByRole('button', { name: '请选择' }).click()
  await press('确定')
  await fill('请输入', 'SF1400')
  await press('确认发货', '确定')
  await expect.element(screen.getByText('已发货，待收货').last()).toBeVisible()
  // The parcel needs time on its way before the buyer can confirm that it has come.
  pass(3 * delays.handling)

  kept.set('token', signedIn.token)
  open('pages/order/myorder', { dataType: 'received' })
  await screen
    .getByRole('region', { name: /^订单 / })
    .filter({ hasText: '明前龙井 罐装' })
    .getByRole('button', { name: '确认收货' })
    .click()
  await press('确定')
  await expect.element(screen.getByText('收货成功')).toBeVisible()

  const call = async (method: string, route: string, data = {}) => {
    // What is in data comes after the buyer's token and overrides it, which is how a single call
    // can be made as the merchant.
    const query = new URLSearchParams({ token: signedIn.token, ...data })
    return (await fetch(`/api/${route}?${query}`, { method })).json()
  }
  const closed = await call('POST', 'user.user/logoff', { token: 'token-13800000002' })
  expect(closed.msg).toBe('您还有未提现的余额，暂时不能注销')

  // The shop's part of ¥128; what is on its way to a buyer is still to come.
  beMerchant()
  switchTab(HOME)
  // 95% of 128 is 121.60.
  await press(/^账户余额 ?121.60/, '提现', '提现设置')
  await fill('请输入银行开户名', '周野')
  await fill('请输入银行卡号', '6217001210024455667')
  await fill('请输入身份证号', '330106199503210028')
  await fill('请输入银行卡绑定手机号', '13800000002')
  await press('保存配置')
  await fill('请输入提现金额', '121.60')
  await press('提现申请')
  // Withdrawing all 121.60 brings the available balance to 0.00, while the total of 755.25 stays,
  // as it counts income and not what is left.
  await expect
    .element(screen.getByRole('region', { name: '余额' }))
    .toHaveTextContent(/¥0.00 ?可提现余额.*¥207.10 ?待入帐金额.*¥755.25 ?累计入帐金额/)

  // What is paid back later is made up for by the next income, not read as a debt.
  const { data } = await call('GET', 'user.order/lists', { dataType: 'all' })
  const lines = data.list.data.flatMap(
    (order: { product: { product_name: string; order_product_id: number }[] }) => order.product,
  )
  // The refund is asked for by the number of the order line, which is found here by the product's
  // name.
  const { order_product_id } = lines.find(({ product_name }: { product_name: string }) => product_name === '明前龙井 罐装')
  await call('POST', 'user.refund/apply', { order_product_id, type: 30, content: '漏气' })
  const refunds = await call('GET', 'user.refund/lists')
  const { order_refund_id } = refunds.data.list.data[0]
  // The buyer asks for the refund, but the merchant has to agree to it, hence the other token.
  const agreed = await call('POST', 'user.refund/audit', { order_refund_id, is_agree: 10, token: 'token-13800000002' })
  expect(agreed.code).toBe(1)
  switchTab(HOME)
  // The income was already withdrawn, so taking the shop's part back would lead below zero; the
  // balance shows 0.00 instead of a negative amount.
  await expect.element(screen.getByRole('button', { name: /^账户余额 ?0.00/ })).toBeVisible()
})
