/*
 * Runs the home page in the opened app against answers that each test sets, and checks what the
 * user sees, which page is on top and what was sent. Most job tests start from one job that can be
 * taken and change a few of its fields. Answers given as functions are worked out at each request,
 * so a test can change a variable and have the next request see it. The request log is as
 * important as the screen: it shows paging, filters, position and login, with numbers turned into
 * text.
 */
import { expect, test, vi } from 'vitest'
import { back, currentPage, push, relaunch, tell } from '../../host/stack'
import { openApp, signedIn, type Start } from '../../test/openApp'
import { askAhead } from '../shell/mainClient'
import { kept } from '../shell/session'
import { FEED, noChoice, nowhere, question } from './feed/question'

/**
 * Passes each check on the way to its details: visits are left, the material is uploaded and the
 * user is near enough. A test therefore has to change just what it is about.
 */
const job = {
  job_id: 7,
  title: '南巷咖啡',
  city: '杭州市',
  category: '',
  times: 3,
  tag: { value: 1 },
  create_time: '2023-10-09 12:00:00',
  task_reward: '36.50',
  rebate_ratio: 5,
  image_url: '/picture/food/400x300/a&b=c.svg',
  is_upload_video: 1,
  is_publish: 0,
  isSameCity: true,
}
/**
 * `special` is spread last, so its fields win over those of `job`. The total of 1 matches the
 * single row.
 */
const feed = (special: object) => ({
  [FEED]: { code: 1, data: { jobs: { data: [{ ...job, ...special }], total: 1 } } },
})

// The rows follow the order of the checks in `openJob`. The first job lacks its material as well,
// yet reads as ended because `stateOf` looks at `times` first. The one out of range needs a stored
// login, since the login is asked for before the distance.
test.each<[string, object, Start, string, string]>([
  ['ended before all else', { times: 0, is_upload_video: 0 }, {}, '已结束', '此任务已结束！'],
  ['without material', { is_upload_video: 0 }, {}, '未上传素材', '此任务未上传素材'],
  ['out of range', { isSameCity: false }, { stored: signedIn }, '立即接单', '超出接单范围！'],
  ['not signed in', {}, {}, '立即接单', '请先进行登录'],
])('a job %s says so', async (_, special, start, button, message) => {
  const { screen } = await openApp('', { ...start, answers: feed(special) })
  await screen.getByRole('button', { name: button }).click()
  await expect.element(screen.getByText(message)).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/reindex')
})

