/*
 * Tests how people are invited, from the poster or code to the list of those who came. The longer
 * tests walk the whole way: a code is read off the picture, a new user signs up through it, and
 * the inviter's id must come out at the other end. Others cover saving and sharing the poster, the
 * menus that filter the team, and recovery from a failed network.
 */
import { expect, test, vi } from 'vitest'
import { open } from '../../host/navigate'
import { currentPage } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { codeOn } from '../../test/codeOn'
import { openApp, signedIn } from '../../test/openApp'
import { payOutside, watchOutside } from '../../test/outside'
import { kept } from '../shell/session'

test('the code on an invitation leads a new user to the sign-up, with the inviter kept', async () => {
  const { screen } = await openApp('pages/reindex/team', { stored: signedIn })
  await screen.getByRole('button', { name: '邀请达人' }).click()
  const invitation = await codeOn(screen.getByRole('img', { name: '海报' }))
  // The redirect is not followed, so that its target can be read. What comes after `#/` is the
  // path of a page in the app, which the friend then opens.
  const { headers } = await fetch(invitation, { redirect: 'manual' })
  const [, signUp] = headers.get('location')!.split('#/')
  const friend = await openApp(signUp)
  await friend.screen.getByRole('button', { name: '立即注册' }).click()
  await friend.screen.getByPlaceholder('请填写手机号').fill('13912345678')
  await friend.screen.getByPlaceholder('请输入密码').fill('secret1')
  await friend.screen.getByPlaceholder('请确认密码').fill('secret1')
  await friend.screen.getByPlaceholder('请填写验证码').fill('123456')
  await friend.screen.getByRole('checkbox').click()
  await friend.screen.getByRole('button', { name: '注册', exact: true }).click()
  await expect.element(friend.screen.getByText('注册成功')).toBeVisible()
  // The inviter's id has to survive the step from the first page to the registration form.
  expect(friend.sentTo('user.useropen/register')[0]!.data.referee_id).toBe(signedIn.user_id)
})

test('a friend who signs up by SMS on an invitation shows in the team, and their purchase in the commission', async () => {
  const { screen } = await openApp(`pages/login/weblogin?referee_id=${signedIn.user_id}`)
  // A page beneath may hold a button of the same name, so the last one is taken.
  const press = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).last().click()
  await screen.getByPlaceholder('请填写手机号').fill('13666668888')
  await screen.getByPlaceholder('请填写验证码').fill('123456')
  await screen.getByRole('checkbox').click()
  await press('登录')
  await arrive('pages/reindex/reindex')
  // The new user needs an address before an order can be sent.
  open('pages/shoppingMall/location')
  await screen.getByPlaceholder('请输入收货人').fill('小青')
  await screen.getByPlaceholder('请输入手机号码').fill('13666668888')
  await screen.getByRole('button', { name: '请选择所在地区' }).click()
  await press('确定')
  await screen.getByPlaceholder('请输入内容').fill('观前街1号')
  await press('保存')
  await arrive('pages/reindex/reindex')
  open('pages/order/confirm-order', { order_type: 'buy', product_id: '6007', product_sku_id: '0', product_num: '1' })
  await press('提交订单')
  const opened = watchOutside()
  await press('立即支付')
  await payOutside(opened)
  await arrive('pages/order/pay-success/pay-success')

  // With the inviter's token kept, what follows is asked as the inviter, while the simulated back
  // end still knows the friend's order.
  kept.set('token', signedIn.token)
  open('pages/reindex/team')
  // The name ends in the last four digits of the number that signed up, 13666668888.
  await expect.element(screen.getByText('用户8888')).toBeVisible()
  await press(/累计推广佣金/)
  // 5 % of ¥118.
  await expect.element(screen.getByText('+5.90')).toBeVisible()
})

