/*
 * Follows one applicant from the form to the running shop: each missing field is asked for in
 * turn, the review passes, the deposit is ordered and paid, and the status page finally offers the
 * shop. The steps share one app and one back end, so each needs the state that the step before it
 * left.
 */
import { expect, test } from 'vitest'
import { delays, pass } from '../../../backend/world/clock'
import { open } from '../../../host/navigate'
import { currentPage } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { payOutside, watchOutside } from '../../../test/outside'
import { login } from '../../../test/signedIn'

test('somebody applies for a shop, is approved and pays the deposit', async () => {
  // The token comes after the spread and so replaces the one in signedIn: this is another user.
  const { screen, sentTo } = await openApp('pages/shop/register', { stored: { ...signedIn, token: 'token-13800000004' } })
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  const fill = (placeholder: string, text: string) => screen.getByPlaceholder(placeholder).fill(text)
  // Submits and expects one complaint. Called after each field is filled, it also fixes the order
  // in which the fields are checked.
  const isAsked = async (message: string) => {
    await press('提交申请')
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  await isAsked('请填主营类别')
  await screen.getByRole('button', { name: '请选择主营类别' }).click()
  await press('确定')
  await isAsked('请输入店铺名称')
  await fill('请输入店铺名称', '晚风杂货铺')
  await isAsked('请上传营业执照')
  await screen
    .getByLabelText('上传图片')
    .first()
    .upload(new File(['x'], 'licence.png', { type: 'image/png' }))
  // Waits for the uploaded picture before going on, since the next checks count on the licence
  // being there.
  await expect.element(screen.getByAltText('').last()).toBeInTheDocument()
  await fill('请输入真实姓名', '林小满')
  await fill('请输入手机号码', '0571-88886666')
  await isAsked('请填写验证码')
  await screen.getByPlaceholder('请输入', { exact: true }).fill(login.code)
  await isAsked('请填写登录密码')
  await fill('请填写登录密码', 'shop1234')
  // A landline gets no code.
  await isAsked('手机号码格式不正确')
  await fill('请输入手机号码', '13800000001')
  await press('提交申请')
  await expect.element(screen.getByText('申请已提交，平台正在审核')).toBeVisible()
  // Just one request in spite of the many presses: the incomplete forms never reached the back
  // end.
  expect(sentTo('supplier.apply/index')).toHaveLength(1)
  expect(sentTo('supplier.apply/index')[0]!.data).toMatchObject({
    business_id: '1',
    category_id: '1',
    mobile: '13800000001',
  })

  // Moves the clock past the review instead of waiting for it; the page learns of the approval
  // when it is refreshed.
  pass(delays.review)
  await press('刷新状态')
  await press('缴纳保证金')
  await expect.element(screen.getByText('¥2000.00')).toBeVisible()
  await press('提交订单')
  await arrive('pages/order/cashier', { order_type: '20' })
  // Who goes back and orders again can't pay twice.
  const { order_id } = currentPage.value!.query
  history.back()
  await press('提交订单')
  await arrive('pages/order/cashier', { order_id })
  // Watching has to begin before the press that leads outside, or the payment would have nothing
  // to work on.
  const opened = watchOutside()
  await press('立即支付')
  await payOutside(opened)
  await arrive('pages/remy/remy')
  open('pages/shop/application_status')
  await expect.element(screen.getByRole('button', { name: '进入我的店铺' })).toBeVisible()
})