test('a job that can be taken opens with its number and picture', async () => {
  const { screen } = await openApp('', { stored: signedIn, answers: feed({ is_publish: 1 }) })
  await screen.getByRole('button', { name: '已接单' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/details')
  // The number 7 comes back as text, as values in a query do. The picture's address contains "&"
  // and "=", which would break the query apart if they weren't escaped on the way.
  expect(currentPage.value!.query).toEqual({ job_id: '7', img_url: job.image_url })
})

test('a job that came meanwhile is there, and one that was taken stands as taken', async () => {
  let answer: object = { code: 1, data: { jobs: { data: [], total: 0 } } }
  // The function reads `answer` anew at each request, so the assignments below take effect without
  // opening the app again.
  const { screen, sentTo } = await openApp('', { stored: signedIn, answers: { [FEED]: () => answer } })
  // Also from where the phone is.
  await expect.poll(() => sentTo(FEED)).toHaveLength(2)
  await expect.element(screen.getByText('附近还没有任务')).toBeVisible()
  await screen.getByRole('button', { name: '消息' }).click()
  // Changed while another tab is in front, so the job can show up only if coming home asks for the
  // list again.
  answer = feed({})[FEED]
  await screen.getByRole('button', { name: '首页' }).click()
  await screen.getByRole('button', { name: '立即接单' }).click()
  answer = feed({ is_publish: 1 })[FEED]
  // Leaves the details by the browser's own history, and the list has to ask again on this way
  // back too.
  history.back()
  await expect.element(screen.getByRole('button', { name: '已接单' })).toBeVisible()
})

test('the feed goes on as the user scrolls, and ends', async () => {
  const { screen, sentTo } = await openApp()
  await expect.element(screen.getByText('蜀香里老火锅 [杭州市]')).toBeVisible()
  for (const page of [2, 3]) {
    await expect
      .poll(() => {
        // The browser cuts 1e6 down to the greatest possible offset. It is set again at each poll,
        // because the end moves down as rows are added.
        currentPage.value!.scroller!.scrollTop = 1e6
        return sentTo('user.user/index').length
      })
      .toBe(page)
  }
  await expect.element(screen.getByText('到底了, 别拉了 ~')).toBeVisible()
  // Compares the whole list, so a page asked for twice or out of turn fails as well.
  expect(sentTo('user.user/index').map(({ data }) => data.page)).toEqual(['1', '2', '3'])
})

test('the job in the middle of the screen stays there when cards become rows', async () => {
  const { screen } = await openApp()
  const job = screen.getByRole('article').filter({ hasText: '一剪美发沙龙 [' })
  await expect.element(job).toBeInTheDocument()
  const top = () => job.element().getBoundingClientRect().top
  // Puts the card 300 pixels below the top of the window. If it stands at 1700 while the page is
  // unscrolled, the offset becomes 1400 and 1700 - 1400 leaves 300.
  currentPage.value!.scroller!.scrollTop = top() - 300
  await screen.getByRole('button', { name: '列表显示' }).click()
  await expect.element(screen.getByRole('button', { name: '网格显示' })).toBeVisible()
  // A page scrolls by whole pixels.
  expect(top()).toBeCloseTo(300, -0.5)
})

test('the feed follows each choice', async () => {
  const { screen, sentTo } = await openApp()
  const choose = async (title: string, option: string) => {
    // A title may read as an option does.
    await screen.getByRole('button', { name: title, exact: true }).first().click()
    await screen.getByRole('button', { name: option, exact: true }).last().click()
  }
  // Looks the request up at each call, so the same function serves after each choice and inside a
  // poll.
  const last = () => sentTo('user.user/index').at(-1)!.data
  await choose('智能排序', '奖励最高')
  await choose('探店任务', '图文任务')
  await choose('全部分类', '住宿')
  expect(last()).toMatchObject({ task_id: '2', category_id: '2', sort_id: '3', page: '1' })
  await choose('住宿', '全部分类')
  // Going back to all categories has to send an empty value, not the number of the category chosen
  // before.
  expect(last()).toMatchObject({ category_id: '' })
  await choose('全部分类', '住宿')

  // The region takes three steps and a confirmation. Its names go out as province, city and area
  // next to the category, which has to survive the choice.
  await choose('全国', '广东省')
  for (const name of ['东莞市', '虎门镇']) await screen.getByRole('button', { name }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  const region = { province: '广东省', city: '东莞市', area: '虎门镇' }
  expect(last()).toMatchObject({ category_id: '2', ...region })

  // Pulled down it is sorted as at first, seen from where the phone is; the region stays.
  tell(currentPage.value!, 'pullDown')
  // Polled, because the refresh waits for the position first, up to three seconds. The region is
  // still there since it is sent in fields of its own beside `lng` and `lat`.
  await expect.poll(last).toMatchObject({ category_id: '2', sort_id: '', ...region, lng: '120.26457', lat: '30.18534' })
  for (const title of ['图文任务', '住宿', '智能排序']) {
    await expect.element(screen.getByRole('button', { name: title, exact: true }).first()).toBeVisible()
  }
  await expect.element(screen.getByText('附近还没有任务')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '虎门...' })).toBeVisible()
  // The kept position has other field names than the request and holds numbers, where the request
  // log has text.
  expect(kept.value('latandlon')).toEqual({ longitude: 120.26457, latitude: 30.18534 })
})

test('live jobs are shown by their streamers', async () => {
  const { screen } = await openApp()
  await screen.getByRole('button', { name: '探店任务' }).click()
  await screen.getByRole('button', { name: '直播任务' }).click()
  await expect.element(screen.getByRole('button', { name: '进入直播' }).first()).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '立即接单' })).not.toBeInTheDocument()
})

