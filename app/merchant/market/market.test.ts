/*
 * Follows a merchant through the influencer marketplace: creating an activity with videos, giving
 * it to an influencer, browsing the tasks of others and choosing a city. Most steps run through
 * the screen, and the requests are then checked for what was really sent. Some answers are
 * replaced to hold back a list, lose a reply or refuse a repeat, since those are the moments when
 * a merchant could give the same activity twice or see stale entries.
 */
import { expect, test } from 'vitest'
import { delays, pass } from '../../../backend/world/clock'
import { open } from '../../../host/navigate'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn } from '../../../test/openApp'

const asMerchant = { ...signedIn, identity: '商家' }
const MARKETPLACE = 'pages/pages/merchant_master/merchant_master'

test('a merchant finds an influencer, creates an activity with its videos and gives it to them', async () => {
  const { screen, sentTo } = await openApp(MARKETPLACE, {
    stored: asMerchant,
    answers: {
      // Nobody waits for the list that is read anew once an activity is given.
      'test.DouyinSupperMan/jobList': () => (sentTo('test.DouyinSupperMan/applyJob').length ? new Promise(() => {}) : undefined),
    },
  })
  // The page on top comes last, so the last match is the button that the merchant sees.
  const press = (name: string | RegExp) => screen.getByRole('button', { name }).last().click()
  await press(/小鱼探店/)
  await press('立即安排探店')
  await press('创建探店活动')
  await press('选择视频模板')
  // Whoever forgot the name hears of it before the uploads.
  await press('去填写')
  await arrive('pages/pages/index/activityCreation/activityCreation')
  // The characters &, % and # have a meaning in addresses, so the title shows whether it survives
  // being passed from page to page and sent.
  await screen.getByPlaceholder('请输入活动名称').fill('买一送一 & 100%好评#1')
  await screen.getByPlaceholder('例:13800000000').fill('16600000000')
  await screen.getByRole('button', { name: '需要精确到区' }).click()
  await expect.element(screen.getByText('请输入正确的手机号')).toBeVisible()
  await press('确定')
  await press('选择视频模板')
  // Who has uploaded nothing yet goes back to the terms without a question.
  await press('返回')
  await arrive('pages/pages/index/activityCreation/activityCreation')
  await press('选择视频模板')

  await press('提交审批')
  await expect.element(screen.getByText('请上传三个内容视频')).toBeVisible()
  const clips = ['门头', '大堂', '招牌'].map(name => new File(['clip'], `${name}.webm`, { type: 'video/webm' }))
  // The second of the upload fields takes the three clips. The first stays empty, which is why
  // take_material_head is sent as an empty list below.
  await screen.getByLabelText('上传视频').nth(1).upload(clips)
  await expect.element(screen.getByText('3/15')).toBeVisible()
  await press('提交审批')
  await arrive('pages/pages/index/index')
  const { data } = sentTo('merchant.job/complete')[0]!
  // The ids depend on the region data, so it only matters that they are digits. The matcher is
  // cast because the fields are typed as strings.
  const id = expect.stringMatching(/^\d+$/) as string
  expect(data).toMatchObject({
    title: '买一送一 & 100%好评#1',
    tag: '2',
    mobile: '16600000000',
    province_id: id,
    city_id: id,
    region_id: id,
    take_material_head: '[]',
  })
  expect(data).not.toHaveProperty('times')
  // The list of videos travels as JSON text within the form, so it has to be parsed before it can
  // be counted.
  expect(JSON.parse(data.take_material!)).toHaveLength(3)
  expect(sentTo('file.upload/video')).toHaveLength(3)

  open('pages/pages/merchant_master/expertdetail/tack', { id: 7001 })
  // Who is refused is asked again.
  for (const message of ['派发成功', '该活动已派发给这位达人']) {
    await press(/买一送一/)
    // The button of the dialog may be written either way, and both are accepted.
    await press(/^确(定|认)$/)
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  await expect.element(screen.getByText('您确定将此活动派给这位达人吗')).toBeVisible()
  // The id came in as a number when the page was opened and is sent as text.
  expect(sentTo('test.DouyinSupperMan/applyJob')[0]!.data.supper_id).toBe('7001')

  await screen.getByRole('button', { name: '取消' }).click()
  // The activity can be found by searching only after its review is over.
  pass(delays.review)
  open('pages/reindex/search')
  await screen.getByPlaceholder('请输入搜索内容').fill('买一送一')
  await screen.getByRole('button', { name: '搜索', exact: true }).click()
  await expect.element(screen.getByRole('region', { name: '搜索结果' })).toHaveTextContent('买一送一')
})

test('who may have given an activity already hears so, and is not asked at once to give it again', async () => {
  const job = { job_id: 5, title: '买一送一', image_url: '', status: '2', tag: '的士任务', activity_time: '' }
  let tries = 0
  const { screen } = await openApp('pages/pages/merchant_master/expertdetail/tack?id=7001', {
    stored: asMerchant,
    answers: {
      'test.DouyinSupperMan/jobList': { code: 1, data: { data: [job] } },
      'test.DouyinSupperMan/applyJob': () => (tries++ ? { code: 0, msg: '已派发' } : lost),
    },
  })
  const press = async (...names: string[]) => {
    for (const name of names) await screen.getByRole('button', { name }).click()
  }
  const question = screen.getByText('您确定将此活动派给这位达人吗')
  await press(job.title, '确定')
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  // After a lost reply nobody knows whether it worked, so the question closes instead of inviting
  // another tap.
  await expect.element(question).not.toBeInTheDocument()
  // The second attempt needs one more confirmation, because the first may have got through.
  await press(job.title, '确定', '再次提交')
  // The refusal is put as a likely success of the earlier attempt, with the back end's own words
  // behind it.
  await expect.element(screen.getByText('刚才可能已经成功：已派发')).toBeVisible()
  await expect.element(question).not.toBeInTheDocument()
})

test('the marketplace shows what others ask of influencers, list by list', async () => {
  const { screen, sentTo } = await openApp(MARKETPLACE, { stored: asMerchant })
  const press = (name: string) => screen.getByRole('button', { name }).click()
  await press('实探任务')
  await expect.element(screen.getByText('资金已托管').first()).toBeVisible()
  await press('云剪任务')
  await expect.element(screen.getByText('任务奖励').first()).toBeVisible()
  // Changing the list must clear the entries of the one before.
  await expect.element(screen.getByText('资金已托管')).not.toBeInTheDocument()
  // Forms carry text, so the first page is '1' and not a number.
  expect(sentTo('task.task/index')[0]!.data.page).toBe('1')
  await press('蜀香里老火锅')
  await arrive('pages/taster/clipTask', { type: 'details' })
})

test('a city that was chosen shows its own influencers, whatever was kept', async () => {
  // A list of Hangzhou is kept from before; choosing Shanghai must replace it and not show its
  // entries under the new name.
  const { screen } = await openApp('pages/reindex/city2', {
    stored: { ...asMerchant, TasterList: { name: '杭州市', list: [{ id: 1, accountName: '别处的达人' }], page: 1 } },
  })
  await screen.getByRole('button', { name: '上海市' }).first().click()
  await expect.element(screen.getByText('沪上小笼包')).toBeVisible()
  await expect.element(screen.getByText('别处的达人')).not.toBeInTheDocument()
})
