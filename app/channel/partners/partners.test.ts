/*
 * Covers the lists of people and shops that a partner brought in: searching, sorting, inviting,
 * narrowing by shareholder and the marks on shops. Much is checked through `sentTo`, because what
 * a list is narrowed by shows in the requests it sends.
 */
import { promiseTimeout } from '@vueuse/core'
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'

test('a pioneer finds, sorts and invites partners of each role', async () => {
  let answer = () => {}
  // Holds one open promise. The first request for a code waits for it until `answer` is called;
  // later ones find the array empty and are not held up.
  const late = [new Promise<void>(resolve => (answer = resolve))]
  const { screen, sentTo } = await openApp('pages/remy/delivery/my_team', {
    stored: signedIn,
    answers: { 'takeaway.CheckLog/makeQrcode': () => late.pop() },
  })
  // Reduces the requests to role type, search text and order, so the whole course can be compared
  // at once.
  const lists = () => sentTo('takeaway.Salesman/getTeamLists').map(({ data: { type, mobile, order } }) => [type, mobile, order])
  await expect.element(screen.getByText('13957120418')).toBeVisible()
  // A pioneer is no merchant.
  expect(screen.getByText('18758193350').elements()).toEqual([])
  await screen.getByPlaceholder('请输入手机号搜索').fill('1875')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('13957120418')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '排序' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: /^邀请/ }).click()
  await screen.getByRole('tab', { name: 'Velmar合伙人' }).click()
  // That code invites to the role of the tab before.
  answer()
  // Gives the late code time to open a dialog. That nothing appears cannot be polled for, as it
  // would be true at once.
  await promiseTimeout(200)
  expect(screen.getByRole('dialog').elements()).toEqual([])
  // Search and order outlast the change of tab; type 2 is the merchant and 4 the company partner.
  await expect.poll(lists).toEqual([
    ['2', '', ''],
    ['2', '1875', ''],
    ['2', '1875', 'desc'],
    ['4', '1875', 'desc'],
  ])

  await screen.getByRole('button', { name: '邀请Velmar合伙人' }).click()
  await expect.element(screen.getByRole('dialog', { name: '请被邀请Velmar合伙人扫码接受邀请' })).toBeVisible()
  // Index 1 is the second code, asked for from the new tab.
  expect(sentTo('takeaway.CheckLog/makeQrcode')[1]!.data).toMatchObject({ type: '4', where: '1' })
})

test('salesmen are shown by shareholder, and what one of them earns', async () => {
  const { screen, sentTo } = await openApp('pages/remy/hotel/business_administrator', {
    stored: signedIn,
    answers: {
      'hotel.Salesman/lists': {
        code: 1,
        data: { data: [{ mobile: '13957120418', create_time: '2026-12-22', gmv: '8.50', status: 2 }] },
      },
    },
  })
  await screen.getByRole('tab', { name: '江晚' }).click()
  // The last request counts, since the list was also loaded before the tab was chosen.
  await expect.poll(() => sentTo('hotel.Salesman/lists').at(-1)!.data.user_id).toBe('2102')
  await screen.getByRole('button', { name: 'GMV：8.50' }).click()
  await expect.element(screen.getByRole('heading', { name: '13957120418直营佩公司' })).toBeVisible()
})

test.each([
  ['takeaway', 'delivery', '有货源'],
  ['hotel', 'hotel', '无货源'],
])('a %s shop has supply by its own rule; only delivery centres are invited', async (kind, folder, supply) => {
  // The same row separates the rules: type 2 means supply for takeaways, while the hotel list
  // shows it as without.
  const row = { username: '顾南乔', mobile: '13957120418', create_time: '2026-12-22', gmv: '0', type: 2, is_pay: 0 }
  // Who has two shows twice.
  const answers = { [`${kind}.Outlets/lists`]: { code: 1, data: { data: [row, row] } } }
  const { screen } = await openApp(`pages/remy/${folder}/store_management`, { stored: signedIn, answers })
  // Both identical rows must appear, so rows cannot be told apart by their contents.
  await expect.poll(() => screen.getByText(supply).elements()).toHaveLength(2)
  await expect.element(screen.getByText('邀请入驻')).not.toBeInTheDocument()
  // `type=2` turns the same page into the list of delivery centres, which also changes its title.
  const centres = await openApp(`pages/remy/${folder}/store_management?type=2`, { stored: signedIn })
  await expect.element(centres.screen.getByRole('button', { name: '邀请入驻' })).toBeVisible()
  await expect.poll(() => currentPage.value!.title).toBe('配送中心管理')
})