test('an iOS review sees two features, one picture and no money but the reward in the list', async () => {
  const { screen } = await openApp('', {
    phone: 'iPhone',
    answers: {
      ...feed({}),
      'settings/openPayStatus': { code: 1, data: true },
      'settings/checkIosUpdate': { code: 1 },
    },
  })
  await expect.element(screen.getByText('南巷咖啡 [杭州市]')).toBeVisible()
  // The awaited job title above makes sure that the list is drawn before anything is counted or
  // found missing.
  expect(screen.getByRole('navigation', { name: '功能' }).getByRole('button').elements()).toHaveLength(2)
  for (const name of ['扫一扫', '全部分类']) {
    await expect.element(screen.getByRole('button', { name })).not.toBeInTheDocument()
  }
  await screen.getByRole('button', { name: '流量Zubo' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/reindex')
  // Cards hide the reward and rows show it, so the same search for "¥" has to fail before the
  // switch of layout and succeed after it.
  await expect.element(screen.getByText('¥')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '列表显示' }).click()
  await expect.element(screen.getByText('¥')).toBeVisible()
  await expect.element(screen.getByText('CPS')).not.toBeInTheDocument()
})

test.each([
  ['直播', false, 'pages/live/index', ''],
  ['一县一品', false, 'pages/reindex/reindex', '暂未开放！敬请期待！'],
  ['Zubo赛事', false, 'pages/reindex/reindex', '请重新登陆后重试'],
  ['Zubo赛事', true, 'event/pages/index/index', ''],
])('the tile %s leads on (signed in: %s)', async (tile, isIn, path, message) => {
  const { screen } = await openApp('', isIn ? { stored: signedIn } : {})
  await screen.getByRole('button', { name: tile, exact: true }).click()
  // Waiting for the message first matters where the path stays the same: the check of the path
  // would otherwise pass before the tap had done anything.
  if (message) await expect.element(screen.getByText(message)).toBeVisible()
  await expect.poll(() => currentPage.value!.entry.path).toBe(path)
})

test('a user without a phone number has to name one', async () => {
  // Copies both levels, because `signedIn` is shared with the other tests and must keep its phone
  // number.
  const stored = { ...signedIn, curUserInfo: { ...signedIn.curUserInfo, mobile: '' } }
  await openApp('', { stored })
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/login/wxLoginBindMobile')
})

test('each user who comes home gets jobs of their own and hears from the push service', async () => {
  const { screen, sentTo } = await openApp('', { stored: { ...signedIn, pushToken: 'phone-1' } })
  // Joins the login and the phone's push token of each request, so one comparison covers who was
  // reported, with what and how often.
  const told = () => sentTo('user.Useropen/updatePushToken').map(({ data }) => `${data.token} ${data.push_token}`)
  await expect.poll(told).toEqual([`${signedIn.token} phone-1`])
  push('pages/reindex/search')
  await expect.element(screen.getByText('搜索历史')).toBeVisible()
  // Swaps the login while the home page lies beneath the search. Coming back has to notice the new
  // token, report the phone a second time and ask for the jobs as the new user.
  kept.set('token', 'token-13800000002')
  back()
  await expect.poll(told).toEqual([`${signedIn.token} phone-1`, 'token-13800000002 phone-1'])
  expect(sentTo(FEED).at(-1)!.data.token).toBe('token-13800000002')
})

test("the chat kit's unread messages stand at the user's own tab", async () => {
  const { screen } = await openApp('', { stored: signedIn })
  await expect.element(screen.getByRole('button', { name: /^我的/ })).toHaveTextContent(/[1-9]/)
})

test('a job is shown without what its record lacks', async () => {
  const { screen } = await openApp('', { answers: feed({ create_time: null, tag: null, category: null, task_reward: null }) })
  await expect.element(screen.getByRole('article')).toHaveTextContent('南巷咖啡 [杭州市]')
})

test('filter options that did not come are asked for again with the list', async () => {
  let isOnline = false
  const { screen } = await openApp('', {
    answers: { 'user.user/getOption2': () => (isOnline ? undefined : { code: 1, msg: [] }) },
  })
  await expect.element(screen.getByText('任务分类列表获取失败')).toBeInTheDocument()
  isOnline = true
  // Pulling down refreshes the jobs, and the missing options have to be asked for along with them.
  tell(currentPage.value!, 'pullDown')
  await screen.getByRole('button', { name: '智能排序' }).click()
  await expect.element(screen.getByRole('button', { name: '奖励最高' })).toBeVisible()
})

test('a feed that could not be had waits for the user', async () => {
  const { screen, sentTo } = await openApp('', { answers: { 'user.user/index': () => new Response('', { status: 502 }) } })
  await expect.element(screen.getByRole('button', { name: '点击重试' })).toBeVisible()
  // A fixed wait, since there is no event to poll for when the point is that nothing more happens.
  // A list that kept retrying by itself would go past two requests in this time.
  await new Promise(done => setTimeout(done, 500))
  // The foot may have come into view after the first failure.
  expect(sentTo('user.user/index').length).toBeLessThan(3)
})

test('who tries again after a failure also gets the place that their jobs are from', async () => {
  let isOnline = false
  const down = () => (isOnline ? undefined : new Response('', { status: 502 }))
  // Both the feed and the lookup of the address fail at first. Trying again therefore has to
  // repeat the search for the place, not just the request for the list.
  const { screen } = await openApp('', { stored: signedIn, answers: { [FEED]: down, geocoder: down } })
  await expect.element(screen.getByText('定位失败')).toBeVisible()
  isOnline = true
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByRole('button', { name: '萧山' })).toBeVisible()
})

