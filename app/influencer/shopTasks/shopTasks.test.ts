/*
 * Plays through a merchant's task for influencers: enrolling with a card, handing in the works,
 * publishing a cut video at Douyin, and giving the enrolment up. Lists of answers are used up one
 * by one, which lets a test place a failure at an exact step. `waiting` keeps the loading text
 * seen during a request, since it is gone by the time a test could look for it.
 */
import { expect, test } from 'vitest'
import type { BrowserPage } from 'vitest/browser'
import { open } from '../../../host/navigate'
import { said } from '../../../host/say'
import { currentPage, switchTab } from '../../../host/stack'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { comeBack, watchOutside } from '../../../test/outside'

const path = () => currentPage.value!.entry.path
const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'work.svg', { type: 'image/svg+xml' })
const film = new File(['film'], 'work.mp4', { type: 'video/mp4' })

/** What the user reads while the back end is asked. */
let waiting = ''
/**
 * Given as an answer, it runs while the request is under way, when a loading text must be on show.
 * It returns undefined, so the request still gets its usual answer.
 */
const seeWaiting = () => void (waiting = said.loading!.text)

/**
 * Without a state there is no order at all, which is how a user who hasn't enrolled looks. State 0
 * is a real one, hence the comparison with undefined.
 */
const detail = (status: number | undefined, is = 0) => ({
  code: 1,
  data: { task: { id: 9, title: '探店', is, qr_code_image: 'data:,' }, order: status !== undefined && { id: 5, status } },
})

// The same number means different things for the two kinds: 1 is "合作中" for a visit but unknown for
// a cut video. The last column is either a page to reach or a text to read while the page stays;
// where it repeats the label, the tap leads nowhere.
test.each([
  ['clipTask', 'details', 14, '马上参与', 'pages/taster/release'],
  ['clipTask', 'order', 14, '等待发布', 'pages/taster/release'],
  ['clipTask', 'order', 11, '审核中', '请扫码添加社群'],
  ['clipTask', 'order', 12, '上传视频', '上传视频'],
  ['clipTask', 'details', undefined, '马上参与', 'pages/taster/taskEnroll'],
  ['clipTask', 'order', -1, '报名取消', '报名取消'],
  ['offLineTask', 'details', 1, '马上参与', 'pages/taster/taskEnroll'],
  ['offLineTask', 'order', 0, '待审核', '请扫码添加社群'],
  ['offLineTask', 'order', 1, '合作中', 'pages/taster/upWorks'],
  ['offLineTask', 'order', 3, '审核中', '审核中'],
  ['offLineTask', 'order', 77, '状态异常', '状态异常'],
  ['clipTask', 'order', 1, '状态异常', '状态异常'],
])('%s, %s, state %s: "%s" leads to %s', async (page, type, status, label, leadsTo) => {
  // All three routes give the same detail, so a row holds whichever of them its page asks.
  const answers = Object.fromEntries(
    ['task.task/details', 'task.taskOffline/details', 'task.taskOrder/details'].map(route => [route, detail(status)]),
  )
  const { screen } = await openApp(`pages/taster/${page}?id=9&type=${type}`, { stored: signedIn, answers })
  await screen.getByRole('button', { name: label }).click()
  if (leadsTo.startsWith('pages/')) return expect.poll(path).toBe(leadsTo)
  // The text can be on the page more than once, as when it is the button's own label, and a
  // locator must settle on one.
  await expect.element(screen.getByText(leadsTo).last()).toBeVisible()
  expect(path()).toBe(`pages/taster/${page}`)
})

