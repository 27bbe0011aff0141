/*
 * Takes cards through signing up, cancelling, cashing out and deleting, mostly on the one card
 * page. What that page offers hangs on its address and, where the address names no kind, on the
 * task_type kept in the session, so tests set one or the other. Most replies come from the usual
 * back end, whose state carries on within a test; answers replace single routes where a refusal or
 * a bare reply is wanted.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage, switchTab } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'
import { LiveSignupStatus } from './status'

const cardPage = 'pages/live/live/card'
/**
 * Encoded because a bare # would begin the fragment and cut the group short in the address; it
 * travels as %40TGS%23TANDIAN01.
 */
const group = encodeURIComponent('@TGS#TANDIAN01')
const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'card.svg', { type: 'image/svg+xml' })

test('an influencer finds a task, signs up with a new card, follows it and withdraws', async () => {
  const { screen, sentTo } = await openApp('pages/live/index', { stored: signedIn })
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  // A locator is looked up at each use, so this one can be made before the card exists.
  const chosen = screen.getByRole('checkbox', { name: '小林探店' })
  await tap('直播任务 做任赚佣金')
  await tap('老码头火锅双人餐专场直播')
  await tap('马上参与')

  await tap('添加名片')
  await screen.getByLabelText('上传图片').upload(picture)
  await screen.getByText('我已阅读').click()
  await screen.getByPlaceholder('请输入抖音名').fill('小林探店')
  await screen.getByPlaceholder('请输入抖音ID').fill('linlin88')
  // Both pickers are confirmed without a choice, which takes the option they open on.
  for (const option of ['请选择您的性别', '请选择平台带货等级']) {
    await screen.getByRole('button', { name: option }).click()
    await tap('确定')
  }
  await screen.getByPlaceholder('请输入联系人电话').fill('13800000001')
  await screen.getByPlaceholder('请输入联系人微信号').fill('lin-wx')
  await tap('提交')

  await chosen.click()
  await screen.getByRole('checkbox', { name: '小满爱探店' }).click()
  await tap('确认报名')
  await expect.element(screen.getByRole('dialog', { name: '报名成功' })).toBeVisible()
  const [first, second] = sentTo('plus.live.Task/submitSign')[0]!.data.card_ids!.split(',')
  // The ids go out with the lower one first. They are compared as numbers because texts compare by
  // character, which would put "1000" before "901".
  expect(Number(first)).toBeLessThan(Number(second))
  // Joining the group is a request of its own that may come after the dialog, hence the poll and
  // the ?. for as long as there is none.
  await expect.poll(() => sentTo('messaging/joinGroup')[0]?.data.groupID).toBe('@TGS#TANDIAN01')
  // Closes the dialog and stays on the card page, where the cards now show their state.
  history.back()
  await expect.element(screen.getByText('已报名待反选').first()).toBeVisible()

  await tap('返回')
  await tap('报名清单')
  await expect.element(screen.getByText('小林探店')).toBeVisible()
  history.back()
  await tap('我已参与')
  await chosen.click()
  await tap('取消报名')
  await expect.element(screen.getByText('已取消报名')).toBeVisible()
  // Picked out by its name, since the other card stays signed up.
  await expect.element(screen.getByRole('article').filter({ hasText: '小林探店' })).toHaveTextContent('取消报名')
})

test('without a group the community code is shown; nothing is sent without a card', async () => {
  const { screen, sentTo } = await openApp(`${cardPage}?task_id=301&is_sign=1&group_id=0`, { stored: signedIn })
  const card = screen.getByRole('checkbox', { name: '小满爱探店' })
  const send = screen.getByRole('button', { name: '确认报名' })
  await card.click()
  // The second tap takes the tick away again, so the first attempt to send has no card.
  await card.click()
  await send.click()
  await expect.element(screen.getByText('请选择卡片后在操作')).toBeVisible()
  // Before the sign-up the cards are read without the task. The read that follows it carries
  // task_id 301, as the last line checks.
  expect(sentTo('plus.live.Task/getCardList')[0]!.data).not.toHaveProperty('task_id')
  await card.click()
  await send.click()
  await expect.element(screen.getByRole('img', { name: '社群二维码' })).toBeVisible()
  expect(sentTo('plus.live.Task/submitSign')).toHaveLength(1)
  expect(sentTo('messaging/joinGroup')).toEqual([])
  expect(sentTo('plus.live.Task/getCardList').at(-1)!.data.task_id).toBe('301')
})

const { CHOSEN } = LiveSignupStatus
/**
 * An answer with a single card in the given state, to be spread among the answers of a test.
 */
const listed = (status: number) => ({
  'plus.live.Task/getCardList': {
    code: 1,
    data: [{ id: 12, account: '小满', platform_id: 'xm', level: '4', image: '', status }],
  },
})

