/*
 * Tests the address book through its pages, and the check of mobile numbers directly. The browser
 * tests compare three things: what the page shows, what `sentTo` recorded as sent, and what `kept`
 * holds as the address chosen for orders. Sent values are compared as text, so an id of 3 is '3'
 * in a request but 3 in the kept address.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn, unreadAfter } from '../../../test/openApp'
import { kept } from '../../shell/session'
import { isMobileStrict } from './address'

test('an address is added, changed, chosen for an order and deleted', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/addLocation?type=order', { stored: signedIn })
  await screen.getByRole('button', { name: '添加收货地址' }).click()
  const save = screen.getByRole('button', { name: '保存' })
  await save.click()
  await expect.element(screen.getByText('收货人不能为空')).toBeVisible()
  await screen.getByPlaceholder('请输入收货人').fill('许知夏')
  // `isMobileStrict` refuses 154 with or without the spaces, because its `5[0-35-9]` leaves out
  // the 4.
  await screen.getByPlaceholder('请输入手机号码').fill('154 0000 0001')
  await save.click()
  await expect.element(screen.getByText('手机号码格式不正确')).toBeVisible()
  await screen.getByPlaceholder('请输入手机号码').fill('13800000009')
  await screen.getByRole('button', { name: '请选择所在地区' }).click()
  // Province and city are picked and then confirmed, with no tap on a district.
  for (const name of ['江苏省', '苏州市', '确定']) await screen.getByRole('button', { name }).click()
  await screen.getByPlaceholder('请输入内容').fill('观前街1号')
  await screen.getByRole('switch').click()
  await save.click()

  // A locator looks its element up anew at each use, so `row` still finds the entry after the edit
  // has redrawn the list.
  const row = screen.getByRole('listitem').filter({ hasText: '许知夏' })
  // The `.+` stands for the district, which the test never chose by name.
  await expect.element(row).toHaveTextContent(/默认江苏省苏州市.+观前街1号/)
  await row.getByRole('button', { name: '编辑' }).click()
  await screen.getByPlaceholder('请输入内容').fill('观前街2号')
  await save.click()
  await expect.element(row).toHaveTextContent('观前街2号')
  // Places that nobody touched go back as they came.
  const [added, edited] = [sentTo('user.address/add'), sentTo('user.address/edit')].map(([sent]) => sent!.data)
  expect(edited).toEqual({ ...added, address_id: '3', detail: '观前街2号' })

  await screen.getByRole('button', { name: '管理' }).click()
  await screen.getByRole('listitem').filter({ hasText: '陈阿姨' }).getByRole('button', { name: '删除' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('陈阿姨')).not.toBeInTheDocument()
  await row.getByText('许知夏').click()
  // Tapping the entry keeps the whole address, already with the changed street.
  expect(kept.value('address')).toMatchObject({ address_id: 3, detail: '观前街2号', region: { city: '苏州市' } })
})

// `remove` filters the book and calls `keepChosen` before it refreshes, so the choice must be gone
// without a new list having come. The stored address needs no more than its id, as `keepChosen`
// compares nothing else.
test('an address that was deleted can be chosen no more, also while the book is read anew', async () => {
  const { screen } = await openApp('pages/shoppingMall/addLocation?type=order', {
    stored: { ...signedIn, address: { address_id: 2 } },
    answers: unreadAfter('user.address/delete', 'user.address/lists'),
  })
  await screen.getByRole('button', { name: '管理' }).click()
  await screen.getByRole('listitem').filter({ hasText: '陈阿姨' }).getByRole('button', { name: '删除' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('陈阿姨')).not.toBeInTheDocument()
  // No match in the filtered book sets the choice to undefined, which reads back as empty text.
  expect(kept.text('address')).toBe('')
})

test('another address becomes the default one and stays what it was', async () => {
  const { screen, sentTo } = await openApp('pages/user/address/address', { stored: signedIn })
  const row = screen.getByRole('listitem').filter({ hasText: '陈阿姨' })
  await row.getByRole('radio').click()
  await expect.element(row.getByRole('radio')).toBeChecked()
  // Asks the back end itself, so the checks below concern what was saved and not just what the
  // page shows.
  const book = await (await fetch(`/api/user.address/lists?token=${signedIn.token}`)).json()
  const { is_default, region, ...address } = book.data.find(({ name }: { name: string }) => name === '陈阿姨')
  expect(is_default).toBe(true)
  expect(region.city).toBeTruthy()
  // Making an address the default one sends the whole record, so city and street must go along
  // unchanged.
  expect(sentTo('user.address/edit')[0]!.data).toMatchObject({ city_id: String(address.city_id), detail: address.detail })
  await expect.element(row).toHaveTextContent(region.city)
  // Also once it is changed on a page that doesn't ask for the default one.
  await row.getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('保存成功')).toBeVisible()
  // The form has to carry the flag along unseen, or saving would take the default away.
  expect(sentTo('user.address/edit')[1]!.data.is_default).toBe('true')
})

test('an address that could not be read is not saved as a new one', async () => {
  const { screen } = await openApp('pages/shoppingMall/location?id=77', { stored: signedIn })
  await expect.element(screen.getByText('地址不存在').first()).toBeVisible()
  // Without the button, a form left empty by the failed reading can't be sent.
  await expect.element(screen.getByRole('button', { name: '保存' })).not.toBeInTheDocument()
})

// 142 and 154 have the right length but prefixes that the pattern leaves out; the last two have a
// good prefix but ten and twelve digits instead of eleven.
test.each([
  ['13800000001', true],
  ['14200000001', false],
  ['15400000001', false],
  ['1380000000', false],
  ['138000000012', false],
])('%s is a number of an operator: %s', (number, is) => expect(isMobileStrict(number)).toBe(is))