test('an influencer takes a task with an approved card and hears what comes next', async () => {
  const { screen, sentTo } = await openApp('pages/taster/clipTask?id=602&type=details', {
    stored: signedIn,
    answers: { 'task.task/applyFor': seeWaiting },
  })
  await screen.getByRole('button', { name: '马上参与' }).click()
  // Confirming without a card has to end at a message, and so does choosing before a card is
  // marked.
  await screen.getByRole('button', { name: '确定报名' }).click()
  await expect.element(screen.getByText('请选择您的名片')).toBeVisible()

  await screen.getByRole('button', { name: '请选择' }).first().click()
  await screen.getByRole('button', { name: '选择名片' }).click()
  await expect.element(screen.getByText('请先选择名片')).toBeVisible()
  // This card isn't approved yet, so marking it is refused and the next one has to be taken.
  await screen.getByRole('radio', { name: '小满的厨房' }).click()
  await expect.element(screen.getByText('请选择已通过审核的名片')).toBeVisible()
  await screen.getByRole('radio', { name: '小满爱探店' }).click()
  await screen.getByRole('button', { name: '选择名片' }).click()
  // The level comes from the chosen card; nobody has typed it.
  await expect.element(screen.getByRole('button', { name: '团购等级' })).toHaveTextContent('LV4')

  await screen.getByRole('button', { name: '确定报名' }).click()
  await expect.element(screen.getByAltText('社群二维码')).toBeVisible()
  expect(waiting).toBe('报名中...')
  // The earlier tap without a card has sent nothing, so there is a single enrolment, with the id
  // of the approved card.
  expect(sentTo('task.task/applyFor').map(({ data }) => [data.task_id, data.daren_id])).toEqual([['602', '1']])
  // Going back from the code of the group still leaves the notice to be acknowledged before the
  // task's page returns.
  history.back()
  await screen.getByRole('button', { name: '我已知晓' }).click()
  await expect.element(screen.getByText('完成后请及时提交')).toBeVisible()
  expect(path()).toBe('pages/taster/clipTask')
})

test('the works of a visit are handed in with link and screenshot', async () => {
  const { screen, sentTo } = await openApp('pages/taster/offLineTask?id=8002&type=order', {
    stored: signedIn,
    answers: { 'task.taskOffline/submit': seeWaiting },
  })
  await screen.getByRole('button', { name: '合作中' }).click()
  // Handing in takes two taps, the button and the question after it. The second name must match
  // exactly, as "确定上传" contains it.
  const send = async () => {
    await screen.getByRole('button', { name: '确定上传' }).click()
    await screen.getByRole('button', { name: '上传', exact: true }).click()
  }
  await send()
  // Both gaps are named at once, and neither reaches the back end.
  await expect.element(screen.getByText('请输入作品链接')).toBeVisible()
  await expect.element(screen.getByText('请上传视频截图')).toBeVisible()
  expect(sentTo('task.taskOffline/submit')).toEqual([])

  await screen.getByPlaceholder('抖音作品链接').fill('https://v.example.com/7')
  await screen.getByLabelText('上传图片').upload(picture)
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  await send()
  await expect.element(screen.getByText('上传成功，等待审核')).toBeVisible()
  expect(waiting).toBe('提交中...')
  const { id, link, file_id, file_url } = sentTo('task.taskOffline/submit')[0]!.data
  // The id is the task's, 604, although the page was opened with the enrolment's, 8002. The file
  // goes along with both the id and the path that its upload returned.
  expect({ id, link, file_id, file_url }).toEqual({
    id: '604',
    link: 'https://v.example.com/7',
    file_id: '1',
    file_url: '/uploads/1',
  })
  await expect.element(screen.getByRole('button', { name: '审核中' })).toBeVisible()
})

/** Uploads a cut video and gives the taps that publish it. */
async function chooseFilm(screen: BrowserPage) {
  // Needs an enrolment that is ready for its works, opened on its own page.
  await screen.getByRole('button', { name: '等待发布' }).click()
  await screen.getByLabelText('上传视频').upload(film)
  // The button to delete appears once the film is up; publishing earlier would find no video.
  await expect.element(screen.getByRole('button', { name: '删除' })).toBeVisible()
  return async (...questions: string[]) => {
    // `questions` names the further buttons to tap, such as "再次提交" after an attempt that failed.
    for (const name of ['发布作品', '上传', ...questions]) await screen.getByRole('button', { name, exact: true }).click()
  }
}

test('a cut video that has not arrived is sent again, one that has only lacks Douyin', async () => {
  const opened = watchOutside()
  // Used from the front: the first hand-in gets no proper answer, the second is refused, and the
  // third finds the list empty and succeeds.
  const tries = [new Response('', { status: 504 }), { code: 0, msg: '系统繁忙' }]
  const shares = [undefined, { code: 0, msg: '抖音繁忙' }, lost]
  // Share id and signature are both asked for in each attempt from the second on. The share id is
  // thus refused in the third and lost in the fourth, and the signature is lost in the fifth, so
  // that the sixth reaches Douyin.
  const signatures = [undefined, undefined, undefined, lost]
  const { screen, sentTo } = await openApp('pages/taster/clipTask?id=8001&type=order', {
    stored: signedIn,
    answers: {
      'task.task/submitVideo': () => tries.shift(),
      'video.douyinVideoDaren/getShareId': () => shares.shift(),
      'video.douyinVideoDaren/getVideoSign': () => signatures.shift(),
    },
  })
  const publish = await chooseFilm(screen)
  await publish()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  // Douyin wasn't reached: who leaves the app and comes back finds the video as it was.
  const before = path()
  comeBack()
  // Leaves time for the page to close, so that staying open means something.
  await new Promise(done => setTimeout(done, 400))
  expect(path()).toBe(before)
  await publish('再次提交')
  // A refused hand-in doesn't end the attempt, as the refusal might mean that the video is there
  // already. The share id settles it: the back end gives none for a video that it hasn't got.
  await expect.element(screen.getByText('请先上传作品')).toBeVisible()
  await publish('再次提交')
  await expect.element(screen.getByText('抖音繁忙')).toBeVisible()
  // The video has arrived by now, so these taps bring no question about sending it again.
  for (const reason of ['发布失败', '发布异常']) {
    await publish()
    await expect.element(screen.getByText(reason)).toBeVisible()
  }
  await publish()
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  // One failed, one refused and one accepted; the three attempts after that sent no video.
  expect(sentTo('task.task/submitVideo')).toHaveLength(3)
})