test('clips warn of the phone number first and are never cashed out here', async () => {
  const { screen, sentTo } = await openApp(`${cardPage}?task_id=320&task_type=3&group_id=${group}`, {
    stored: signedIn,
    answers: {
      ...listed(CHOSEN),
      // Back ends leave out what a task doesn't have.
      'settings/checkGroupImStatus': { code: 1, data: null },
      'plus.live.Task/submitSign': { code: 1, msg: '报名成功', data: [] },
    },
  })
  await screen.getByRole('checkbox').click()
  await expect.element(screen.getByText('反选成功')).toBeVisible()
  // Even a card that is CHOSEN gets no 提现 at a clip. The wait for 反选成功 above makes sure that the
  // card has been drawn before its button is missed.
  await expect.element(screen.getByRole('button', { name: '提现' })).not.toBeInTheDocument()
  const send = screen.getByRole('button', { name: '确认报名' })
  await send.click()
  // A tap beside the warning closes it.
  await expect.element(screen.getByRole('button', { name: '我已知晓' })).toBeVisible()
  // The overlay is found through the parent of the dialog, so that it is the one belonging to this
  // warning. The tap goes 5 pixels into its corner because the dialog covers the middle.
  await userEvent.click(document.querySelector('.van-dialog')!.parentElement!.querySelector('.van-overlay')!, {
    position: { x: 5, y: 5 },
  })
  await expect.element(screen.getByRole('button', { name: '我已知晓' })).not.toBeInTheDocument()
  // Closing the warning counts as a no. The next attempt shows it again, and only 我已知晓 lets the
  // sign-up go out.
  expect(sentTo('plus.live.Task/submitSign')).toEqual([])
  await send.click()
  await screen.getByRole('button', { name: '我已知晓' }).click()
  await expect.element(screen.getByText('报名成功')).toBeVisible()
})

test('who is refused goes on with the cards they chose', async () => {
  // The count goes into the card's name, which tells the second reading of the list from the first
  // while the id stays 12.
  let reads = 0
  const { screen } = await openApp(`${cardPage}?task_id=301`, {
    stored: signedIn,
    answers: {
      'plus.live.Task/getCardList': () => ({ code: 1, data: [{ id: 12, account: `第${++reads}次` }] }),
      'plus.live.Task/submitSign': { code: 0, msg: '等级不足' },
    },
  })
  await screen.getByRole('checkbox', { name: '第1次' }).click()
  await screen.getByRole('button', { name: '确认报名' }).click()
  // The refusal makes the page read the list again. The tick has to follow the id, as the name has
  // changed from 第1次 to 第2次.
  await expect.element(screen.getByRole('checkbox', { name: '第2次' })).toBeChecked()
})

test('a chosen card is cashed out with a link', async () => {
  const { screen, sentTo } = await openApp(`${cardPage}?task_id=302`, { stored: { ...signedIn, task_type: '1' } })
  const cashOut = screen.getByRole('button', { name: '提现' })
  await cashOut.click()
  // With the dialog open two buttons are called 提现, and the last is the one that sends.
  await cashOut.last().click()
  await expect.element(screen.getByText('请填写链接后在提交')).toBeVisible()
  await screen.getByPlaceholder('请输入链接').fill('https://v.douyin.com/abc')
  await cashOut.last().click()
  await expect.element(screen.getByText('提现中')).toBeVisible()
  // CASHING has no words for the card itself in status.ts, so the earlier ones have to go.
  await expect.element(screen.getByText('反选成功')).not.toBeInTheDocument()
  expect(sentTo('plus.live.Task/applyCash')[0]!.data).toMatchObject({
    task_id: '302',
    card_id: '901',
    link: 'https://v.douyin.com/abc',
  })
})

