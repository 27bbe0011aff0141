/*
 * Exercises the user's page as the hub of the app: where its buttons lead, what it shows when the
 * user's data can't be had, how an agent is chosen, which takeaway page a user's roles open, and
 * what remains in an iOS review. Most checks compare the current page's path and query with what
 * is expected; answers are overridden where a case needs its own.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { useStore } from '../../shell/store'

const path = 'pages/remy/remy'
/**
 * Path and query in one value, so that a single comparison also catches a parameter too many.
 */
const where = () => ({ path: currentPage.value!.entry.path, query: currentPage.value!.query })

/**
 * A button's name, then where it leads; without a query none may be passed. Names also match in
 * part. Queries arrive as strings, so the tile's type 2 is '2' here. An entry with the page's own
 * path stays where it is.
 */
const entries: [name: string, path: string, query?: object][] = [
  ['设置', 'pages/user/set/set'],
  ['会员等级', 'pages/my-member/my-member'],
  ['会员中心 解锁更多权益 立即查看', 'pages/my-member/my-member'],
  ['全部', 'pages/user/userWallet', { balance: '6820.50', pre_income: '186.00', recorded_balance: '9260.00' }],
  ['¥0.00 今日收益', 'pages/remy/profit/index'],
  ['¥186.00 预收入', 'pages/remy/profit/detailed'],
  ['查看订单', 'pages/order/myorder'],
  ['待付款', 'pages/order/myorder', { dataType: 'payment' }],
  ['售后', 'pages/order/refund/index/index'],
  ['收藏', 'pages/shoppingMall/goodsCollect'],
  ['抖店渠道商', 'pages/reindex/my_doudian', { type: '2' }],
  ['我是供应链', 'pages/remy/mySupply/mySupply'],
  ['抖音账号', 'pages/remy/administration/index'],
  ['下载链接', 'pages/user/invitation_code', { code: 'ZB1001' }],
  ['数币渠道商', 'pages/my/channelm/channelm'],
  ['Zubo商学园', 'pages/article/list/list'],
  ['商业合作', path],
  ['任务中心', 'pages/remy/task_center'],
  ['佣金统计', 'pages/remy/share/statistics'],
  ['我是客服', 'pages/remy/service', { val: '0' }],
  ['团购核销', 'pages/remy/writeoff'],
  ['门店管理', 'pages/remy/writeoffstore'],
  ['酒店渠道商', 'pages/miniProgram/index', { page: 'jiudian' }],
]

test('the page tells who the user is and what they have, and leads everywhere it offers', async () => {
  const { screen } = await openApp(path, { stored: signedIn })
  await expect.element(screen.getByText('138****0001')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '待发货' })).toHaveTextContent('2')
  // This path hides the outer one, which is why the page's own path is spelled out inside the
  // loop.
  for (const [name, path, query = {}] of entries) {
    await screen.getByRole('main', { name: '我的', exact: true }).getByRole('button', { name }).first().click()
    await expect.poll(where, { message: name }).toEqual({ path, query })
    // Such an entry adds no step to the history, so going back would leave the page under test.
    if (path === 'pages/remy/remy') continue
    history.back()
    await expect.poll(where).toEqual({ path: 'pages/remy/remy', query: {} })
  }
  // Opens a dialog instead of a page, so it can't be an entry in the table; saving the picture
  // closes it.
  await screen.getByRole('button', { name: '官方导师' }).click()
  await screen.getByRole('button', { name: '保存培训师二维码' }).click()
  await expect.element(screen.getByText('图片已保存')).toBeVisible()
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
})

test('money that could not be asked for is not told as none', async () => {
  // Read anew at each request, so assigning it later changes the next answer.
  let answers: object = { code: 0, msg: '系统繁忙' }
  const { screen } = await openApp(path, { stored: signedIn, answers: { 'user.user/userInfo': () => answers } })
  const balance = screen.getByRole('button', { name: '可用余额' })
  await expect.element(screen.getByText('系统繁忙')).toBeVisible()
  await expect.element(balance).toHaveTextContent('¥--')
  answers = { code: 1, data: { user_id: 1001, balance: '6820.50' } }
  // Pressed while the balance is unknown, the button has it asked for again and hands the new
  // amount on to the wallet.
  await balance.click()
  await expect.poll(where).toMatchObject({ path: 'pages/user/userWallet', query: { balance: '6820.50' } })
})