test('a poster is saved, and shared as a card that carries it', async () => {
  // Saving clicks a link made for the purpose. The mock stops the download, and its context hands
  // over the link to read the file name from.
  const saved = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  const { screen, sentTo } = await openApp('pages/reindex/share?url=/picture/scene/100x100/码.svg', { stored: signedIn })
  await expect.element(screen.getByRole('img', { name: '海报' })).toBeVisible()
  await screen.getByRole('button', { name: '保存图片' }).click()
  await expect.element(screen.getByText('图片已保存')).toBeVisible()
  expect((saved.mock.contexts[0] as HTMLAnchorElement).download).toBe('poster.jpg')
  // Restored here so that later clicks on links are real again.
  saved.mockRestore()

  await screen.getByRole('button', { name: '朋友圈' }).click()
  const weChat = screen.getByRole('dialog').filter({ hasText: '客户端未安装' })
  await expect.element(weChat).toHaveTextContent('#/pages/share/share?imgulr=/uploads/1')
  // The card carries the address of the uploaded poster, which is uploaded just once.
  expect(sentTo('file.upload/image')).toHaveLength(1)
  await weChat.getByText('客户端未安装').click()
  await expect.element(screen.getByRole('status')).toHaveTextContent('分享失败')
})

test('a poster without its code is not drawn', async () => {
  const { screen } = await openApp('pages/reindex/share?url=/uploads/99')
  await expect.element(screen.getByRole('button', { name: '海报绘制失败，点击重试' })).toBeVisible()
  await screen.getByRole('button', { name: '保存图片' }).click()
  await expect.element(screen.getByText('图片已保存')).not.toBeInTheDocument()
})

test('the button invites whom the menu names, and a choice reloads the list', async () => {
  const { screen, sentTo } = await openApp('pages/reindex/team', { stored: signedIn })
  await expect.element(screen.getByText('共计邀请3人')).toBeVisible()
  await screen.getByRole('button', { name: '我的商家' }).click()
  await expect.element(screen.getByRole('button', { name: '邀请商家' })).toBeInTheDocument()
  // Changing whom the menu names alters the button but asks for nothing; the one request is from
  // the opening.
  expect(sentTo('user.team/directInvitation')).toHaveLength(1)
  history.back()
  // Going back closes the menu and stays on the page. Its entries remain in the document, hence
  // the check for visibility.
  await expect.element(screen.getByText('商家未注册')).not.toBeVisible()
  // One tap leads from the open menu to the other.
  await screen.getByRole('button', { name: '我的达人' }).click()
  await expect.element(screen.getByRole('button', { name: '邀请达人' })).toBeInTheDocument()
  await screen.getByRole('button', { name: '我的商家' }).click()
  await expect.element(screen.getByRole('button', { name: '邀请商家' })).toBeInTheDocument()
  await screen.getByText('商家未注册').click()
  await expect.element(screen.getByText('共计邀请1人')).toBeVisible()
  // The second request is the first one with a filter: merchants are type '2', the unregistered
  // status '0'.
  expect(sentTo('user.team/directInvitation')[1]!.data).toMatchObject({ type: '2', status: '0' })

  await screen.getByRole('button', { name: '邀请商家' }).click()
  await expect.element(screen.getByRole('dialog', { name: '请被邀请商户扫码接受邀请' })).toBeVisible()
  expect(await codeOn(screen.getByRole('img', { name: '二维码' }))).toBe(`llqv://invitecode/${signedIn.user_id}`)
  await screen.getByRole('button', { name: '关闭' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/team')
})

test('who had no network sees the true figures and everybody after the next try', async () => {
  let isOnline = false
  // Returns a function, so `isOnline` is read at each request and not once when the answers are
  // set up.
  const whenOnline = (data: object) => () => (isOnline ? { code: 1, data } : new Response('', { status: 502 }))
  const { screen } = await openApp('pages/reindex/team', {
    stored: signedIn,
    answers: {
      'user.team/getStatistics': whenOnline({ count: 4, money: '1286.50' }),
      'user.team/directInvitation': whenOnline([{ nickName: '小鱼探店' }, { nickName: '钱塘夜话' }]),
    },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  // A count shown now would be made up, since nothing has been read.
  await expect.element(screen.getByText(/共计邀请/)).not.toBeInTheDocument()
  isOnline = true
  await again.click()
  await expect.element(screen.getByText('¥1286.50')).toBeVisible()
  // The figure follows the list, which has two entries, not the `count` of 4 in the statistics.
  // One retry has to read both routes again.
  await expect.element(screen.getByText('共计邀请2人')).toBeVisible()
})
