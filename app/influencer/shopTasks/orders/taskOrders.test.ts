/*
 * Checks the list of a user's enrolments: its filters, the way to a task's page, and cancelling
 * for both kinds of task. The first test works on enrolments that the back end keeps, the second
 * on three made-up ones with chosen states. Both read the requests to see that the right route and
 * id were used.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../../host/stack'
import { openApp, signedIn } from '../../../../test/openApp'

const path = 'pages/remy/task_center'
/**
 * Read anew at each call, so it can be polled until the page has changed.
 */
const where = () => ({ path: currentPage.value!.entry.path, query: currentPage.value!.query })

test('enrolments are listed by type and date, opened, and cancelled while they wait', async () => {
  const { screen, sentTo } = await openApp(path, { stored: signedIn })
  const shop = (name: string) => screen.getByRole('article', { name })
  const enrolment = new URLSearchParams({ token: signedIn.token, task_id: '602', daren_id: '1' })
  // Enrols directly at the back end, so that the list has one that still waits and can be
  // cancelled.
  await fetch('/api/task.task/applyFor', { method: 'POST', body: enrolment })

  await screen.getByRole('button', { name: '任务类型' }).click()
  await screen.getByRole('button', { name: '云剪任务' }).click()
  await expect.element(shop('云朵烘焙坊')).toHaveTextContent('CPS:15%')
  // A visit must be gone once only cut videos are listed.
  await expect.element(shop('湖畔民宿')).not.toBeInTheDocument()
  await shop('云朵烘焙坊').getByText('取消任务').click()
  await expect.element(screen.getByText('取消成功')).toBeVisible()
  await expect.element(shop('云朵烘焙坊')).toHaveTextContent('报名取消')
  expect(sentTo('task.task/back')).toHaveLength(1)

  await screen.getByRole('button', { name: '报名日期' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  // The last request has to carry both filters: choosing a date must not drop the type. Month and
  // day may have one digit.
  await expect
    .poll(() => sentTo('task.taskOrder/index').at(-1)!.data)
    .toMatchObject({
      order_type: 'online',
      begin_time: expect.stringMatching(/^\d{4}-\d{1,2}-\d{1,2}$/),
    })
  await screen.getByRole('button', { name: '蜀香里老火锅' }).click()
  await expect.poll(where).toEqual({ path: 'pages/taster/clipTask', query: { id: '8001', type: 'order' } })
})

test('an enrolment of a visit that waits is cancelled on its own route; one that the app does not know tells so', async () => {
  const order = { type: 'offline', creat_time: '2026-12-30 09:00:00', ad_image: '', task_level: 2, num: 5, area: '' }
  // State 0 waits for the merchant and can be cancelled; 7 is one that the app has no words for.
  // Each id is the state plus one, so the waiting enrolment has id 1.
  const states = [0, 14, 7]
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    answers: {
      'task.taskOrder/index': {
        code: 1,
        data: states.map(status => ({ ...order, status, order_id: status + 1, shop_name: `店${status}` })),
      },
      'task.taskOffline/back': { code: 0, msg: '商家已同意' },
    },
  })
  await expect.element(screen.getByRole('article', { name: '店7' })).toHaveTextContent('状态异常')
  // No price is given, which counts as 0, and the enrolment of 30 December shows the day after it.
  await expect.element(screen.getByRole('article', { name: '店14' })).toHaveTextContent(/预估可赚0元.*2026年12月31日/)
  // What stands above and below a task opens nothing.
  for (const text of ['等待发布', /^提交截止时间/]) await screen.getByText(text).first().click()
  expect(where().path).toBe(path)
  await screen.getByText('取消任务').click()
  await expect.element(screen.getByText('商家已同意')).toBeVisible()
  // Id 1 belongs to state 0, so the tap has cancelled the waiting enrolment and not one of its
  // neighbours.
  expect(sentTo('task.taskOffline/back')[0]!.data).toMatchObject({ id: '1' })
  // The refusal may come of what has changed meanwhile.
  await expect.poll(() => sentTo('task.taskOrder/index')).toHaveLength(2)
})