test('a chat opens with an agent who is online; back closes the choice alone', async () => {
  // The state comes as a number or a boolean: 1 and true both count as online.
  const agent = (nickName: string, mobile: string, state: unknown) => ({ user: { nickName, mobile }, state })
  const { screen } = await openApp(path, {
    stored: signedIn,
    answers: {
      'user.user/getCustomerService': {
        code: 1,
        data: [agent('小吴', 'null', 1), agent('周野', '13800000002', true), agent('许知夏', '13800000003', false)],
      },
    },
  })
  const choice = (name: string) => screen.getByRole('button', { name })
  // Exact, or it would match 我是客服 and each agent's button as well.
  const service = screen.getByRole('button', { name: '客服', exact: true })
  await expect.element(screen.getByText('138****0001')).toBeVisible()
  await service.click()
  await choice('客服（许知夏）').click()
  expect(where().path).toBe(path)
  // The choice has a step of its own in the history, so going back takes away the sheet and not
  // the page.
  history.back()
  await expect.element(choice('客服（许知夏）')).not.toBeInTheDocument()
  await service.click()
  // Online, but the mobile is the text 'null', which must not be taken for a number to chat with.
  await choice('客服（小吴）').click()
  await expect.element(screen.getByText('未绑定客服IM')).toBeVisible()
  await service.click()
  await choice('客服（周野）').click()
  await expect.poll(where).toMatchObject({ path: 'pages_im/index/chat', query: { conversationID: 'C2C13800000002' } })
})

/**
 * True means that the user may still apply, so this is somebody who holds no role.
 */
const none = { company: true, delivery: true, salesman: true, shop: true }
// A role counts once its flag is false and either one of its states is 1 or it has no states at
// all. Two roles lead to type 1, the lower position. With both states 0 the deposit is not in
// force, so the offer opens. The pioneer has no states and is let in by the flag alone.
test.each([
  ['no role', none, 'pages/remy/delivery_settlement', {}],
  [
    'two roles',
    { ...none, company: false, status_company: '1', delivery: false, status_delivery: 1 },
    'pages/remy/delivery/delivery_details',
    { type: '1' },
  ],
  ['an unpaid role', { ...none, company: false, status_company: 0, is_pay_company: 0 }, 'pages/remy/delivery_settlement', {}],
  ['a pioneer', { ...none, salesman: false }, 'pages/remy/delivery/delivery_details', { type: '3' }],
])('the takeaway channel opens for a user with %s', async (_, flags, page, query) => {
  const answers = { 'takeaway.CheckLog/getStatusLists': { code: 1, data: flags } }
  const { screen } = await openApp(path, { stored: signedIn, answers })
  await screen.getByRole('button', { name: '外卖渠道商' }).click()
  await expect.poll(where).toEqual({ path: page, query })
})

test('an iOS review sees neither memberships nor ways to earn', async () => {
  const { screen } = await openApp(path, { stored: signedIn })
  await expect.element(screen.getByRole('button', { name: '我是客服' })).toBeVisible()
  // Switched on while the page is already showing, so the tiles have to go without a reload.
  useStore().isIosShowStatus(true)
  await expect.element(screen.getByRole('region', { name: '推荐服务' })).not.toBeInTheDocument()
  // Left are 下载链接 and 客服, the tiles in that list marked inReview.
  expect(screen.getByRole('region', { name: '更多服务' }).getByRole('button').elements()).toHaveLength(2)
  expect(screen.getByRole('button', { name: /会员/ }).elements()).toHaveLength(0)
})

test('who is signed out is led to the login', async () => {
  const { sentTo } = await openApp(path)
  await expect.poll(where).toMatchObject({ path: 'pages/login/openlogin' })
  // Without a session the page must not even ask for the user's data.
  expect(sentTo('user.user/userInfo')).toEqual([])
})
