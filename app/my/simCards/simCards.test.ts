/*
 * Checks the SIM card pages: which part of a number is marked as lucky, the rules for identity
 * numbers, and an order from the list of packages to the invitations. The long test fills the form
 * step by step, and in its middle holds back an answer to see that numbers of the former city are
 * dropped. The last test opens the form without its package.
 */
import { promiseTimeout } from '@vueuse/core'
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { said } from '../../../host/say'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'
import { isIdentityNumber, isSixteen } from '../../../ui/identityNumber'
import { today } from '../../../ui/time'
import { luckyPart } from './luckyPart'

// The order of the patterns decides, not the place in the number: in 17688661115 the 111 wins over
// 8866, which comes earlier. In 17613155204 the pair 55 runs on to the end because no other 5
// follows.
test.each([
  ['17699998123', '9999'],
  ['17688661115', '111'],
  ['17613436688', '6688'],
  ['17625252041', '2525'],
  ['17612218405', '1221'],
  ['17612521860', '12521'],
  ['17613155204', '55204'],
  ['17051083456', '3456'],
  ['17051823456', '2345'],
  ['18301286395', '012'],
  ['18305274960', ''],
])('of %s people like "%s"', (mobile, lucky) => {
  const parts = luckyPart(mobile)
  expect(parts[1]).toBe(lucky)
  // The parts must give the whole number again, also when nothing is found and the first part
  // holds all of it.
  expect(parts.join('')).toBe(mobile)
})

test('who orders has to be sixteen, counted by years', () => {
  // Born on the last day of the year, so the birthday may still lie ahead; sixteen years back has
  // to pass all the same.
  const born = (years: number) => `330106${today().year() - years}1231002X`
  expect([15, 16].map(years => isSixteen(born(years)))).toEqual([false, true])
  expect(isSixteen('330106abcd')).toBe(false)
  // The second has a thirteenth month, and the third is only fifteen characters long.
  expect([born(30), '33010619901331002X', '330106199012310'].map(isIdentityNumber)).toEqual([true, false, false])
})

test('a card is ordered with a number, on an invitation', async () => {
  // Read anew at each request for numbers: a promise makes the answer wait, undefined leaves it as
  // usual.
  let late: Promise<void> | undefined
  const { screen, sentTo } = await openApp('pages/mobileCard/package', {
    stored: signedIn,
    answers: { 'telCard/queryMobiles': () => late },
  })
  // The code has to be stored before the order, which sends it along as code.
  kept.set('user_code_string', 'SIM1002')
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  await tap('邀请')
  await expect.element(screen.getByRole('img', { name: '邀请二维码' })).toBeVisible()
  history.back()
  await tap('套餐1')
  await tap('我要领卡')
  await expect.element(screen.getByText('请补充完整入网信息')).toBeVisible()
  await screen.getByPlaceholder('请输入收件人姓名').fill('林小满')
  await screen.getByPlaceholder('请输入收件人手机号').fill('13800000001')
  await screen.getByPlaceholder('未满16岁请勿下单').fill('33010619950612002X')
  await screen.getByRole('button', { name: '请点击选择所在地' }).click()
  await tap('确定')
  await screen.getByPlaceholder('街道/镇').fill('文三路 1 号')
  await screen.getByRole('button', { name: '请点击选择优享号码' }).click()
  await expect.element(screen.getByText('请先选择号码归属地')).toBeVisible()
  // Numbers belong to a region, so the first tap on them asked for one; this takes the region the
  // picker stands at.
  await tap('确定')
  await screen.getByRole('button', { name: '请点击选择优享号码' }).click()
  await screen.getByPlaceholder('生日/幸运数字等').fill('0612')
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => sentTo('telCard/queryMobiles').at(-1)!.data).toMatchObject({ searchKey: '0612', pageSize: '10' })
  const choose = () =>
    screen
      .getByRole('button', { name: /^176\d{4}0612$/ })
      .first()
      .click()
  await choose()
  // Another city has other numbers, whichever were still on their way.
  let arrive = () => {}
  // From here on a request for numbers hangs until arrive is called, so the one for the old city
  // is still open while the region changes.
  late = new Promise(resolve => (arrive = resolve))
  await screen.getByRole('button', { name: /^优享号码/ }).click()
  await screen.getByRole('button', { name: /^号码归属地/ }).click()
  await tap('河北省')
  await tap('确定')
  // Cleared before the release, so later requests are answered at once; the open one still waits
  // for its own promise.
  late = undefined
  arrive()
  await promiseTimeout(200)
  // The late answer must not bring up the choice of numbers for the old city.
  expect(screen.getByRole('dialog', { name: '请选择你喜欢的手机号码' }).elements()).toEqual([])
  await screen.getByRole('button', { name: '请点击选择优享号码' }).click()
  await choose()
  await screen.getByText('我已同意并阅读').click()
  await tap('我要领卡')
  await tap('同意并领取')
  await expect.element(screen.getByText('领卡成功！请注意查收运营商信息')).toBeInTheDocument()
  expect(currentPage.value!.entry.path).toBe('pages/mobileCard/package')
  const { data } = sentTo('telCard/submitOrder')[0]!
  // The place for delivery and the home region of the number are chosen separately; only the
  // second was changed to 河北省.
  expect(data).toMatchObject({ id: '1', code: 'SIM1002', place: [data.province, data.city, data.county].join(' ') })
  expect(data.sourceUrl).toBe(`${location.origin}/`)
  expect(data).toMatchObject({ locationProvince: '河北省', locationCity: '石家庄市', location: '河北省 石家庄市' })
  expect(sentTo('telCard/queryMobiles').at(-1)!.data).toMatchObject({ province: '河北省', city: '石家庄市' })

  await tap('我的')
  await expect.element(screen.getByRole('button', { name: '已创建' })).toHaveTextContent(data.mobile!)
  await screen.getByRole('tab', { name: '我的邀请' }).click()
  await expect.element(screen.getByText('已邀请：1人')).toBeVisible()
})

test('an order form without a package goes back and says why', async () => {
  await openApp('pages/mobileCard/cardDetails', { stored: signedIn })
  await expect.poll(() => said.message?.text).toBe('数据错误')
  expect(currentPage.value!.entry.path).not.toBe('pages/mobileCard/cardDetails')
})
