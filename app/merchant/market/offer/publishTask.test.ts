import { expect, test } from 'vitest'
import { delays, pass } from '../../../../backend/world/clock'
import { open } from '../../../../host/navigate'
import { currentPage, switchTab } from '../../../../host/stack'
import { openApp, signedIn } from '../../../../test/openApp'
import { watchOutside } from '../../../../test/outside'
import { signUpFor } from '../../../../test/signUpFor'

const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'ad.svg', { type: 'image/svg+xml' })

test('a merchant publishes a task with region, place, dates and a picture, which an influencer takes, hands in and has accepted', async () => {
  const { screen, sentTo } = await openApp('pages/publishTask/publishTask', { stored: { ...signedIn, identity: '商家' } })
  const send = screen.getByRole('button', { name: '发布任务' })
  const confirm = () => screen.getByRole('button', { name: '确定', exact: true }).click()
  await send.click()
  await expect.element(screen.getByText('请上传活动图片')).toBeVisible()
  expect(sentTo('supplier/task.task/add')).toEqual([])

  const texts = {
    请输入店铺名称: '老码头火锅',
    请输入活动标题: '双人餐探店',
    请输入抖音门店POI: '6601230917',
    请输入商家优势: '地铁口\n停车免费',
    请输入活动佣金比例: '12.5',
    请输入接单要求: '露出门头',
    请输入注意事项: '保留七天',
    请输入联系人姓名: '陈店长',
    请输入联系人电话: '13900000008',
  }
  for (const [placeholder, text] of Object.entries(texts)) await screen.getByPlaceholder(placeholder).fill(text)
  await screen.getByLabelText('上传图片').upload(picture)
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()

  await screen.getByRole('button', { name: '请选择店铺地址' }).click()
  await confirm()
  await expect.element(screen.getByText('请选择店铺地址')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '请选择店铺位置' }).click()
  await expect.element(screen.getByPlaceholder('请输入街道和门牌号')).toHaveValue('浙江省杭州市萧山区')
  await screen.getByPlaceholder('请输入街道和门牌号').fill('浙江省杭州市萧山区市心中路68号')
  await confirm()
  await screen.getByRole('button', { name: '请选择活动开始时间和结束时间' }).click()
  await screen.getByRole('button', { name: '下个月' }).click()
  for (const day of ['-20', '-12']) await screen.getByRole('button', { name: day }).click()
  await screen.getByRole('button', { name: '确定日期' }).click()
  await screen.getByRole('button', { name: '请选择任务标签' }).click()
  await confirm()

  await screen.getByText('接单限制').click()
  await screen.getByRole('button', { name: '达人等级限制' }).click()
  await confirm()
  await screen.getByPlaceholder('任务次数').fill('5')
  await screen.getByPlaceholder('达人佣金').fill('60')
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('LV0，5次，¥60')).toBeVisible()

  await send.click()
  await expect.poll(() => currentPage.value!.entry.path).not.toBe('pages/publishTask/publishTask')
  const { data } = sentTo('supplier/task.task/add')[0]!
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
  expect(data.begin_time).toMatch(/-12$/)
  expect(data.end_time).toMatch(/-20$/)
  // A picture in a chat brings the merchant's cookie along, but not the app's header.
  const forged = await fetch('/index.php/supplier/task.task/add?title=x')
  expect(await forged.json()).toMatchObject({ code: -1 })

  pass(delays.review)
  open('pages/live/liveTask', { task_type: 3 })
  await screen.getByRole('tab', { name: '商家任务' }).click()
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  await signUpFor('老码头火锅', screen)
  await press('等待发布')
  await screen.getByLabelText('上传视频').upload(new File(['film'], 'work.mp4', { type: 'video/mp4' }))
  await expect.element(screen.getByRole('button', { name: '删除' })).toBeVisible()
  const opened = watchOutside()
  await press('发布作品')
  await press('上传')
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  await fetch(String(opened.mock.calls[0]![0]), { method: 'POST' })
  pass(delays.handling)
  switchTab('pages/remy/remy')
  await press('任务中心')
  await expect.element(screen.getByRole('article', { name: '老码头火锅' })).toHaveTextContent(/已完成/)
})
