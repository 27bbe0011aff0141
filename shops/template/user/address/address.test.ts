/*
 * Checks the address list and form in a browser, and `standardAddress` directly through `$api`.
 * The form tests follow an address from the list to the form and back, with the recorded requests
 * showing what was saved. Others make a request fail first and work later, to see that the form
 * neither loses nor invents an address. The app store's `type` decides how strict a takeaway is
 * about regions, both in the form and in `standardAddress`.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../../host/stack'
import { openShop, signedInAtShops } from '../../../../test/openShop'
import { lost } from '../../../../test/phone'
import { $api, ask } from '../../core/api'
import { useAppStore } from '../../core/stores/app'
import { standardAddress } from './address'

const stored = signedInAtShops
/**
 * A function, so that `expect.poll` reads the current page anew on each try.
 */
const path = () => currentPage.value!.entry.path

test('an address is added with its region, changed and deleted', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/user/address/list', { stored })
  await screen.getByRole('button', { name: '新增收货地址' }).click()
  // Saving the empty form has to name each of the four things that are missing.
  await screen.getByRole('button', { name: '保存' }).click()
  for (const words of ['请输入收货人姓名', '请输入手机号', '请选择您的位置', '请输入详细地址']) {
    await expect.element(screen.getByText(words).last()).toBeVisible()
  }
  await screen.getByPlaceholder('请填写收货人姓名').fill('周野')
  await screen.getByPlaceholder('请输入手机号').fill('13800000002')
  await screen.getByPlaceholder('请输入详细地址').fill('长安街1号')
  await screen.getByRole('button', { name: '请选择省市区' }).click()
  // The picker is confirmed untouched, which takes the region it opens with: 北京市-北京市-东城区.
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.poll(path).toBe('pages/user/address/list')
  // The ids only have to be there, whatever their values. An `id` of the address itself would fail
  // the comparison, as a new one has none yet.
  expect(sentTo('user.address.create')[0]!.data).toEqual({
    consignee: '周野',
    mobile: '13800000002',
    province_name: '北京市',
    province_id: expect.anything(),
    city_name: '北京市',
    city_id: expect.anything(),
    district_name: '东城区',
    district_id: expect.anything(),
    region: '北京市-北京市-东城区',
    address: '长安街1号',
    is_default: false,
  })

  await screen.getByRole('listitem').filter({ hasText: '长安街1号' }).getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('switch', { name: '设为默认地址' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByRole('button', { name: /默认.*长安街1号/ })).toBeVisible()

  await screen.getByRole('listitem').filter({ hasText: '长安街1号' }).getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('button', { name: '删除' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(path).toBe('pages/user/address/list')
  await expect.poll(() => screen.getByText('长安街1号').elements()).toEqual([])
})

test('an address that was deleted though the answer was lost closes its form', async () => {
  let works = false
  // The list is lost along with the deletion, so the first try ends in an error and the form stays
  // open. Once both work, the second try may end in 已删除.
  const { screen } = await openShop('shop', 'pages/user/address/edit?id=2', {
    stored,
    answers: { 'user.address.delete': () => (works ? undefined : lost), 'user.address.list': () => (works ? undefined : lost) },
  })
  const remove = screen.getByRole('button', { name: '删除' })
  await remove.click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('服务器异常')).toBeVisible()
  works = true
  await remove.click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '再次提交' }).click()
  await expect.element(screen.getByText('已删除')).toBeVisible()
  await expect.element(remove).not.toBeInTheDocument()
})

test('a takeaway is not delivered to a contact without a region, but to the first address that has one', async () => {
  await openShop('takeaway', '', { stored: { token: 'takeaway-1003' } })
  const contact = { consignee: '许知夏', mobile: '13800000003', address: '', is_default: false }
  // Sent as not the default, but the only address becomes the default all the same.
  await $api.user.address.create(contact)
  expect(await standardAddress()).toMatchObject({ ...contact, is_default: true })
  // From here `standardAddress` turns down the same record, as it has neither `province_name` nor
  // `region`, and gives null.
  useAppStore().type = 'waimai'
  expect(await standardAddress()).toBeNull()
  const home = { ...contact, province_name: '江苏省', address: '平江路62号' }
  // Also sent as not the default. It is given now because it is the first with a region, ahead of
  // the older contact.
  await $api.user.address.create(home)
  expect(await standardAddress()).toMatchObject({ ...home, is_default: true })
  // What its user has chosen instead stays so.
  await $api.user.address.update(1, { ...contact, is_default: true })
  // Saving the second address with `is_default` false must not take the default from the first,
  // though only the second has a region.
  await $api.user.address.update(2, home)
  expect(await ask($api.user.address.default())).toMatchObject({ id: 1 })
})

test('an address that did not load is not saved as a new one', async () => {
  let works = false
  const { screen } = await openShop('shop', 'pages/user/address/edit?id=1', {
    stored,
    answers: { 'user.address.detail': () => (works ? undefined : { error: 1, msg: '系统繁忙' }) },
  })
  const retry = screen.getByRole('button', { name: '点击重试' })
  await expect.element(retry).toBeVisible()
  // With no button to save, the empty form can't be sent off as another address.
  await expect.element(screen.getByRole('button', { name: '保存' })).not.toBeInTheDocument()
  works = true
  await retry.click()
  await expect.element(screen.getByPlaceholder('请填写收货人姓名')).toHaveValue('林小满')
})

test('what a link brings along goes before what is stored', async () => {
  const data = encodeURIComponent(JSON.stringify({ city_name: '宁波市', district_name: '海曙区' }))
  const { screen } = await openShop('shop', `pages/user/address/edit?id=1&data=${data}`, { stored })
  // The link names only city and district. The province 浙江省 comes from the stored address, and so
  // does the name below.
  await expect.element(screen.getByRole('button', { name: '省市区' })).toHaveTextContent('浙江省-宁波市-海曙区')
  await expect.element(screen.getByPlaceholder('请填写收货人姓名')).toHaveValue('林小满')
})

test.each([
  ['', '0', '备注(非必填)'],
  ['waimai', '1', '请输入详细地址'],
] as const)('the takeaway keeps contacts by what it is opened for (%s)', async (type, waimai, placeholder) => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/user/address/list', { stored })
  // Set after the list has opened and before the form does, so the form has to read the type when
  // it is opened.
  useAppStore().type = type
  await screen.getByRole('button', { name: '新增收货地址' }).click()
  await expect.element(screen.getByPlaceholder(placeholder)).toBeVisible()
  await screen.getByPlaceholder('请填写收货人姓名').fill('周野')
  await screen.getByPlaceholder('请输入手机号').fill('13800000002')
  await screen.getByRole('button', { name: '保存' }).click()
  // Only 'waimai' asks for a region. With the empty type the first press on 保存 has already stored
  // the contact.
  if (type) {
    await expect.element(screen.getByText('请选择您的位置')).toBeVisible()
    await screen.getByRole('button', { name: '请选择省市区' }).click()
    await screen.getByRole('button', { name: '确定' }).click()
    await screen.getByRole('button', { name: '保存' }).click()
  }
  await expect.element(screen.getByRole('button', { name: /周野/ })).toBeVisible()
  expect(sentTo('user.address.create')[0]!.data).toMatchObject({ type, address: '' })
  // The list is asked for again after saving, and its last request carries the type as the text
  // '0' or '1'.
  expect(sentTo('user.address.list').at(-1)!.data).toEqual({ waimai })
})
