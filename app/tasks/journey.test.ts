/*
 * Plays whole paths of a user, from finding a task to having the money, across many pages and
 * against one back end whose state carries over from step to step. Time is moved by hand: pass
 * skips the wait after which a sign-up is decided or a payment goes through, so it has to come
 * after the step that it settles. The wallet is looked at in between to see the amounts move from
 * expected to available.
 */
import { expect, test } from 'vitest'
import { delays, pass } from '../../backend/world/clock'
import { open } from '../../host/navigate'
import { switchTab } from '../../host/stack'
import { openAsNewUser } from '../../test/newUser'
import { openApp, signedIn } from '../../test/openApp'
import { watchOutside } from '../../test/outside'
import { signUpFor } from '../../test/signUpFor'

const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'card.svg', { type: 'image/svg+xml' })

test('a new influencer takes a live task with a card of the level it asks for, is paid, and has the money at their bank', async () => {
  const { screen, press, fill } = await openAsNewUser()
  // A locator that matches several elements makes the check fail, so last() settles on one when a
  // text occurs more than once.
  const sees = (text: string | RegExp) => expect.element(screen.getByText(text).last()).toBeVisible()
  // Starts on the list of cards, goes through the form and relies on being back on the list after
  // 提交, where it ticks the new card.
  async function addCard(name: string, level: string) {
    await press('添加名片')
    await screen.getByLabelText('上传图片').upload(picture)
    await screen.getByText('我已阅读').click()
    await fill('请输入抖音名', name)
    await fill('请输入抖音ID', 'qing88')
    await screen.getByRole('button', { name: '请选择您的性别' }).click()
    await press('确定')
    await screen.getByRole('button', { name: '请选择平台带货等级' }).click()
    await screen.getByText(level, { exact: true }).click()
    await press('确定')
    await fill('请输入联系人电话', '13666668888')
    await fill('请输入联系人微信号', 'qing-wx')
    await press('提交')
    await screen.getByRole('checkbox', { name }).click()
  }
  await press('直播')
  await press('直播任务 做任赚佣金')
  await press('老码头火锅双人餐专场直播')
  await press('马上参与')
  await addCard('小青的厨房', 'Lv2')
  await addCard('小青探店', 'Lv4')
  // Both cards have to be signed up, as below one is chosen and the other passed over. The first
  // is ticked again because adding the second led through the form once more.
  await screen.getByRole('checkbox', { name: '小青的厨房' }).click()
  await press('确认报名')
  await sees('已报名待反选')
  pass(delays.review)

  // Back on the task, the card that was chosen can be cashed out.
  open('pages/live/live/card', { task_id: 301 })
  await sees('反选成功')
  await sees('反选失败')
  // Two buttons bear this name: the first press opens the field for the link, the one after it
  // sends the link.
  await press('提现')
  await fill('请输入链接', 'https://v.example.com/abc')
  await press('提现')
  await sees('提现中')

  switchTab('pages/remy/remy')
  const wallet = screen.getByRole('region', { name: '我的钱包' })
  await expect.element(wallet).toHaveTextContent(/¥0.00 ?可用余额.*¥300.00 ?预收入/)
  // Until this time has passed the 300.00 counts as 预收入; afterwards the same amount stands under
  // 可用余额.
  pass(delays.handling)
  await press(/预收入/)
  await screen.getByRole('tab', { name: '审核成功' }).click()
  await sees('任务名称：老码头火锅双人餐专场直播')

  switchTab('pages/remy/remy')
  await expect.element(wallet).toHaveTextContent(/¥300.00 ?可用余额.*¥0.00 ?预收入/)
  await wallet.getByRole('button', { name: '全部' }).click()
  await screen.getByText('转到自己的银行卡').click()
  await screen.getByText('提现方式', { exact: true }).click()
  await screen.getByText('银行卡转账').click()
  await screen.getByText('添加银行卡').click()
  await fill('请输入持卡人姓名', '小青')
  await fill('请输入银行卡号', '6217001210024455667')
  await fill('请输入持卡人身份证号', '330106199503210028')
  await fill('请输入银行预留手机号', '13666668888')
  await press('保存')
  // The first six and the last four digits stay readable, so 6217001210024455667 becomes
  // 621700****5667.
  await sees('银行卡 621700****5667')
  await fill('请输入整数金额', '300')
  await press('提现')
  await press('查看记录')
  await sees('处理中')
  // The whole balance has left, 300 of 300. Without the anchors "300 元" would match as well.
  await sees(/^0 元$/)
  pass(delays.handling)
  open('pages/user/withdraw-log')
  await sees('已到账')
  // Goes back three pages at once, to the one with 我的资产. A page more or less on the way here
  // changes the number.
  history.go(-3)
  await expect.element(screen.getByRole('region', { name: '我的资产' })).toHaveTextContent(/¥0.00.*¥0.00.*¥0.00.*¥300.00/)
  await screen.getByText('收支明细').click()
  await sees('+300.00')
})

