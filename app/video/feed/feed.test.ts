import { expect, test } from 'vitest'
import { openApp, signedIn } from '../../../test/openApp'
import { startUpSkills } from '../../shell/cloud/videos'

const FEED = 'pages/vdplay/indexapp'

async function openFeed(query = '') {
  const app = await openApp(FEED + query, { stored: signedIn })
  const tap = (name: string) => app.screen.getByRole('button', { name, exact: true }).first().click()
  const asked = () =>
    app
      .sentTo('cloud/show')
      .filter(({ data }) => ['play/list', 'play/search'].includes(data.action!))
      .map(({ data }) => data.data as unknown as Record<string, unknown>)
  return { ...app, tap, asked }
}

test('the feed of small businesses is narrowed by class and searched', async () => {
  const { screen, tap, asked } = await openFeed('?preneurship=1&pid=7')
  const shown = (name: RegExp) => expect.element(screen.getByRole('region', { name })).toBeInViewport()
  await shown(/早餐摊/)
  expect(asked()[0]).toMatchObject({ pageindex: 0, skill: startUpSkills })
  await tap('奶茶')
  await shown(/奶茶小店/)
  await tap('搜索')
  await screen.getByRole('searchbox').fill('火锅')
  ;(screen.getByRole('searchbox').element() as HTMLInputElement).form!.requestSubmit()
  await shown(/火锅探店/)
  await tap('取消')
  await shown(/奶茶小店/)
})

test.each([
  ['731004', /通勤穿搭/],
  // Newer videos have moved it on to another page.
  ['731020', /一个人做播客/],
])('the video %s of a shared link comes first', async (VID, name) => {
  const { screen } = await openFeed(`?pageindex=0&VID=${VID}`)
  await expect.element(screen.getByRole('region', { name })).toBeInViewport()
})

test('no more skills are chosen than are allowed, and the user reads why', async () => {
  const { screen } = await openApp('pages/vdplay/add-release-skill?num=1&data=吉他', { stored: signedIn })
  await screen.getByRole('button', { name: '美食探店' }).click()
  await expect.element(screen.getByText('最多只能选择 1 个标签')).toBeVisible()
  await expect.element(screen.getByText(/已选1个/)).toBeVisible()
})

test('a gift is paid in coins and counts for the video; who has too few is offered more', async () => {
  const { screen, tap, sentTo } = await openFeed('?pid=7')
  await tap('拜师')
  await expect.element(screen.getByText('余额：3260 金币')).toBeVisible()
  await tap('赠送跑车')
  await expect.element(screen.getByRole('button', { name: '拜师' }).first()).toHaveTextContent('10')
  await tap('拜师')
  await expect.element(screen.getByText('余额：3250 金币')).toBeVisible()
  await screen.getByRole('button', { name: /城堡/ }).click()
  await tap('赠送城堡')
  await expect.element(screen.getByText('金币余额不足')).toBeVisible()
  await screen.getByRole('button', { name: '充值', exact: true }).last().click()
  await expect.element(screen.getByText('立即充值')).toBeVisible()
  expect(sentTo('gift.gift/send')).toHaveLength(1)
})

test('a video shows the goods that it sells, and the feed is narrowed to chosen skills', async () => {
  const { screen, tap, asked } = await openFeed('?pid=7&VID=731000')
  await tap('购买')
  await expect.element(screen.getByRole('heading', { name: '明前龙井礼盒' })).toBeVisible()
  await expect.element(screen.getByText('视频相关第 2 个商品')).toBeVisible()
  await tap('关闭')
  await tap('技能')
  await screen.getByRole('button', { name: '吉他' }).click()
  await tap('确定')
  await expect.element(screen.getByRole('region', { name: /吉他弹唱/ })).toBeInViewport()
  // The next page may have been asked for as well.
  expect(asked()).toContainEqual(expect.objectContaining({ pageindex: 0, skill: ['吉他'] }))
  await tap('不再筛选技能')
  await expect.element(screen.getByRole('region', { name: /火锅探店|咖啡馆/ }).first()).toBeInTheDocument()
  expect(asked().at(-1)).toMatchObject({ skill: [] })
})
