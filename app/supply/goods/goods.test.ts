/*
 * Runs the catalogue, the selection cart and the hot goods lists in a rendered app and checks both
 * what the screen shows and what the back end was asked. Each test opens one page with openApp,
 * where answers overrides single endpoints by name, and sentTo returns the requests sent to an
 * endpoint so far, oldest first. Request data is compared as text, so a page number is '1' and not
 * 1. Several answers change as they are used, by popping an array or by shrinking a list, so the
 * order of the steps within a test matters.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { lost, openApp, signedIn } from '../../../test/openApp'

/**
 * Page paths here, unlike the constants of the same names in goods.ts, which are the numbers 1 and
 * 2.
 */
const PARTNER = 'pages/live/supply/firstSupply'
const OWN = 'pages/live/supply/productSupply'
const jobList = 'user.ElectronicJob/jobList'

test('goods are narrowed by category, platform and search, and go from the selection into the shop', async () => {
  // What was deleted leaves the selection although nobody says so.
  const refusals = [{ code: 0, msg: '系统繁忙' }]
  // The first putProduct takes the only refusal; after that pop gives undefined and the second try
  // below succeeds.
  const answers = { 'product.ElectronicProduct/delCart': lost, 'supplier.supplier/putProduct': () => refusals.pop() }
  const { screen, sentTo } = await openApp(OWN, { stored: signedIn, answers })
  const tile = (name: string) => screen.getByRole('article').filter({ hasText: name })
  // Reads the latest request anew at each call, so it must be called after the screen has shown
  // the effect of a tap.
  const asked = () => sentTo(jobList).at(-1)!.data
  await expect.element(tile('明前龙井礼盒')).toBeVisible()
  expect(sentTo(jobList)[0]!.data).toMatchObject({ type: '2', platform: '', page: '1', list_rows: '10' })
  // Before a category is chosen the key is missing altogether, whereas an unchosen platform is
  // sent as an empty text.
  expect(asked()).not.toHaveProperty('category_id')

  await screen.getByRole('tab', { name: '零食' }).click()
  await expect.element(tile('海盐芝士脆')).toBeVisible()
  await screen.getByRole('button', { name: '筛选' }).click()
  await screen.getByRole('button', { name: '抖音' }).click()
  // Waiting until the tile has gone lets the narrowed request go out before asked() looks at the
  // latest one.
  await expect.element(tile('海盐芝士脆')).not.toBeInTheDocument()
  expect(asked()).toMatchObject({ category_id: '2', platform: 'dy' })
  await screen.getByPlaceholder('输入商品名称查询').fill('牛')
  // Filling the field alone doesn't search. The search starts with a keypress of code 13, Enter,
  // and bubbles lets a listener further up hear it too.
  await screen
    .getByPlaceholder('输入商品名称查询')
    .element()
    .dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13, bubbles: true }))
  await expect.element(tile('每日坚果')).not.toBeInTheDocument()
  expect(asked()).toMatchObject({ search: '牛', category_id: '2', platform: 'dy' })
  // Tapping the tab already chosen lists the category without the search, so 每日坚果 returns although
  // the field keeps its 牛.
  await screen.getByRole('tab', { name: '零食' }).click()
  await expect.element(tile('每日坚果')).toBeVisible()
  await expect.element(screen.getByPlaceholder('输入商品名称查询')).toHaveValue('牛')

  const add = tile('手工牛轧糖').getByRole('button', { name: '加选品车' })
  await expect.element(add).toBeVisible()
  // The bare element allows two clicks with nothing awaited between them, so the second comes
  // while addToSelection still holds the product in its adding set.
  const button = add.element() as HTMLElement
  button.click()
  button.click()
  await expect.element(tile('手工牛轧糖').getByText('已加选品车')).toBeVisible()
  await tile('内蒙古风干牛肉').getByRole('button', { name: '加选品车' }).click()
  // Three taps on two goods count as 2.
  const selection = screen.getByRole('button', { name: '2 选品车' })
  await expect.element(selection).toBeVisible()
  // It floats over the list, which ends above it.
  currentPage.value!.scroller!.scrollTop = 9999
  // The browser limits 9999 to the furthest scroll position, so the last tile is measured where
  // the list ends.
  const last = screen.getByRole('article').last().element()
  expect(last.getBoundingClientRect().bottom).toBeLessThan(selection.element().getBoundingClientRect().top)
  await selection.click()

  await screen.getByRole('button', { name: '一键添加商城' }).click()
  await expect.element(screen.getByText('请先选择商品', { exact: true })).toBeVisible()
  await screen.getByRole('checkbox', { name: '手工牛轧糖' }).click()
  const readings = () => sentTo('product.ElectronicProduct/getList').length
  // Taken before the tap, or the reading that follows the refusal might already be in the count.
  const before = readings()
  await screen.getByRole('button', { name: '一键添加商城' }).click()
  await expect.element(screen.getByText('系统繁忙')).toBeVisible()
  await expect.poll(readings).toBeGreaterThan(before)
  // No checkbox is tapped again: the mark on 手工牛轧糖 outlasts the refusal and the new reading.
  await screen.getByRole('button', { name: '一键添加商城' }).click()
  await expect.element(screen.getByText('添加成功!')).toBeVisible()
  await screen.getByRole('checkbox', { name: '全选' }).click()
  await screen.getByRole('button', { name: '删除' }).click()
  await expect.element(screen.getByText('选品车还是空的')).toBeVisible()
  // The first request is the refused one. Its ids are a JSON array of texts within a single field,
  // and hold only the marked product.
  expect(sentTo('supplier.supplier/putProduct')[0]!.data).toMatchObject({ ids: '["9005"]', type: '2' })

  await screen.getByRole('button', { name: '返回' }).click()
  // The catalogue below the cart has caught up: what went into the shop says so, and what was
  // deleted can be selected again.
  await expect.element(tile('手工牛轧糖').getByText('已加入商城')).toBeVisible()
  await expect.element(tile('内蒙古风干牛肉').getByRole('button', { name: '加选品车' })).toBeVisible()
})

