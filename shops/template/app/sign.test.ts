/*
 * Tests the calendar where a member signs in day by day for points and makes up for missed days.
 * The first tests use the test back end and its clock, and the later ones replace the answers to
 * reach failures and months of a known shape. After a change the page has to show what the back
 * end says, so the tests compare the calendar as well as the requests sent.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { DAY, pass } from '../../../backend/world/clock'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { lost } from '../../../test/phone'

const SIGN = 'pages/app/sign'

test('a member signs in, gets points and sees the day count', async () => {
  const { screen } = await openShop('shop', SIGN, { stored: signedInAtShops })
  // The locator is used before and after signing in and reads the text anew each time, so it can
  // show the count go from 2 to 3.
  const streak = screen.getByText(/^已连续签到/)
  await expect.element(streak).toHaveTextContent('已连续签到 2 天')
  await screen.getByRole('button', { name: '签到', exact: true }).click()
  await expect.element(screen.getByRole('dialog', { name: '签到成功' })).toHaveTextContent('14积分已连续打卡2天')
  await screen.getByRole('button', { name: '确认' }).click()
  await expect.element(streak).toHaveTextContent('已连续签到 3 天')
  await expect.element(screen.getByRole('button', { name: '已签到' })).toBeDisabled()
})

test('a day that was paid for shows though the answer was lost, and is not paid for again', async () => {
  const answers = { 'activity.signAdd': lost, 'activity.replenish': lost }
  const { screen, sentTo } = await openShop('shop', SIGN, { stored: signedInAtShops, answers })
  // On the first days of a month none of it is missed yet: this is about the tenth.
  pass((40 - dayjs().date()) * DAY)
  // The clock now stands on day 40 counted from the first of the month it started in: the 10th
  // after a month of 30 days, the 9th after one of 31.
  await screen.getByRole('button', { name: '签到', exact: true }).click()
  await expect.element(screen.getByRole('button', { name: '已签到' })).toBeDisabled()
  const missed = screen.getByRole('button', { name: /补签/ })
  const before = missed.elements().length
  await missed.first().click()
  await screen.getByRole('button', { name: '确认' }).click()
  // The answer was lost, so the smaller number of missed days can come only from asking for the
  // calendar again.
  await expect.poll(() => missed.elements().length).toBe(before - 1)
  expect(sentTo('activity.replenish')).toHaveLength(1)
})

test('a calendar that didn’t come is asked for again; why the shop refuses it can be read', async () => {
  // The route calls whatever this variable holds at the time, so a new function changes the next
  // answer without opening the page again.
  let answer: () => unknown = () => Promise.reject(new TypeError())
  const { screen } = await openShop('shop', SIGN, { stored: signedInAtShops, answers: { 'activity.signList': () => answer() } })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  answer = () => new Response('', { status: 429 })
  await again.click()
  await expect.element(screen.getByText('内容没有加载出来')).toBeVisible()
  // From here the shop answers, but with an error of its own. Its message has to stand in the main
  // part of the page, so the search is kept to that; with an empty message the page falls back on
  // a text of its own.
  answer = () => ({ error: 1, msg: '系统繁忙' })
  await again.click()
  await expect.element(screen.getByRole('main').getByText('系统繁忙')).toBeVisible()
  answer = () => ({ error: 1, msg: '' })
  await again.click()
  await expect.element(screen.getByText('签到活动还未开始')).toBeVisible()
})

/** A month as the back end tells it, with today in it. */
function monthOf(date: string, today: string, isSigned: number) {
  const first = dayjs(date)
  // The index starts at 0, so the day to be made up for is the 3rd of each month. Only today can
  // be signed, and only if isSigned is 1.
  const days = Array.from({ length: first.daysInMonth() }, (_, at) => {
    const day = first.add(at, 'day')
    const current = day.format('YYYY-MM-DD') === today
    return {
      day: at + 1,
      date: day.format('YYYY-MM-DD'),
      week: day.day(),
      is_sign: Number(current && isSigned),
      is_replenish: Number(at === 2),
      current: current ? 'today' : '',
    }
  })
  const rules = {
    everyday: 5,
    is_inc: '0',
    discounts: [],
    is_replenish: '1',
    replenish_limit: 7,
    replenish_days: 3,
    replenish_num: 20,
  }
  return { error: 0, data: { days, continue_days: 1, rules } }
}

test('months turn over the end of a year; one that fails leaves the last, and a day made up for leads back', async () => {
  // The first request names no month and gets November 2026 by default, with the 5th as today.
  // February 2027 is the month that fails.
  const { screen, sentTo } = await openShop('shop', SIGN, {
    stored: signedInAtShops,
    answers: {
      // This November begins on a Sunday.
      'activity.signList': ({ data: { month = '2026-11' } }) =>
        month === '2027-02' ? new Response('', { status: 500 }) : monthOf(`${month}-01`, '2026-11-05', 1),
      'activity.replenish': { error: 0, msg: '', data: null },
    },
  })
  await expect.element(screen.getByRole('button', { name: '已签到' })).toBeDisabled()
  // The 7, 3 and 20 come from the rules in monthOf.
  await expect.element(screen.getByText('2、用户在 7 天内，可补签 3 天，每次补签消耗 20积分')).toBeVisible()
  for (const month of ['2026 年 12 月', '2027 年 01 月']) {
    await screen.getByRole('button', { name: '下个月' }).click()
    await expect.element(screen.getByRole('heading', { name: month })).toBeVisible()
  }
  await screen.getByRole('button', { name: '下个月' }).click()
  // The failed request must have gone out before the test goes on, or the 3rd might be pressed
  // before February was tried.
  await expect.poll(() => sentTo('activity.signList').at(-1)!.data.month).toBe('2027-02')
  // February didn't come, so this has to be the 3rd of January still, as the date sent to the back
  // end confirms.
  await screen.getByRole('button', { name: /^03/ }).click()
  await screen.getByRole('button', { name: '确认' }).click()
  await expect.element(screen.getByRole('heading', { name: '2026 年 11 月' })).toBeVisible()
  expect(sentTo('activity.replenish')[0]!.data).toEqual({ date: '2027-01-03' })
})
