/*
 * Works the search page through its box and buttons, and checks what the history keeps, when a
 * request goes out, which answer counts and where a hit leads. openSearch starts the app on that
 * page with a given history and prepared answers. It hands back the controls and `sent`, which
 * lists the words requested up to the moment it is called.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage } from '../../../host/stack'
import { openApp, type Start } from '../../../test/openApp'
import { kept } from '../../shell/session'

const openSearch = async (start: Start = {}) => {
  const { screen, sentTo } = await openApp('pages/reindex/search', start)
  await expect.element(screen.getByText('搜索历史')).toBeVisible()
  return {
    screen,
    box: screen.getByPlaceholder('请输入搜索内容'),
    button: screen.getByRole('button', { name: '搜索', exact: true }),
    sent: () => sentTo('user.user/index').map(({ data }) => data.search),
  }
}

/**
 * As many words as the history holds, the newest first.
 */
const ten = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十']

// Each row gives the history before, the word searched and the history after. With ten words kept,
// the new one goes in front of the first nine and '十' falls out, so the length stays ten.
test.each<[string, unknown, string, string[]]>([
  ['the first word begins the history', undefined, '火锅', ['火锅']],
  ['a word that was there moves to the front', ['民宿', '火锅', '咖啡'], '火锅', ['火锅', '民宿', '咖啡']],
  ['an eleventh word drops the oldest', ten, '火锅', ['火锅', ...ten.slice(0, 9)]],
  ['a history that can not be read is none', '{"a', '火锅', ['火锅']],
  ['nothing is not remembered', ['民宿'], ' ', ['民宿']],
])('%s', async (_, before, word, after) => {
  const { box, button } = await openSearch({ stored: { identity: '达人', searchHistoryList: before ?? '' } })
  await box.fill(word)
  await button.click()
  // Read once and without polling, so the history has to be written by the time the click is over.
  expect(kept.value('searchHistoryList')).toEqual(after)
})

test('a kept word fills the box, the button searches, and hits stay until there are others', async () => {
  const { screen, box, button, sent } = await openSearch({ stored: { identity: '达人', searchHistoryList: ['民宿'] } })
  await screen.getByRole('button', { name: '民宿' }).click()
  await expect.element(box).toHaveValue('民宿')
  // Choosing a kept word is no search yet; a request goes out with the button.
  expect(sent()).toEqual([])
  await button.click()
  const hit = screen.getByRole('button', { name: '山间小院民宿（二店）' })
  await expect.element(hit).toBeVisible()

  await box.fill('没有这家店')
  await button.click()
  await expect.element(screen.getByText('关键词错误')).toBeVisible()
  // The match is exact because the name of the button that clears the history begins with the same
  // word.
  await screen.getByRole('button', { name: '清空', exact: true }).click()
  await button.click()
  await expect.element(screen.getByText('请输入搜索的关键字')).toBeVisible()
  await expect.element(hit).toBeVisible()
  // The button was pressed three times, but the empty box sent nothing. Neither that nor the
  // search without hits took the earlier hit away.
  expect(sent()).toEqual(['民宿', '没有这家店'])
})

test('of two searches the later one counts, whichever answer comes first', async () => {
  // The executor runs at once, so `arrive` is the real resolver before anything calls it; the
  // empty function merely gives it a type and a first value.
  let arrive = () => {}
  const late = new Promise<void>(resolve => (arrive = resolve))
  const { screen, box, sent } = await openSearch({
    answers: { 'user.user/index': ({ data }) => (data.search === '没有这家店' ? late : undefined) },
  })
  // The second word goes out while the first is still held back by `late`.
  for (const word of ['没有这家店', '民宿']) {
    await box.fill(word)
    await userEvent.keyboard('{Enter}')
  }
  await expect.element(screen.getByRole('button', { name: '山间小院民宿（二店）' })).toBeVisible()
  arrive()
  // The overtaken answer gets time to come through. Without this pause the next check would pass
  // before a wrong message could appear.
  await new Promise(done => setTimeout(done, 100))
  await expect.element(screen.getByText('关键词错误')).not.toBeInTheDocument()
  expect(sent()).toEqual(['没有这家店', '民宿'])
})

test('the history is cleared once the user has confirmed', async () => {
  const { screen } = await openSearch({ stored: { identity: '达人', searchHistoryList: ['民宿'] } })
  // Cancelling comes first, as it must leave a history for the second round to clear; undefined
  // means that nothing is kept any more.
  for (const [answer, left] of [
    ['取消', ['民宿']],
    ['确定', undefined],
  ] as const) {
    await screen.getByRole('button', { name: '清空搜索历史' }).click()
    await screen.getByRole('button', { name: answer }).click()
    await expect.poll(() => kept.value('searchHistoryList')).toEqual(left)
  }
  await expect.element(screen.getByText('暂无')).toBeVisible()
})

// The first row is both ended and without material, and expects the message for ended: that check
// comes first. The last row says nothing about the city, and a missing isSameCity doesn't refuse.
test.each([
  ['ended before all else', { times: 0, is_upload_video: 0 }, '任务结束'],
  ['without material', { is_upload_video: 0 }, '未上传素材'],
  ['out of range', { isSameCity: false }, '超出接单范围！'],
  ['that may be in range', {}, undefined],
])('a hit %s', async (_, special, refusal) => {
  // `special` is spread last, so that it overrides the defaults: the first row turns times from 3
  // to 0.
  const job = { job_id: 7, title: '南巷咖啡', times: 3, is_upload_video: 1, image_url: '', ...special }
  const { screen, box, button } = await openSearch({
    answers: { 'user.user/index': { code: 1, data: { jobs: { data: [job] } } } },
  })
  await box.fill('咖啡')
  await button.click()
  await screen.getByRole('button', { name: '南巷咖啡' }).click()
  if (refusal) await expect.element(screen.getByText(refusal)).toBeVisible()
  expect(currentPage.value!.entry.path).toBe(refusal ? 'pages/reindex/search' : 'pages/reindex/details')
})
