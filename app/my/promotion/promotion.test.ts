/*
 * Checks the promotion channels: first the rules for the numbers of those who share in the
 * commission, then one long walk through creating, disabling and changing a channel, and last a
 * channel that can't be loaded. The walk is a single test whose steps build on each other: the
 * channel created at the start is the one that is switched, edited and asked for by its id later.
 * What the back end keeps is checked by what was sent and by the shared page.
 */
import { expect, test } from 'vitest'
import { back, openPages } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { faultInPhones } from './channel'

const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'group.svg', { type: 'image/svg+xml' })
/**
 * Eleven valid numbers, 13800000001 to 13800000011, one more than a text may hold.
 */
const phones = Array.from({ length: 11 }, (_, at) => String(13800000001 + at))

// faultInPhones looks at the form of the numbers first, then at their count, then for duplicates.
// When both kinds of comma occur, only the wide one separates, so the last two numbers stay in one
// piece and fail. A comma at the end leaves an empty piece, which fails as well.
test.each([
  ['', undefined],
  [phones.slice(0, 10).join('，'), undefined],
  [phones.slice(0, 10).join(','), undefined],
  [phones.join(','), '手机号数量过多'],
  [`${phones[0]},${phones[0]}`, '手机号重复'],
  [`${phones[0]}，${phones[1]},${phones[2]}`, '手机号码不正确'],
  [`${phones[0]}0`, '手机号码不正确'],
  [`${phones[0]},`, '手机号码不正确'],
])('of the numbers "%s" the form says %s', (text, fault) => expect(faultInPhones(text)).toBe(fault))

test('a channel is created, switched off, changed, and shows its figures', async () => {
  // Fixes the choices of commission, so that the taps on 20 and 10 below find their buttons.
  const radio = [10, 20].map(value => ({ name: `${value}%`, value }))
  const { screen, sentTo } = await openApp('pages/my/channelm/channelm', {
    stored: signedIn,
    answers: {
      'user.Channel/getSetting': { code: 1, data: { radio } },
      // Slower than the next tap.
      'user.Channel/detail': () => new Promise(answer => setTimeout(answer, 300)),
    },
  })
  const tap = (name: string) => screen.getByRole('button', { name }).last().click()
  await expect.element(screen.getByText('分佣比例:无')).toBeVisible()
  // Counts different texts and not rows, so channels that showed the same id would make the number
  // too small.
  const numbers = screen.getByText(/^渠道ID:/).elements()
  expect(new Set(numbers.map(({ textContent }) => textContent)).size).toBe(2)
  await tap('添加渠道')
  await tap('确定添加')
  await expect.element(screen.getByText('请上传图片')).toBeVisible()
  await expect.element(screen.getByText('请填写完整信息后提交')).toBeVisible()
  // One number has a country prefix and blanks; both have to be gone in the request checked below.
  await screen.getByPlaceholder('渠道下级手机号').fill('+86 138 0000 0002,13800000003')
  await screen.getByRole('button', { name: '渠道商' }).click()
  await screen.getByRole('checkbox', { name: '梅家坞茶社' }).click()
  await tap('关闭')
  await screen.getByRole('button', { name: '分佣比例' }).click()
  await tap('20')
  // One letter above the limit of 140: the field keeps the text and complains instead of cutting
  // it.
  await screen.getByPlaceholder('请输入文案').fill('新'.repeat(141))
  await expect.element(screen.getByText('141/140')).toBeVisible()
  await expect.element(screen.getByText('请填写分享文案')).toBeVisible()
  await screen.getByPlaceholder('请输入文案').fill('新茶上市')
  await screen.getByLabelText('上传图片').upload(picture)
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  await tap('确定添加')
  await expect.element(screen.getByText('添加成功')).toBeVisible()
  expect(sentTo('user.Channel/add')[0]!.data).toMatchObject({
    phone: '13800000002,13800000003',
    supplier_ids: '21,23,24',
    radio: '20',
  })

  // The list lies there once, and knows the new ones: one for each number.
  expect(openPages()).toHaveLength(2)
  await expect.poll(() => screen.getByText('文案分享：新茶上市').elements()).toHaveLength(2)
  await screen.getByPlaceholder('渠道搜索').fill('新茶')
  await tap('文案分享：新茶上市')
  // The detail asks for suppliers with a small c in the route and the forms with a capital one, so
  // this counts the detail's request alone.
  await expect.poll(() => sentTo('user.channel/getSupplierList')).toHaveLength(1)
  const isDisabled = screen.getByRole('switch')
  await expect.element(isDisabled).not.toBeChecked()
  // Fetches the shared page straight from the back end, so it shows whether the switch changed the
  // stored channel and not only the screen.
  const shared = async () => (await fetch('/h5/channel?channel_id=3')).text()
  expect(await shared()).toContain('新茶上市')
  await isDisabled.click()
  await expect.element(screen.getByText('修改成功！')).toBeVisible()
  await expect.element(isDisabled).toBeChecked()
  expect(await shared()).toContain('渠道不存在或已禁用')
  await tap('修改')
  const phone = screen.getByPlaceholder('渠道下级手机号').last()
  await phone.fill('138')
  await tap('确认修改')
  await expect.element(screen.getByText('手机号码不正确')).toBeVisible()
  await phone.fill('13800000001')
  await tap('分佣比例')
  await tap('10')
  await tap('确认修改')
  // Without exact this would also match 确认修改, which contains the same word.
  await screen.getByRole('button', { name: '修改', exact: true }).click()
  await arrive('pages/my/udpchannelmDetail/udpchannelmDetail', { phone: '13800000001', radio: '10%' })
  back()
  await expect.element(isDisabled).toBeVisible()
  await expect.element(screen.getByPlaceholder('渠道下级手机号').last()).toHaveValue('13800000001')
  // The same route serves adding and changing; channel_id makes it a change. The suppliers weren't
  // touched in the form and go out as before.
  expect(sentTo('user.Channel/add')[1]!.data).toMatchObject({ channel_id: '3', supplier_ids: '21,23,24', radio: '10%' })
  await tap('查看统计')
  await expect.element(screen.getByText('总销售额(元)')).toBeVisible()
})

test('a channel that could not be had is not changed', async () => {
  const { screen } = await openApp('pages/my/channelmDetail/channelmDetail?id=99', { stored: signedIn })
  const reason = screen.getByRole('paragraph').filter({ hasText: '渠道不存在' })
  await expect.element(reason).toBeVisible()
  // There is no channel to edit, so the tap must leave the page and its reason in view.
  await screen.getByRole('button', { name: '修改' }).click()
  await expect.element(reason).toBeVisible()
})