const goodsInAll = (length: number) =>
  Array.from({ length }, (_, at) => ({ product_id: at + 1, product_name: `第${at + 1}件`, product_image: '' }))

test('a selection of more than a page is counted and listed whole', async () => {
  // The cart asks for 15 at a time, so 17 goods make a page of 15 and a page of 2.
  const selected = goodsInAll(17)
  const { screen } = await openApp(OWN, {
    stored: signedIn,
    answers: {
      'product.ElectronicProduct/getList': ({ data: { page } }) => ({
        code: 1,
        data: { data: page === '1' ? selected.slice(0, 15) : selected.slice(15), total: 17, last_page: 2 },
      }),
    },
  })
  // The 17 has to come from total, as the first page alone would give 15.
  await screen.getByRole('button', { name: '17 选品车' }).click()
  const last = screen.getByRole('checkbox', { name: '第15件' })
  await expect.element(last).toBeInTheDocument()
  // Scrolling to the end of the first page is what makes the list ask for the second.
  last.element().scrollIntoView()
  await expect.element(screen.getByRole('checkbox', { name: '第17件' })).toBeInTheDocument()
})

test('全选 also takes what later pages bring, but nothing that comes in place of deleted goods', async () => {
  // Five pages: four of 15 and a last one with goods 61 to 65. Deleting shortens this list, so the
  // same page number then brings other goods.
  let selected = goodsInAll(65)
  const { screen, sentTo } = await openApp('pages/live/supply/selectionvh?type=2', {
    stored: signedIn,
    answers: {
      'product.ElectronicProduct/getList': ({ data: { page } }) => ({
        code: 1,
        data: { data: selected.slice(Number(page) * 15 - 15, Number(page) * 15), last_page: Math.ceil(selected.length / 15) },
      }),
      // Deletes at once but holds back its answer. With goods 1 to 30 gone, 35 remain, and page 3,
      // asked for by the scrolling, is their slice from 30 to 45: goods 61 to 65. Only when 第65件
      // is on screen does the request fail, so the cart has to cope with a page that arrived in
      // the middle of a deletion.
      async 'product.ElectronicProduct/delCart'({ data }) {
        const ids = JSON.parse(String(data.productIds)) as string[]
        selected = selected.filter(({ product_id }) => !ids.includes(String(product_id)))
        // Another page comes before the answer is lost.
        box('第30件').element().scrollIntoView()
        await expect.element(box('第65件')).toBeInTheDocument()
        throw new TypeError('no answer')
      },
    },
  })
  // The delCart answer above uses this as well, which works because it runs only after the tap on
  // 删除, when box has its value.
  const box = (name: string) => screen.getByRole('checkbox', { name })
  await expect.element(box('第15件')).toBeInTheDocument()
  await box('全选').click()
  box('第15件').element().scrollIntoView()
  // 第30件 came with page 2, after the tap on 全选, and is marked all the same.
  await expect.element(box('第30件')).toBeChecked()
  await screen.getByRole('button', { name: '删除' }).click()
  // 第60件 comes from the reading after the failure and 第65件 from the one before it; neither may
  // inherit the mark of the deleted goods whose place it takes.
  for (const name of ['第60件', '第65件', '全选']) await expect.element(box(name)).not.toBeChecked()
  await screen.getByRole('button', { name: '删除' }).click()
  await expect.element(screen.getByText('请先选择商品!')).toBeVisible()
  // The second tap on 删除 found nothing marked and sent no request.
  expect(sentTo('product.ElectronicProduct/delCart')).toHaveLength(1)
})

