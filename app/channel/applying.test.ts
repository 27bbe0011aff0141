/*
 * Takes users through applying for a role: choosing it on the entry page, filling in the form,
 * paying the deposit and reaching the dashboard. The tests share `openChannel`, which opens a page
 * as a signed-in user and adds short helpers for pressing, writing and uploading. Two numberings
 * meet here: pages are opened by a role's position on the entry list, while requests carry its
 * type, so a delivery centre is 2 in the one and 3 in the other.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'
import { watchOutside } from '../../test/outside'

/**
 * Not a real picture. The checks look for an `img` element, not for one that loads.
 */
const photo = new File(['x'], 'card.png', { type: 'image/png' })

/**
 * `answers` replaces what the back end says, by route. Whatever `openApp` returns is passed on, so
 * tests can also read `sentTo`.
 */
async function openChannel(path: string, answers = {}) {
  const opened = await openApp(path, { stored: signedIn, answers })
  const { screen } = opened
  const press = async (...names: string[]) => {
    // Of several buttons with the same name, the last in the document is pressed.
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  const write = async (texts: Record<string, string>) => {
    for (const [name, text] of Object.entries(texts)) await screen.getByPlaceholder(name).fill(text)
  }
  const add = async (...labels: string[]) => {
    // One at a time, since the message about success does not say which upload it belongs to.
    for (const label of labels) {
      const input = screen.getByLabelText(label)
      await input.upload(photo)
      await expect.element(screen.getByText('上传成功')).toBeVisible()
      // The words may still be those about the last one.
      await expect.poll(() => input.element().closest('label')!.querySelector('img')).not.toBeNull()
    }
  }
  return { ...opened, press, write, add }
}
const cardSides = ['点击上传身份证原件人像面', '点击上传身份证原件国徽面']

test('a delivery centre is applied for, in a city without districts too', async () => {
  // The empty `region` is the point: there is no district to pick, so two choices must be enough
  // and `region_id` is sent empty.
  const guangdong = { id: 44, name: '广东省', city: [{ id: 4419, name: '东莞市', region: [] }] }
  const { screen, press, write, add, sentTo } = await openChannel('pages/remy/delivery_settlement', {
    'user.address/getRegion': { code: 1, data: { regionData: [guangdong] } },
  })
  await press('立即入驻')
  await expect.element(screen.getByText('请先选择渠道商')).toBeVisible()
  await screen.getByText('开拓者入驻').click()
  // The later choice replaces the earlier one, as index 2 below shows.
  await screen.getByText('骑士合伙人入驻').click()
  await press('立即入驻')
  await arrive('pages/remy/subsidiary_settlement', { index: '2' })

  await press('提交信息')
  await expect.element(screen.getByText('请输入姓名')).toBeVisible()
  await write({ 请输入姓名: '林小满', 请输入手机号码: '13800000001' })
  await screen.getByText('所在地区').click()
  await press('广东省', '东莞市', '确定')
  await expect.element(screen.getByText('广东省 东莞市')).toBeVisible()
  await add(...cardSides)
  await press('提交信息')
  await arrive('pages/remy/delivery_settlement')
  expect(sentTo('takeaway.CheckLog/add')[0]!.data).toMatchObject({
    type: '3',
    username: '林小满',
    region_id: '',
    invitecode: '',
    where: '',
  })
})

test('a delivery centre works once its deposit is paid', async () => {
  const { screen, press, sentTo } = await openChannel('pages/remy/delivery_settlement')
  // Files the application straight with the back end, so that the test can begin where the form
  // would have ended.
  await fetch(`/api/takeaway.CheckLog/add?type=3&token=${signedIn.token}`, { method: 'POST' })
  await screen.getByText('骑士合伙人入驻').click()
  await press('立即入驻')
  // The 20000.00 is the deposit of 20,000 yuan that the role's words announce.
  await arrive('pages/order/member-payment', { from: 'channel', pay_price: '20000.00' })
  expect(sentTo('takeaway.Shop/createOrder')[0]!.data.type).toBe('3')

  const opened = watchOutside()
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await press('立即支付')
  await expect.poll(() => opened).toHaveBeenCalled()
  // The first argument of the first call is the address that was opened; posting to it settles the
  // payment.
  await fetch(opened.mock.calls[0]![0] as string, { method: 'POST' })
  opened.mockRestore()
  history.back()
  await arrive('pages/remy/delivery_settlement')
  // The same button as before now leads to the dashboard, because the deposit is paid.
  await press('立即入驻')
  await arrive('pages/remy/delivery/delivery_details', { type: '2' })
  await screen.getByRole('button', { name: '配送门店管理' }).click()
  await arrive('pages/remy/delivery/store_management')
})

// Columns are the entry page, the role chosen, its type, the answer about its state, and where
// that leads. State 0, as a number or as text, opens the form; 1 opens the dashboard; 2 stays on
// the entry page and shows the message.
test.each<[string, string, number, { code: number; data: number | string; msg?: string }, string]>([
  ['pages/remy/delivery_settlement', '商家入驻', 2, { code: 1, data: 0 }, 'pages/remy/merchant_settlement'],
  ['pages/remy/hotel_settlement', '业务员入驻', 1, { code: 1, data: '0' }, 'pages/remy/hotel_subsidiary_settlement'],
  ['pages/remy/hotel_settlement', '子公司入驻', 4, { code: 1, data: 1 }, 'pages/remy/hotel/delivery_details'],
  ['pages/remy/hotel_settlement', '商家入驻', 2, { code: 1, data: 2, msg: '审核中' }, 'pages/remy/hotel_settlement'],
])('%s: %s asks for role %i and leads on by its state %o', async (path, name, type, state, leadsTo) => {
  // Both programmes get the same answer, so the check on `sentTo` is what tells whether the right
  // one was asked.
  const { screen, press, sentTo } = await openChannel(path, {
    'takeaway.CheckLog/getStatus': state,
    'hotel.CheckLog/getStatus': state,
  })
  await screen.getByText(name).click()
  await press('立即入驻')
  await arrive(leadsTo)
  if (state.msg) await expect.element(screen.getByText(state.msg)).toBeVisible()
  expect(sentTo(`${path.includes('hotel') ? 'hotel' : 'takeaway'}.CheckLog/getStatus`)[0]!.data.type).toBe(`${type}`)
})

test('a merchant adds a hotel without telling who they are; a refusal keeps the form', async () => {
  // The first request takes the refusal. After that `shift` gives undefined, and the second
  // request goes through.
  const refusals = [{ code: 2, msg: '酒店名称已存在' }]
  const { screen, press, write, add, sentTo } = await openChannel('pages/remy/hotel_merchant_settlement?type=1&id=1002', {
    'hotel.Outlets/add': () => refusals.shift(),
  })
  await write({ 请输入详细地址: '满觉陇路8号' })
  await expect.element(screen.getByPlaceholder('请输入姓名')).not.toBeInTheDocument()
  await press('提交信息')
  await expect.element(screen.getByText('请填写酒店名称')).toBeVisible()
  await write({ 请输入酒店名称: '小满山居' })
  await add('上传营业执照', '上传食品经营许可证', ...cardSides)
  await press('提交信息')
  await expect.element(screen.getByText('酒店名称已存在')).toBeVisible()
  // Nothing is filled in again, so arriving shows that the refused form kept its contents and
  // photos.
  await press('提交信息')
  await arrive('pages/remy/hotel_outlets_manage', { type: '2' })
  // Index 1 is the second request. The `id` from the page's address is sent as `invitecode`.
  expect(sentTo('hotel.Outlets/add')[1]!.data).toMatchObject({ name: '小满山居', username: '', type: '2', invitecode: '1002' })
})

test('further roles are those that the user may still apply for, or all where that is refused', async () => {
  const path = 'pages/remy/delivery/Identity_Introduction?type=3'
  // With the list refused, the four roles offered for takeaways are shown.
  const refused = await openChannel(path, { 'takeaway.CheckLog/getStatusLists': { code: 0, msg: '系统繁忙' } })
  await expect.poll(() => refused.screen.getByRole('button', { name: '立即成为' }).elements()).toHaveLength(4)
  const { screen } = await openChannel(path)
  // A click needs a single match, so one role is left here, and index 2 makes it the delivery
  // centre.
  await screen.getByRole('button', { name: '立即成为' }).click()
  await arrive('pages/remy/subsidiary_settlement', { index: '2' })
})
