/*
 * Takes a merchant's task through its whole life: filling in the form, the review, an influencer's
 * sign-up and video, and the commission taken from the shop's income. The kept token switches
 * between merchant and influencer, and pass moves the simulated clock past reviews and deadlines.
 * Two shorter tests cover a task without limits or commission, and a tag chosen before its list
 * has arrived. Much of the form is checked through the single request that publishes it.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { DAY, delays, pass } from '../../../../backend/world/clock'
import { open } from '../../../../host/navigate'
import { currentPage, switchTab } from '../../../../host/stack'
import { openApp, signedIn } from '../../../../test/openApp'
import { watchOutside } from '../../../../test/outside'
import { signUpFor } from '../../../../test/signUpFor'
import { officeGet } from '../../../shell/merchant'
import { kept } from '../../../shell/session'

const merchant = 'token-13800000002'
const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'ad.svg', { type: 'image/svg+xml' })

test('a merchant publishes a task, which an influencer takes, hands in and has accepted, and pays for it', async () => {
  const { screen, sentTo } = await openApp('pages/publishTask/publishTask', {
    stored: { ...signedIn, token: merchant, identity: '商家' },
  })
  const send = screen.getByRole('button', { name: '发布任务' })
  // Exact, since other buttons such as the one for the dates also contain this word.
  const confirm = () => screen.getByRole('button', { name: '确定', exact: true }).click()
  await send.click()
  await expect.element(screen.getByText('请上传活动图片')).toBeVisible()
  // An incomplete form must stop in the app, with nothing sent.
  expect(sentTo('supplier/task.task/add')).toEqual([])

  const texts = {
    请输入店铺名称: '老码头火锅',
    请输入活动标题: '双人餐探店',
    请输入抖音门店POI: '6601230917',
    请输入商家优势: '地铁口\n停车免费',
    请输入活动佣金比例: '120',
    请输入接单要求: '露出门头',
    请输入注意事项: '保留七天',
    请输入联系人姓名: '陈店长',
    请输入联系人电话: '13900000008',
  }
  for (const [placeholder, text] of Object.entries(texts)) await screen.getByPlaceholder(placeholder).fill(text)
  await screen.getByLabelText('上传图片').upload(picture)
  // The picture can be viewed only once it has been uploaded, so this waits for the upload.
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()

  await screen.getByRole('button', { name: '请选择店铺地址' }).click()
  // Confirming without a choice takes the region that the picker opens with.
  await confirm()
  await expect.element(screen.getByText('请选择店铺地址')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '请选择店铺位置' }).click()
  await expect.element(screen.getByPlaceholder('请输入街道和门牌号')).toHaveValue('浙江省杭州市萧山区')
  // That is where the phone is, not what lies elsewhere.
  const relocate = screen.getByRole('button', { name: '重新定位' })
  await expect.element(relocate).toBeVisible()
  const map = screen.getByRole('group', { name: '地图' })
  // Dragging the map moves the place away from the phone's position. The address found for the old
  // place no longer fits and is emptied.
  await userEvent.dragAndDrop(map, map, { sourcePosition: { x: 100, y: 50 }, targetPosition: { x: 100, y: 150 } })
  await expect.element(screen.getByPlaceholder('请输入街道和门牌号')).toHaveValue('')
  // Going back to the phone's position fills in its address again, which the merchant then
  // completes by hand.
  await relocate.click()
  await expect.element(screen.getByPlaceholder('请输入街道和门牌号')).toHaveValue('浙江省杭州市萧山区')
  await screen.getByPlaceholder('请输入街道和门牌号').fill('浙江省杭州市萧山区市心中路68号')
  await confirm()
  // Taps the 20th before the 12th, so the range must be put in order before it is sent. The
  // leading digit in the patterns keeps them to buttons named by a date.
  const chooseDays = async (month: string) => {
    for (const name of ['活动时间', month, /^\d.*-20$/, /^\d.*-12$/, '确定日期'])
      await screen.getByRole('button', { name }).click()
  }
  // Last month's range is over already, which the form must notice when it is sent.
  await chooseDays('上个月')
  await screen.getByRole('button', { name: '请选择任务标签' }).click()
  await confirm()

  await screen.getByText('接单限制').click()
  await screen.getByRole('button', { name: '达人等级限制' }).click()
  await confirm()
  await screen.getByPlaceholder('任务次数').fill('5')
  await screen.getByPlaceholder('达人佣金').fill('60')
  // The limit is one row: level 0, five times, 60 yuan each, and it shows up as a summary once
  // saved.
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('LV0，5次，¥60')).toBeVisible()

  await send.click()
  // One fault is told at a time: the commission first, and the dates only after it has been
  // corrected.
  await expect.element(screen.getByText('佣金比例应在0到100之间')).toBeVisible()
  await screen.getByPlaceholder('请输入活动佣金比例').fill('12.5')
  await send.click()
  await expect.element(screen.getByText('活动结束时间不能早于今天')).toBeVisible()
  // From last month, one step leads only to this month, whose 20th may be over; the second reaches
  // a range that surely lies ahead.
  for (const month of ['下个月', '下个月']) await chooseDays(month)
  await send.click()
  // Leaving the page shows that the form was accepted, so the last request is the complete one.
  await expect.poll(() => currentPage.value!.entry.path).not.toBe('pages/publishTask/publishTask')
  const { data } = sentTo('supplier/task.task/add').at(-1)!
  // The same facts go out in several shapes, which have to agree: the address joins the three
  // region names with spaces, coordinate joins lat and lng with a comma, and taskTime joins both
  // dates. In the rule, the number and price stay text as they were typed, while the level is a
  // number.
  expect(data).toMatchObject({
    category_ids: '113,117',
    address: [data.province_name, data.city_name, data.county_name].join(' '),
    shop_address: '浙江省杭州市萧山区市心中路68号',
    coordinate: '30.18534,120.26457',
    lat: '30.18534',
    lng: '120.26457',
    ad_image: '/uploads/1',
    tag: '1',
    ruleInfo: '',
    tags: '',
    rule: '[{"level":0,"num":"5","price":"60","use_num":0}]',
    taskTime: `${data.begin_time} 至 ${data.end_time}`,
  })
  // The 12th comes first although it was tapped second.
  expect(data.begin_time).toMatch(/-12$/)
  expect(data.end_time).toMatch(/-20$/)
  // A picture in a chat brings the merchant's cookie along, but not the app's header.
  const forged = await fetch('/index.php/supplier/task.task/add?title=x')
  expect(await forged.json()).toMatchObject({ code: -1 })

  pass(delays.review)
  // Signs up by a direct request as whoever owns the token, to see the back end's own refusals.
  // The task published above has the number 607 here.
  const signUp = async (token: string) => {
    const body = new URLSearchParams({ token, task_id: '607', daren_id: '1' })
    return (await fetch('/api/task.task/applyFor', { method: 'POST', body })).json()
  }
  // The review is over, so the refusal is due to who is asking: the merchant's own task.
  expect(await signUp(merchant)).toMatchObject({ msg: '不能报名自己发布的任务' })
  kept.set('token', signedIn.token)
  open('pages/live/liveTask', { task_type: 3 })
  await screen.getByRole('tab', { name: '商家任务' }).click()
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  await signUpFor('老码头火锅', screen)
  await press('等待发布')
  await screen.getByLabelText('上传视频').upload(new File(['film'], 'work.mp4', { type: 'video/mp4' }))
  await expect.element(screen.getByRole('button', { name: '删除' })).toBeVisible()
  // Set up before the tap, so that the opened address is caught.
  const opened = watchOutside()
  await press('发布作品')
  await press('上传')
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  // Posting to the opened address takes the place of what the influencer would do on the outside
  // page.
  await fetch(String(opened.mock.calls[0]![0]), { method: 'POST' })
  // The work has to be handled before the task counts as done.
  pass(delays.handling)
  switchTab('pages/remy/remy')
  await press('任务中心')
  await expect.element(screen.getByRole('article', { name: '老码头火锅' })).toHaveTextContent(/已完成/)

  // All 60 come off what the merchant's shop earns next, 207.10, which counts whole as income.
  pass(70 * DAY)
  expect(await signUp(signedIn.token)).toMatchObject({ msg: '报名已截止' })
  kept.set('token', merchant)
  open('methes/pages/property/zjgl/zjgl')
  await expect
    .element(screen.getByRole('region', { name: '余额' }))
    .toHaveTextContent(/¥147.10 ?可提现余额.*¥840.75 ?累计入帐金额/)
})

test('a task without limits takes everybody and pays no fee; influencers read what the merchant gave', async () => {
  const { screen } = await openApp('pages/live/liveTask?task_type=3', { stored: { ...signedIn, token: merchant } })
  // Publishes without the form, with no limits given; the kept token is still the merchant's.
  await officeGet('task.task/add', {
    shop_name: '老码头火锅',
    demand: '露出门头',
    brokerage: 10,
    end_time: '2099-12-31',
    tag: 1,
    ad_image: '',
  })
  pass(delays.review)
  kept.set('token', signedIn.token)
  await screen.getByRole('tab', { name: '商家任务' }).click()
  // Without limits the card says that any number may join, from the whole country. The pattern
  // leaves room for the dates in between.
  await expect.element(screen.getByRole('article').first()).toHaveTextContent(/美食 · 招募人数不限 · 全国[\d.\s-]*云剪$/)
  await signUpFor('老码头火锅', screen)
  await expect.element(screen.getByRole('button', { name: '等待发布' })).toBeVisible()
  // Anchored at both ends, so nothing but the demand may appear; what the merchant left out gets
  // no empty heading.
  await expect.element(screen.getByRole('region', { name: '发布要求' })).toHaveTextContent(/^发布要求 ?接单要求 ?露出门头$/)

  await fetch('/api/task.task/submit', { method: 'POST', body: new URLSearchParams({ token: signedIn.token, id: '607' }) })
  switchTab('pages/remy/remy')
  // A task without a fee promises no income, so the work handed in adds nothing to the wallet.
  await expect.element(screen.getByRole('region', { name: '我的钱包' })).toHaveTextContent(/¥0.00 ?预收入/)
  pass(delays.handling)
  await screen.getByRole('button', { name: '任务中心' }).click()
  await expect.element(screen.getByRole('article', { name: '老码头火锅' })).toHaveTextContent(/已完成/)
})

test('a tag that was chosen before the back office told its numbers stays the same', async () => {
  // Assigned inside the promise, whose callback runs at once; the exclamation mark tells the
  // compiler so.
  let tell!: (answer: object) => void
  // Holds back the answer with the tags until tell is called, so the choice is made while the
  // request is still open.
  const told = new Promise<object>(resolve => (tell = resolve))
  const { screen } = await openApp('pages/publishTask/publishTask', {
    stored: { ...signedIn, token: merchant, identity: '商家' },
    answers: { 'supplier/task.task/tags': () => told },
  })
  await screen.getByRole('button', { name: '请选择任务标签' }).click()
  await screen.getByRole('button', { name: '确定', exact: true }).click()
  const tag = screen.getByRole('button', { name: '任务标签' })
  await expect.element(tag).toHaveTextContent('美食')
  // 美食 is second here, with the number 2. A choice remembered as the first in the list would now
  // turn into 酒店.
  tell({ code: 1, data: ['酒店', '美食'].map((name, at) => ({ id: at + 1, name })) })
  await tag.click()
  // Seeing 酒店 proves that the new list has arrived; without this wait the last check could pass
  // too early.
  await expect.element(screen.getByRole('button', { name: '酒店' })).toBeVisible()
  await expect.element(tag).toHaveTextContent('美食')
})
