/*
 * Runs the merchant's store pages in the whole app, against answers that the test can override and
 * requests that it can read back. The long test adds a store, with its hours and position fetched
 * from pages of their own, and then edits that same store; what was sent when adding is the
 * measure for the edit. The two short ones cover a phone that gives no position and a merchant
 * without a shop.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { openApp, signedIn } from '../../../test/openApp'

const stored = { ...signedIn, identity: '商家' }
const logo = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'logo.svg', { type: 'image/svg+xml' })

test('a store is added with its hours and its place from pages of their own', async () => {
  const { screen, sentTo } = await openApp('pages/remy/storeManagement', { stored })
  // Exact, or 保存 would also match 保存并返回; last, so that of several buttons with one name the latest
  // in the document is pressed.
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  await press('添加门店')
  await screen.getByPlaceholder('请填门店名称').fill('小满生活馆（滨江店）')
  await screen.getByPlaceholder('请填联系人电话').fill('0571-8701026')
  await screen.getByPlaceholder('请填写店员名称').fill('周野')
  await press('保存')
  await expect.element(screen.getByText('请检查没填写的数据！')).toBeVisible()

  await screen.getByRole('button', { name: '设置营业时间' }).click()
  // Sunday is pressed before Monday, yet the result reads 周一,周天: days are put in the week's order,
  // not in that of the presses.
  await press('周天')
  await press('周一')
  await press('保存并返回')
  await expect.element(screen.getByText('至少添加一个营业时段')).toBeVisible()
  await screen.getByRole('radio', { name: '24小时营业' }).click()
  await press('保存并返回')
  await expect.element(screen.getByRole('button', { name: '营业时间' })).toHaveTextContent('周一,周天0:00-24:00')
  // Opening the page again shows that it reads its own text back: 0:00-24:00 has to tick the radio
  // again.
  await screen.getByRole('button', { name: '营业时间' }).click()
  await expect.element(screen.getByRole('radio', { name: '24小时营业' })).toBeChecked()
  await press('保存并返回')

  await screen.getByRole('button', { name: '请选择经纬度' }).click()
  await expect.element(screen.getByText('纬度：30.18534')).toBeVisible()
  await expect.poll(() => document.querySelector('.leaflet-tile-loaded')).toBeTruthy()
  // It lies under the pin, and from far away no shop can be told from the next.
  const map = screen.getByRole('group', { name: '地图' })
  // A drag of 100 pixels downwards moves the map under the pin, so the first latitude must give
  // way to another.
  await userEvent.dragAndDrop(map, map, { sourcePosition: { x: 100, y: 100 }, targetPosition: { x: 100, y: 200 } })
  await expect.element(screen.getByText('纬度：30.18534')).not.toBeInTheDocument()
  const confirm = screen.getByRole('button', { name: '确定' })
  // Three steps out are too far and one step back in is enough, so the limit lies between the
  // second step and the third.
  for (const name of ['缩小', '缩小', '缩小']) await screen.getByRole('button', { name }).click()
  await expect.element(confirm).toBeDisabled()
  await screen.getByRole('button', { name: '放大' }).click()
  await expect.element(confirm).toBeEnabled()
  await confirm.click()
  await screen.getByPlaceholder('请填具体地址').fill('江南大道228号')
  await screen.getByLabelText('上传图片').upload(logo)
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  await press('保存')
  // A number that isn't a mobile phone's is no secret.
  const store = screen.getByRole('article', { name: '小满生活馆（滨江店）' })
  await expect.element(store).toHaveTextContent('手机号:0571-8701026')
  // Kept whole, as the edit further down is compared with it.
  const sent = sentTo('supplier/store.store/add')[0]!.data
  expect(sent.coordinate).toMatch(/^30\.1\d+,120\.2\d+$/)

  // What isn't touched stays as it is.
  await store.getByRole('button', { name: '修改门店' }).click()
  await expect.element(screen.getByPlaceholder('请填写店员名称')).toHaveValue('周野')
  // Nobody is asked who has changed nothing.
  await press('返回')
  // Opens the form straight after 返回, which works only if no question stood in the way.
  await store.getByRole('button', { name: '修改门店' }).click()
  await expect.element(screen.getByPlaceholder('请填写店员名称')).toHaveValue('周野')
  await screen.getByPlaceholder('请填写店员名称').fill('许知夏')
  await press('返回')
  await expect.element(screen.getByText('返回后不保存已填写内容')).toBeVisible()
  await press('取消')
  await press('修改')
  await expect.element(store).toHaveTextContent('店员姓名:许知夏')
  // The id is split off because adding had none to send; all the rest must equal the first request
  // but for the clerk's name.
  const { store_id, ...changed } = sentTo('supplier/store.store/edit').at(-1)!.data
  expect(store_id).toBeTruthy()
  expect(changed).toEqual({ ...sent, linkman: '许知夏' })
})

test('whose phone never tells where it is finds the place on the map of the country', async () => {
  // Calls neither the success nor the error callback, so the page has to manage without any
  // answer.
  const position = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(() => {})
  const { screen } = await openApp('pages/remy/map', { stored })
  await expect.element(screen.getByText('请移动并放大地图，找到店铺')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '确定' })).toBeDisabled()
  position.mockRestore()
})

test('who has no shop reads so, and fills in no store for it', async () => {
  const { screen } = await openApp('pages/remy/storeManagement', {
    stored,
    answers: { 'supplier/store.store/index': { code: 0, msg: '您还没有店铺' } },
  })
  await expect.element(screen.getByText('您还没有店铺').last()).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '添加门店' })).not.toBeInTheDocument()
})