test('what comes after all goods of a page were deleted is not marked, though the list was read in vain', async () => {
  // Once the deletion has cut the list below 65, page 1 answers with status 502 while the other
  // pages are still served.
  let selected = goodsInAll(65)
  const { screen } = await openApp('pages/live/supply/selectionvh?type=2', {
    stored: signedIn,
    answers: {
      'product.ElectronicProduct/getList': ({ data: { page } }) =>
        selected.length < 65 && page === '1'
          ? new Response('', { status: 502 })
          : { code: 1, data: { data: selected.slice(Number(page) * 15 - 15, Number(page) * 15), last_page: 5 } },
      'product.ElectronicProduct/delCart': () => ((selected = selected.slice(15)), { code: 1, data: null }),
    },
  })
  const box = (name: string) => screen.getByRole('checkbox', { name })
  await expect.element(box('第15件')).toBeInTheDocument()
  await box('全选').click()
  await screen.getByRole('button', { name: '删除' }).click()
  // With goods 1 to 15 gone, page 2 is the slice from 15 to 30 of what is left, which begins with
  // 第31件.
  await expect.element(box('第31件')).not.toBeChecked()
})

// State 0 has no entry in the refusals of selection.ts, so its button only has the default label
// and the user stays on the same page.
test.each([
  [-1, '前往成为商家', 'pages/reindex/my_doudian', { type: '1' }],
  [-2, '完善商家资料', 'pages/live/supply/supplychain', { type: '3' }],
  [0, '完善商家资料', PARTNER, {}],
])('a selection refused with %i leads to what the user lacks', async (state, button, path, query) => {
  // The refusal comes with code 1 and a state in its data, because addToSelection reads the state
  // only from an answer that commit lets through.
  const { screen } = await openApp(PARTNER, {
    stored: signedIn,
    answers: { 'product.ElectronicProduct/addCart': { code: 1, msg: '暂时不能选品', data: { state } } },
  })
  await screen.getByRole('button', { name: '加选品车' }).first().click()
  await expect.element(screen.getByText('暂时不能选品')).toBeVisible()
  await screen.getByRole('button', { name: button }).click()
  await expect.element(screen.getByText('暂时不能选品')).not.toBeInTheDocument()
  expect(currentPage.value).toMatchObject({ entry: { path }, query })
})

test('an iOS review sees goods without what they earn', async () => {
  const { screen } = await openApp(OWN, {
    phone: 'iPhone',
    stored: signedIn,
    answers: { 'settings/openPayStatus': { code: 1, data: true }, 'settings/checkIosUpdate': { code: 1, data: {} } },
  })
  // Two prices on screen prove that goods are listed; without this wait the two absences below
  // would also hold on a page still loading.
  await expect.element(screen.getByText('到手价').nth(1)).toBeVisible()
  await expect.element(screen.getByText('佣金比例')).not.toBeInTheDocument()
  await expect.element(screen.getByText('我是供应链')).not.toBeInTheDocument()
})

test('goods that sell well go on until a page is empty, where nobody tells how many they are', async () => {
  const page = (...ids: number[]) => ({ code: 1, data: { data: ids.map(product_id => ({ product_id, product_name: '龙井' })) } })
  // pop takes from the end, so three goods come first, then one, then none. None of the answers
  // has a total or a last_page, which leaves the empty page as the only sign of the end.
  const pages = [page(), page(4), page(1, 2, 3)]
  const { screen } = await openApp('pages/live/supply/direcon', { stored: signedIn, answers: { [jobList]: () => pages.pop() } })
  await expect.poll(() => screen.getByRole('button', { name: '龙井' }).elements()).toHaveLength(4)
})

// The first two pages get type and brand as props from pages.ts, while the screen page works them
// out of its query: screen=0 asks for bonus and screen=7 for high.
test.each([
  ['pages/live/supply/direcon', { type: '1', brand_type: '1' }],
  ['pages/live/supply/popularonzubo', { type: '2', brand_type: '2' }],
  ['pages/live/supply/screen?type=1&screen=0', { type: '1', brand_type: 'bonus' }],
  ['pages/live/supply/screen?type=2&screen=7', { type: '2', brand_type: 'high' }],
])('%s lists its kind of goods and leads to their job', async (path, query) => {
  const { screen, sentTo } = await openApp(path, { stored: signedIn })
  // The kinds list different goods, so whichever of these names comes first will do.
  const first = screen.getByRole('button', { name: /桂花乌龙茶包|明前龙井礼盒|海盐芝士脆|手工牛轧糖/ })
  await expect.element(first.first()).toBeVisible()
  expect(sentTo(jobList)[0]!.data).toMatchObject({ ...query, category_id: '0', row: '10' })
  await first.first().click()
  expect(currentPage.value).toMatchObject({ entry: { path: 'pages/live/supply/goodsDetails' } })
  // In this back end a job's id is its product's id plus 10000, so product 9005 would go with job
  // 19005. Both are made numbers first, since adding to a text would append digits.
  expect(Number(currentPage.value!.query.job_id)).toBe(Number(currentPage.value!.query.product_id) + 10_000)
})