test('the jobs that were asked for before the page was there are not asked for again', async () => {
  const { screen, sentTo } = await openApp('pages/reindex/city')
  // Has to be the very question that the home page starts with: page 1, no choice and the position
  // 0, 0. With other values it would be a different request and the page would send its own.
  askAhead(FEED, question(1, noChoice(), nowhere))
  relaunch('pages/reindex/reindex')
  await expect.element(screen.getByText('蜀香里老火锅 [杭州市]')).toBeVisible()
  // Counts requests for page 1 alone, as a further page may rightly be asked for once the list is
  // drawn.
  expect(sentTo(FEED).filter(({ data }) => data.page === '1')).toHaveLength(1)
})

test('a banner leads where its link says', async () => {
  const banner = [
    { title: '今晚看直播', image_url: '/picture/scene/750x300/a.svg', link_url: '/pages/live/liveTask?task_type=2' },
  ]
  const { screen } = await openApp('', {
    stored: signedIn,
    answers: { [FEED]: { code: 1, data: { jobs: { data: [], total: 0 }, banner } } },
  })
  await screen.getByRole('button', { name: '今晚看直播' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/live/liveTask')
  // The link's leading slash and its query are taken apart: the path is compared without them, and
  // 2 arrives as text.
  expect(currentPage.value!.query).toEqual({ task_type: '2' })
})

test('a position that takes its time keeps nobody from the jobs, which are asked for from there once it has come', async () => {
  let find!: PositionCallback
  // Holds on to the success callback without calling it, so the position stays pending for as long
  // as the test wants.
  const position = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(found => void (find = found))
  const { screen, sentTo } = await openApp()
  await expect.element(screen.getByText('蜀香里老火锅 [杭州市]')).toBeVisible()
  // The second request for page 1 comes although no position has arrived, because `autoLocation`
  // stops waiting after three seconds.
  tell(currentPage.value!, 'pullDown')
  await expect.poll(() => sentTo(FEED).filter(({ data }) => data.page === '1')).toHaveLength(2)
  position.mockRestore()
  // With the real function back in place, the held callback gets an actual position. This settles
  // the search that was left pending, which then refreshes the jobs from there.
  navigator.geolocation.getCurrentPosition(find)
  await expect.poll(() => sentTo(FEED).some(({ data }) => data.page === '1' && data.lng === '120.26457')).toBe(true)
})