test('a visit is cashed out with its costs; a meal needs its receipt, and a receipt its meal', async () => {
  // Only the first request is refused. After that shift gives undefined, and the usual back end
  // answers.
  const tries = [{ code: 0, msg: '系统繁忙' }]
  const { screen, sentTo } = await openApp(`${cardPage}?task_id=315`, {
    stored: { ...signedIn, task_type: '2' },
    answers: { 'plus.live.Task/applyCash': () => tries.shift() },
  })
  const cashOut = screen.getByRole('button', { name: '提现' })
  // The page must have settled on its kind before the kept one changes below; the form for a visit
  // has to come up all the same.
  await expect.element(cashOut).toBeVisible()
  // Another tab has opened live tasks since.
  kept.set('task_type', '1')
  await cashOut.click()
  const send = screen.getByRole('button', { name: '提交' })
  const meal = screen.getByPlaceholder('请如实填写餐费金额')
  await screen.getByPlaceholder('请如实上传视频链接').fill('https://v.douyin.com/abc')
  await screen.getByPlaceholder('请如实填写车马费金额').fill('30')
  await meal.fill('88')
  await send.click()
  await expect.element(screen.getByText('请上传用餐消费截图证明')).toBeVisible()
  await screen.getByLabelText('上传图片').upload(picture)
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  // Now the other way round: the receipt is there and the amount is not.
  await meal.fill('')
  await send.click()
  await expect.element(screen.getByText('请填写餐费金额')).toBeVisible()
  expect(sentTo('plus.live.Task/applyCash')).toEqual([])
  await meal.fill('88')
  await send.click()
  await expect.element(screen.getByText('系统繁忙')).toBeVisible()
  // The form stays open after the refusal with what was filled in. Taking away both the amount and
  // the receipt is fine, as they are only needed together.
  await meal.fill('')
  await screen.getByRole('button', { name: '删除' }).click()
  await send.click()
  await expect.element(screen.getByText('提现中')).toBeVisible()
  const visit = { task_id: '315', go_price: '30' }
  // The lengths have to agree as well, so exactly two requests went out: the refused one with the
  // meal and the accepted one without.
  expect(sentTo('plus.live.Task/applyCash').map(({ data }) => data)).toMatchObject([
    { ...visit, meal_price: '88', meal_image: '/uploads/1' },
    { ...visit, meal_price: '', meal_image: '' },
  ])
  // A fee of 160 and the way come to what was expected before, which is 192.90.
  switchTab('pages/remy/remy')
  // The 186.00 that this user expects from the start, 160 for the fee and 30 for the way make
  // 376.00. The meal was taken out and adds nothing.
  await expect.element(screen.getByRole('region', { name: '我的钱包' })).toHaveTextContent(/¥376.00 ?预收入/)
})

test('the cards of the list button are looked after; one that is at a task stays', async () => {
  // With type=2 the page is for looking after cards, and a ticked card can be deleted.
  const { screen } = await openApp(`${cardPage}?type=2`, { stored: signedIn })
  await screen.getByRole('checkbox', { name: '小满的厨房' }).click()
  await screen.getByRole('button', { name: '删除卡片' }).click()
  await expect.element(screen.getByText('小满的厨房')).not.toBeInTheDocument()
  await screen.getByRole('checkbox', { name: '小满爱探店' }).click()
  await screen.getByRole('button', { name: '删除卡片' }).click()
  await expect.element(screen.getByText('名片还有进行中的任务，不能删除')).toBeVisible()
  // Looked for after the message, when the answer is in: a refused deletion must not take the card
  // off the list.
  await expect.element(screen.getByText('小满爱探店')).toBeVisible()
})

test("the user's own tasks follow their tab", async () => {
  const { screen, sentTo } = await openApp('pages/live/myTask?task_type=1', { stored: signedIn })
  await expect.element(screen.getByText('未被选中')).toBeVisible()
  await screen.getByRole('tab', { name: '反选成功' }).click()
  await expect.element(screen.getByText('已选中')).toBeVisible()
  await expect.element(screen.getByText('未被选中')).not.toBeInTheDocument()
  // The tab sends a number of its own: 反选成功 asks for status 2, while a chosen card is 1 in
  // LiveSignupStatus.
  expect(sentTo('plus.live.Task/taskCenter').at(-1)!.data).toMatchObject({ page: '1', status: '2', task_type: '1' })
  await screen.getByRole('button', { name: '有间面馆新店开业，一碗面的直播' }).click()
  expect(currentPage.value!.query).toEqual({ id: '302' })
})

test('a task goes on from there as its kind asks: a clip is published, a visit tells its costs', async () => {
  // Shared by the entries below, with status 1 for CHOSEN. No entry names its kind; the clip has a
  // job_id of 5001 where the visits have '0'.
  const own = { bonus: [], status: 1 }
  const { screen } = await openApp('pages/live/myTask', {
    stored: signedIn,
    answers: {
      'plus.live.Task/taskCenter': {
        code: 1,
        data: {
          data: [
            { ...own, id: 1, task_id: 320, job_id: 5001, title: '云剪' },
            { ...own, id: 315, task_id: 315, job_id: '0', title: '探店' },
            { ...own, id: 315, task_id: 315, job_id: '0', title: '探店' },
          ],
        },
      },
    },
  })
  await screen.getByRole('button', { name: '云剪' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/live/ds_task_destails')
  history.back()
  // With two cards at the task.
  await expect.poll(() => screen.getByRole('button', { name: '探店' }).elements()).toHaveLength(2)
  // Both rows have the id 315 and the same title, and first() is needed to tap just one of them.
  await screen.getByRole('button', { name: '探店' }).first().click()
  await screen.getByRole('button', { name: '我已参与' }).click()
  await screen.getByRole('button', { name: '提现' }).click()
  // This field belongs to the form for visits, reached although the address of the list named no
  // task_type.
  await expect.element(screen.getByPlaceholder('请如实填写车马费金额')).toBeVisible()
})