test('a cut video is handed in and published, also after a lost answer; back from Douyin the page closes', async () => {
  const opened = watchOutside()
  // The first answer is lost on its way, and the second try hears that the work was handed in
  // already. That counts as arrived, and Douyin opens.
  const tries = [lost, { code: 0, msg: '作品已提交' }]
  const { screen, sentTo } = await openApp('pages/taster/clipTask?id=8001&type=order', {
    stored: signedIn,
    answers: { 'task.task/submitVideo': () => tries.shift() },
  })
  // Asks the back end directly, past the app, to learn whether it has the video.
  const share = async () => {
    const order = new URLSearchParams({ token: signedIn.token, id: '8001' })
    return (await fetch('/api/video.douyinVideoDaren/getShareId', { method: 'POST', body: order })).json()
  }
  expect(await share()).toMatchObject({ msg: '请先上传作品' })
  const publish = await chooseFilm(screen)
  await publish()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  await publish('再次提交')
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  const address = String(opened.mock.calls[0]![0])
  expect(address).toContain('/douyin/publish?state=share_')
  expect(address).toContain('&client_key=zubodevelopment2&')
  // Without a text of its own the post gets the default tag and a title that asks to be edited.
  expect(address).toMatch(/&video_path=\/uploads\/1&poi_id=660126010917&hashtag_list=\["流量Zubo"]&title=请编辑标题$/)
  const handedIn = expect.objectContaining({ id: '8001', video_url: '/uploads/1' })
  expect(sentTo('task.task/submitVideo').map(({ data }) => data)).toEqual([handedIn, handedIn])

  comeBack()
  await expect.element(screen.getByText('发布完成，请等待系统检测')).toBeVisible()
  expect(path()).toBe('pages/taster/clipTask')
  // Who comes back without having published begins again, and is paid once: 36 beside the 186 that are to come already.
  await expect.element(screen.getByRole('button', { name: '等待发布' })).toBeVisible()
  const { data } = await share()
  // Posts under a new share and then under the first one, as if the user had ended both. Were each
  // paid, the wallet would show 186 + 36 + 36 = 258 and not 222.
  for (const post of [`${data.url}?state=${data.share_id}`, address]) await fetch(post, { method: 'POST' })
  open('pages/taster/clipTask', { id: 8001, type: 'order' })
  await expect.element(screen.getByRole('button', { name: '复审中' })).toBeVisible()
  switchTab('pages/remy/remy')
  await expect.element(screen.getByRole('region', { name: '我的钱包' })).toHaveTextContent(/¥222.00 ?预收入/)
})

// Each kind has its own route, but both send the enrolment's id: the visit sends 8002 and not the
// task's 604.
test.each([
  ['release?type=clipTask&order_id=8001', 'task.task/back', '8001'],
  ['upWorks?type=offLineTask&id=604&order_id=8002', 'task.taskOffline/back', '8002'],
])('%s gives the enrolment up after a question', async (page, route, id) => {
  const { screen, sentTo } = await openApp(`pages/taster/${page}`, { stored: signedIn, answers: { [route]: seeWaiting } })
  await screen.getByRole('button', { name: '取消报名' }).click()
  // The name must match exactly, since other buttons may contain the same word.
  await screen.getByRole('button', { name: '确定', exact: true }).click()
  await expect.element(screen.getByText('取消成功')).toBeVisible()
  expect(waiting).toBe('取消中...')
  expect(sentTo(route).map(({ data }) => data.id)).toEqual([id])
})