test('a visit that a merchant asks for is found among the tasks, taken, handed in and paid', async () => {
  const { screen } = await openApp('pages/reindex/rank', { stored: signedIn })
  // exact matters for 上传 below, which would otherwise match 确定上传, too.
  const press = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).last().click()
  await press('实探任务')
  await screen.getByRole('tab', { name: '商家任务' }).click()
  await signUpFor('椒麻记忆', screen)
  await press('合作中')
  await screen.getByPlaceholder('抖音作品链接').fill('https://v.example.com/7')
  await screen.getByLabelText('上传图片').upload(picture)
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  await press('确定上传')
  await press('上传')
  await expect.element(screen.getByRole('button', { name: '审核中' })).toBeVisible()
  pass(delays.handling)
  history.back()
  await expect.element(screen.getByRole('article', { name: '椒麻记忆' })).toHaveTextContent('已完成')
  switchTab('pages/remy/remy')
  await expect.element(screen.getByRole('region', { name: '我的钱包' })).toHaveTextContent('¥7086.50')
})

/** What who taps "发布" on the page of Douyin does that the app has opened. */
async function publish(opened: ReturnType<typeof watchOutside>) {
  // Waits until the app has opened one address, then posts to it, which tells the back end that
  // the video is out. The count starts with the mock, so each video needs a watchOutside of its
  // own, made before the tap.
  await expect.poll(() => opened.mock.calls.length).toBe(1)
  await fetch(String(opened.mock.calls[0]![0]), { method: 'POST' })
}

test('clips and jobs of the home feed are paid by their own terms, once for each video that is out', async () => {
  const { screen } = await openApp('pages/live/ds_task_destails?id=320', { stored: signedIn })
  const press = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).last().click()
  const wallet = screen.getByRole('region', { name: '我的钱包' })
  async function signUp() {
    await press('马上参与')
    await screen.getByRole('checkbox', { name: '小满爱探店' }).click()
    await screen.getByRole('checkbox', { name: '小满的厨房' }).click()
    await press('确认报名')
    await press('我已知晓')
  }
  await signUp()
  await expect.element(screen.getByText('小满的厨房的等级不足，该任务需要LV3以上')).toBeVisible()
  open('pages/live/ds_task_destails', { id: 321 })
  await signUp()
  await expect.element(screen.getByText('已报名待反选').first()).toBeVisible()
  // A video for each card: fees of 40 and 20 beside the 186.00 that are to come already.
  for (const [expected, next] of [
    ['¥226.00', '一键发布'],
    ['¥246.00', '我已参与'],
  ] as const) {
    // Opened anew for each card. After the first video the button still offers 一键发布 for the second
    // card; after the second it says 我已参与.
    open('pages/live/ds_task_destails', { id: 321 })
    const clip = watchOutside()
    await press('一键发布')
    await publish(clip)
    // The video goes out elsewhere, so the page is told that its visibility has changed, as when a
    // user comes back to the app.
    document.dispatchEvent(new Event('visibilitychange'))
    await expect.element(screen.getByRole('button', { name: next })).toBeVisible()
    switchTab('pages/remy/remy')
    await expect.element(wallet).toHaveTextContent(new RegExp(`${expected} ?预收入`))
  }

  open('pages/reindex/details', { job_id: 5002 })
  const video = watchOutside()
  await press('发布视频')
  await publish(video)
  pass(delays.handling)
  switchTab('pages/remy/remy')
  // With the red packet that the feed promises for a job.
  await expect.element(wallet).toHaveTextContent(/¥7335.50 ?可用余额.*¥0.00 ?预收入/)
})
