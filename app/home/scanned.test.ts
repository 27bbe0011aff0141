/*
 * Each test opens the app as a signed-in user, taps the scan button and hands the scanner a text
 * or a picture. It then checks what came of it: the page on top, the request sent, the value kept
 * or the message shown. openScanner does the opening, and its `scan` types the code's text in
 * place of a camera. The cases touch each entry of `forms` and the way out for a text that none of
 * them knows.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { drawPoster } from '../../ui/poster'
import { useMessaging } from '../shell/messaging/store'
import { kept } from '../shell/session'

async function openScanner() {
  const { screen, sentTo } = await openApp('', { stored: signedIn })
  await screen.getByRole('button', { name: '扫一扫' }).click()
  async function scan(text: string) {
    await screen.getByLabelText('二维码内容').fill(text)
    await screen.getByRole('button', { name: '确定' }).click()
  }
  return { screen, sentTo, scan }
}

const home = 'pages/reindex/reindex'

// The second text gives 'K7&to=2' after its mark, and the split at '&' or '=' leaves K7. In the
// fourth, the slashes part role 2, id 'A&index=1' and place 3, and the 9 is dropped; the id has to
// arrive whole, without overwriting the index of 4. Role 5 matches nobody, so home stays.
test.each([
  ['user_code_string=K7', 'pages/mobileCard/package', {}],
  ['https://card.example/?from=1&user_code_string=K7&to=2', 'pages/mobileCard/package', {}],
  ['llqv://takeaway_invitecode/type/1/AB12/3', 'pages/remy/subsidiary_settlement', { index: '3', id: 'AB12', where: '3' }],
  [
    'llqv://takeaway_invitecode/type/2/A&index=1/3/9',
    'pages/remy/merchant_settlement',
    { index: '4', id: 'A&index=1', where: '3' },
  ],
  ['llqv://takeaway_invitecode/type/5/AB12/3', home, {}],
])('%s opens %s', async (text, path, query) => {
  const { screen, scan } = await openScanner()
  await scan(text)
  // currentPage is read just once below, so the scanner has to be gone first.
  await expect.element(screen.getByRole('dialog', { name: '扫一扫' })).not.toBeInTheDocument()
  expect(currentPage.value).toMatchObject({ entry: { path }, query })
  if (path === 'pages/mobileCard/package') expect(kept.text('user_code_string')).toBe('K7')
})

// This text carries the promoter's mark too. The supplier form stands earlier in `forms`; the
// other way round, 9 would be kept as a promoter code and no supplier bound.
test('a supplier invitation binds the user and says so', async () => {
  const { screen, sentTo, scan } = await openScanner()
  await scan('llqv://invitecode/user_code_string=9')
  await expect.element(screen.getByText('林小满已加入该供应商')).toBeVisible()
  expect(sentTo('supplier.apply/bindUser')[0]!.data).toMatchObject({ app_id: '10001', invitecode: 'user_code_string=9' })
})

test('a group invitation joins the group and leads to its chat', async () => {
  const { screen, scan } = await openScanner()
  // Messaging gets ready on its own after the start, and joining a group depends on it.
  await expect.poll(() => useMessaging().state).toBe('ready')
  await scan('@TGS$CHIHUO02$2026')
  await expect.element(screen.getByText('加群成功，是否立即前往？')).toBeVisible()
  await screen.getByRole('button', { name: '立即前往' }).click()
  await expect.poll(() => currentPage.value!.query).toMatchObject({ toAccount: '杭州吃货交流群', type: 'GROUP' })
})

test('without a camera a picture is read; a text that is no address says so', async () => {
  const { screen } = await openScanner()
  await expect.element(screen.getByText('没有可用的相机')).toBeVisible()
  const album = screen.getByLabelText('相册')
  const picture = (layers: Parameters<typeof drawPoster>[0]['layers']) => drawPoster({ width: 300, layers })
  const ground = { fill: '#eee', x: 0, y: 0, width: 300, height: 400 }

  await userEvent.upload(album, await picture([ground]))
  await expect.element(screen.getByText('图片里没有找到二维码')).toBeVisible()
  await userEvent.upload(album, await picture([ground, { qr: 'javascript:alert("小满")', x: 90, y: 200, width: 120 }]))
  await expect.element(screen.getByText('无法打开该链接')).toBeVisible()
})
