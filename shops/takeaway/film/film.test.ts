/*
 * Drives the film pages of the takeaway shop in a browser, checking both what the screen shows and
 * which requests went out. A test opens a page by its path with stored state and can give its own
 * answers for single routes; sentTo then lists the requests of a route in the order they were
 * made. Steps within a test build on each other, so a later check often rests on a seat, a city or
 * a query chosen earlier. Some answers are promises that the test settles by hand, to fix what the
 * user does before they arrive.
 */
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { currentPage, back } from '../../../host/stack'
import { codeOn } from '../../../test/codeOn'
import { lost } from '../../../test/phone'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { go } from '../../template/core/router'
import type { RouteName } from '../../template/core/routes'

/**
 * The film store lays this over its start values, so the fields left out keep their defaults. As
 * cityId is set, cityId() in the store has no need to find a city first.
 */
const stored = {
  ...signedInAtShops,
  filmstore: { filmarea: { cityId: 1, regionName: '杭州', pinYin: 'hang zhou' }, filmId: 501 },
}
/**
 * A function rather than a value, so that expect.poll reads the current page anew at each try.
 */
const path = () => currentPage.value!.entry.path

test('from the film tab to the cashier, and to the tickets', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/index/movieticket', { stored })
  await expect.element(screen.getByText('深空来信')).toBeVisible()
  await screen.getByRole('tab', { name: '附近影院' }).click()
  await screen.getByRole('button', { name: '西湖区店' }).click()
  await screen.getByRole('button', { name: '山海之间' }).click()
  await screen.getByRole('button', { name: '购票' }).first().click()

  await screen.getByRole('button', { name: '2人' }).click()
  // Kept so that the very same show can be opened again once its seats are sold.
  const show = currentPage.value!.query
  const seats = screen.getByRole('button', { pressed: true })
  // The labels are read as strings now, since the locator would find other buttons as soon as the
  // choice changes.
  const [left, right] = seats.elements().map(seat => seat.getAttribute('aria-label')!) as [string, string]
  // Chosen anew, the left one comes last.
  await screen.getByRole('button', { name: `取消${left}` }).click()
  // Without exact, a name also matches as a part of longer ones: 1座 would be found in 11座 as well.
  await screen.getByRole('button', { name: left, exact: true }).click()
  await screen.getByRole('button', { name: '确认座位' }).click()

  await expect.element(screen.getByText('山海之间 2张')).toBeVisible()
  // Seats are sent in the order they were chosen, so the right one leads. The ids are parted by a
  // comma in seat and by a bar in seatNo. The film is the one picked in the cinema, 502, and not
  // the stored 501.
  expect(sentTo('film.preOrder')[0]!.data).toMatchObject({
    seat: `${right},${left}`,
    seatNo: `${right}|${left}`,
    filmId: '502',
    num: '2',
  })
  await screen.getByRole('checkbox', { name: '同意' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.poll(path).toBe('pages/pay/index')
  // The order number serves twice below: to open the cashier again and to work out the code on the
  // ticket.
  const { orderSN } = currentPage.value!.query

  // Seats, order and cashier took the cinema's place one after the other.
  back()
  await expect.poll(path).toBe('pages/film/cinema')
  back()
  await expect.element(screen.getByRole('tab', { name: '正在热映' })).toHaveAttribute('aria-selected', 'true')
  // The show is loaded anew, and the seat just ordered is now a picture labelled as sold instead
  // of a button that can be pressed.
  go('/pages/film/seat', show)
  await expect.element(screen.getByRole('img', { name: `${left}，已售` })).toBeInTheDocument()

  go('/pages/pay/index', { orderSN })
  // The pay service's ways, of which there are three, take the place of the shop's.
  await expect.poll(() => screen.getByRole('radio').elements()).toHaveLength(3)
  // Only safe to press after the wait above, as a radio pressed sooner might be one that is about
  // to be replaced.
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '查看订单' }).click()
  await screen.getByRole('button', { name: '山海之间' }).click()
  await expect.element(screen.getByText(/^影票座位：.*厅/)).toBeVisible()
  // The last six characters of the order number with a 2 behind them: an order ending in 123456
  // gives 1234562. The same code must stand as text and be read from the last picture.
  const code = `${orderSN!.slice(-6)}2`
  await expect.element(screen.getByText(code, { exact: true })).toBeInTheDocument()
  expect(await codeOn(screen.getByRole('img', { name: '核销码' }).last())).toBe(code)
  // They were sold as final.
  await expect.element(screen.getByRole('button', { name: '申请退款' })).not.toBeInTheDocument()

  // Tickets are no takeaway.
  go('/pages/order/takeawayOrder/list')
  // Gives undefined while the page has no scroller yet, which makes the poll below try again.
  const takeaways = () => currentPage.value!.scroller?.textContent
  // Waits for either a total or the note that there are no orders. Without this the next check
  // would pass on a list that is still loading.
  await expect.poll(takeaways).toMatch(/合计|暂无订单/)
  expect(takeaways()).not.toContain('山海之间')
  go('/pages/index/user')
  await expect.element(screen.getByRole('button', { name: '待使用' })).toHaveTextContent('2待使用')
  await expect.element(screen.getByRole('button', { name: '进行中' })).toHaveTextContent('1进行中')
})

// The stored city has cinemas, so the message comes from the film and not from a missing city.
test('a film that is still to come has no shows', async () => {
  const { screen } = await openShop('takeaway', 'pages/index/movieticket', { stored })
  await screen.getByRole('tab', { name: '即将上映' }).click()
  await screen.getByRole('button', { name: '雨后的晴天' }).click()
  await expect.element(screen.getByText('本城近期没有场次')).toBeVisible()
})

test('the days of a film that did not arrive come with its cinemas, once these are asked for again', async () => {
  let isOffline = true
  // Asked at each request, so turning isOffline lets the retry through. An undefined answer leaves
  // the request to the usual one, which is how the cinemas appear below.
  const answer = () => (isOffline ? lost : undefined)
  const { screen, sentTo } = await openShop('takeaway', 'pages/film/shadowticket?filmId=503', {
    stored: signedInAtShops,
    answers: { 'film.getshowdata': answer, 'film.getShowList': answer },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  isOffline = false
  await again.click()
  await expect.element(screen.getByRole('tab', { selected: true })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '西湖区店' })).toBeVisible()
  // The field named data inside the request is the day. The first request had none to send because
  // the days were lost too; the retry loads them first and then asks for the cinemas of a day.
  expect(sentTo('film.getShowList').map(({ data }) => !!data.data)).toEqual([false, true])
})

test('a film that was searched for leads to the cinemas of a day, which show it first', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/film/search?prompt=搜影片', { stored: signedInAtShops })
  const field = screen.getByRole('searchbox')
  const search = screen.getByRole('button', { name: '搜索' })
  await field.fill('没有的片')
  await search.click()
  await expect.element(screen.getByText('没有找到相关影片')).toBeVisible()
  await field.fill('小镇')
  await search.click()
  await screen.getByRole('button', { name: '小镇侦探' }).click()

  await screen.getByRole('tab', { name: '后天' }).click()
  await screen.getByRole('button', { name: '区域' }).click()
  await screen.getByRole('button', { name: '西湖区', exact: true }).click()
  await expect.element(screen.getByRole('button', { name: '滨江区店' })).not.toBeInTheDocument()
  // The filter button bears the name of the chosen area in place of 区域, so it has to be found by
  // that name to open it again. Being exact keeps the cinema 西湖区店 out.
  await screen.getByRole('button', { name: '西湖区', exact: true }).first().click()
  await screen.getByRole('button', { name: '不限' }).click()
  await expect.element(screen.getByRole('button', { name: '滨江区店' })).toBeVisible()
  // The day of the latest request, which must be handed on to the cinema's page together with the
  // film.
  const day = sentTo('film.getShowList').at(-1)!.data.data
  // One request each for the opening, the day, the area and its removal. Here 不限 is sent as no
  // area at all, while film.getCinema gets the word itself.
  expect(sentTo('film.getShowList').map(({ data }) => data.area)).toEqual([undefined, undefined, '西湖区', undefined])

  await screen.getByRole('button', { name: '滨江区店' }).click()
  await expect.element(screen.getByRole('heading', { name: '小镇侦探' })).toBeVisible()
  // The list is empty until the page has asked, hence the optional access within the poll.
  await expect.poll(() => sentTo('film.getScheduleList').at(-1)?.data).toMatchObject({ filmId: '503', date: day })
})

test('cinemas are searched for in the whole city, and stay while a search fails', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/film/search?prompt=搜影院', {
    stored,
    answers: {
      'film.getCinema': ({ data }) =>
        data.title === '西湖' ? { error: 0, data: [{ cinemaId: 1, cinemaName: '西湖影城' }] } : { error: 1, msg: '请稍后再试' },
    },
  })
  // The order matters: the search that works has to come first, so that there is a result for the
  // failing one to leave in place.
  for (const [title, shown] of [
    ['西湖', '西湖影城'],
    ['滨江', '请稍后再试'],
  ] as const) {
    await screen.getByRole('searchbox').fill(title)
    await screen.getByRole('button', { name: '搜索' }).click()
    await expect.element(screen.getByText(shown)).toBeVisible()
  }
  await expect.element(screen.getByText('西湖影城')).toBeVisible()
  // The stored city goes along, and the area is the one that narrows nothing.
  expect(sentTo('film.getCinema')[0]!.data).toMatchObject({ cityId: 1, title: '西湖', areaName: '不限' })
})

test('a city and an area narrow the cinemas, and a new city forgets the area', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/film/cinema', { stored })
  await screen.getByRole('button', { name: '品牌' }).click()
  await screen.getByRole('button', { name: '所有品牌' }).click()
  await screen.getByRole('button', { name: '杭州' }).click()
  // A locator looks its element up at each use, so this one still works when the dialog is opened
  // a second time.
  const list = screen.getByRole('dialog', { name: '选择城市' })
  // Cities are found by their name and by their pinyin, even when a syllable is unfinished: "shang
  // h" is the beginning of "shang hai".
  for (const typed of ['上', 'shang h']) {
    await list.getByRole('searchbox').fill(typed)
    await expect.element(list.getByText('北京')).not.toBeInTheDocument()
    await expect.element(list.getByRole('button', { name: '上海' })).toBeVisible()
  }
  await list.getByRole('searchbox').fill('')
  // The same city can be listed more than once, under the hot ones and under its letter, so the
  // first is taken.
  await list.getByRole('button', { name: '上海' }).first().click()

  await expect.element(screen.getByRole('button', { name: '静安区店' })).toBeVisible()
  await screen.getByRole('button', { name: '区域' }).click()
  await screen.getByRole('button', { name: '静安区', exact: true }).click()
  await expect.element(screen.getByRole('button', { name: '黄浦区店' })).not.toBeInTheDocument()
  // The brand chosen under the former city is forgotten as well, so the filter shows its plain
  // name again.
  await expect.element(screen.getByRole('button', { name: '品牌', exact: true })).toBeVisible()
  await screen.getByRole('button', { name: '上海' }).click()
  await list.getByRole('button', { name: '北京' }).first().click()
  await expect.element(screen.getByRole('button', { name: '东城区店' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '区域' })).toBeVisible()
  // In order: the opening, all brands (which sends an empty area), 上海, its area 静安区, and 北京. The
  // last has 不限 again because the area belonged to the city before.
  expect(sentTo('film.getCinema').map(({ data }) => data.areaName)).toEqual(['不限', '', '不限', '静安区', '不限'])
  // The store writes at once on every change, so the storage can be read without waiting. Choosing
  // a city also sets the place back to the fixed one, which is why these degrees are stored.
  expect(JSON.parse(localStorage.getItem('filmstore')!)).toMatchObject({
    filmarea: { regionName: '北京' },
    latandlon: { longitude: '120.26457', latitude: '30.18534' },
  })
})

test('a city chosen while the nearest is looked for stays', async () => {
  // Does nothing until the request for the city is made; from then on it settles that request with
  // the usual answer.
  let answerLate = () => {}
  const { screen } = await openShop('takeaway', 'pages/index/movieticket', {
    stored,
    answers: { 'film.getCity': () => new Promise(done => (answerLate = () => done(undefined))) },
  })
  await screen.getByRole('button', { name: '杭州' }).click()
  await screen.getByRole('dialog', { name: '选择城市' }).getByRole('button', { name: '上海' }).first().click()
  // Has to come after the choice. findCity remembers the city from before its request and sets the
  // answer only if that is still the same object, so 上海 stays.
  answerLate()
  await expect.element(screen.getByText('深空来信')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '上海' })).toBeVisible()
})

test('the shows are those of the film in front, however late others come', async () => {
  let answerLate = () => {}
  // The hall's name serves as the show's id too. One price is a string and the other a number, and
  // both must be shown with two decimals: 35.5 as ¥35.50 and 48 as ¥48.00.
  const show = (hallName: string) => ({ error: 0, data: [{ showId: hallName, hallName, upPrice: '35.5', netPrice: 48 }] })
  const { screen, sentTo } = await openShop('takeaway', 'pages/film/cinemadetail?cinemaId=7022&statefilmId=503', {
    stored,
    answers: {
      'film.getMovieDate': {
        error: 0,
        data: [
          { date: '2027-03-01', title: '周一' },
          { date: '2027-03-02', title: '周二' },
        ],
      },
      'film.getScheduleList': ({ data }) =>
        data.filmId === '503' ? new Promise(done => (answerLate = () => done(show('小厅')))) : show('大厅'),
    },
  })
  await expect.element(screen.getByRole('heading', { name: '小镇侦探' })).toBeVisible()
  // Makes sure that the request for film 503 is on its way and held back before another film is
  // chosen; otherwise nothing could arrive late.
  await expect.poll(() => sentTo('film.getScheduleList')).toHaveLength(1)
  await screen.getByRole('button', { name: '山海之间' }).click()
  await expect.element(screen.getByRole('button', { name: '大厅' })).toHaveTextContent('¥35.50 门市价¥48.00')
  await screen.getByRole('tab', { name: '周二' }).click()
  await expect.poll(() => sentTo('film.getScheduleList').at(-1)!.data).toMatchObject({ filmId: '502', date: '2027-03-02' })
  // Pressing the day that is already chosen asks for its shows again, so exactly one more request
  // is expected.
  const asked = sentTo('film.getScheduleList').length
  await screen.getByRole('tab', { name: '周二' }).click()
  await expect.poll(() => sentTo('film.getScheduleList')).toHaveLength(asked + 1)
  await expect.element(screen.getByText('大厅')).toBeVisible()
  answerLate()
  // Gives the late answer time to reach the page. The check below would otherwise pass before 小厅
  // had a chance to replace 大厅.
  await new Promise(done => setTimeout(done, 100))
  await expect.element(screen.getByText('大厅')).toBeVisible()
})

test('a cinema without the film that was looked for says so', async () => {
  const { screen } = await openShop('takeaway', 'pages/film/cinemadetail?cinemaId=7022&statefilmId=999', { stored })
  await expect.element(screen.getByText('该影院暂未放映您选的影片，看看其他影片吧')).toBeVisible()
})

// Each row names a page, the route whose answer has gaps, the data of that answer, and a text
// which shows that the page was drawn all the same.
test.each<[string, RouteName, object, string]>([
  ['seat?showId=1', 'film.getSeat', { seatData: null }, '暂无座位'],
  [
    'cinemadetail?cinemaId=7022',
    'film.getScheduleList',
    [{ showId: '1', hallName: '大厅', upPrice: '', netPrice: null }],
    '大厅',
  ],
])('%s stands with gaps in its record', async (page, route, data, text) => {
  const { screen } = await openShop('takeaway', `pages/film/${page}`, { stored, answers: { [route]: { error: 0, data } } })
  await expect.element(screen.getByText(text)).toBeVisible()
  // Read once and not retried, so it must follow the wait for the text. A missing price leaves out
  // the currency sign too, instead of showing an empty or broken amount.
  expect(document.body.innerText).not.toMatch(/¥|undefined|NaN/)
})

/**
 * A free seat in row 1. The number is its column and goes into its id and label as well, so
 * seat(2) is s2 and 2座.
 */
const seat = (number: number) => ({
  rowNo: '1',
  columnNo: String(number),
  seatId: `s${number}`,
  seatNo: `${number}座`,
  price: '30',
  status: 'N',
})

test('fingers choose as many seats as an order takes, and move the map without choosing', async () => {
  let comes = () => {}
  const seats = { error: 0, data: { seatData: { seats: [1, 2, 3, 4].map(seat), restrictions: 2 } } }
  // A promise runs its function at once, so comes is already the real one before the page opens.
  const answer = new Promise(done => (comes = () => done(seats)))
  const { screen } = await openShop('takeaway', 'pages/film/seat?showId=1', { stored, answers: { 'film.getSeat': () => answer } })
  // Nobody knows yet whether there are any.
  await expect.element(screen.getByRole('button', { name: '4人' })).toBeDisabled()
  comes()
  await screen.getByRole('button', { name: '请选座位' }).click()
  await expect.element(screen.getByText('请先选择座位')).toBeVisible()
  // The order takes two seats, so the third press is refused with a message, and the first two
  // stay chosen.
  for (const name of ['1座', '4座', '2座']) await screen.getByRole('button', { name, exact: true }).click()
  await expect.element(screen.getByText('单次最高购买2张票!')).toBeVisible()
  const chosen = screen.getByRole('button', { pressed: true })
  expect(chosen.elements().map(button => button.ariaLabel)).toEqual(['1座', '4座'])

  await screen.getByRole('button', { name: '放大' }).click()
  const button = screen.getByRole('button', { name: '2座', exact: true }).element()
  // Measured once. All pointer positions below count from here, even after the map has moved the
  // button away.
  const { left, top } = button.getBoundingClientRect()
  const at = (type: string, x: number, pointerId = 1) =>
    button.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId, clientX: left + x, clientY: top }))
  at('pointerdown', 0)
  at('pointermove', 20)
  at('pointermove', 60)
  at('pointerup', 60)
  // Browsers send a click after a finger is lifted, with a detail of 1 for a single press. After a
  // drag it must not count as choosing the seat.
  button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }))
  await expect.poll(() => button.getBoundingClientRect().left).toBeGreaterThan(left + 30)
  expect(chosen.elements()).toHaveLength(2)

  // Two fingers that hold on to a place leave the map there, however fast they go.
  const before = button.getBoundingClientRect().left
  at('pointerdown', 0, 1)
  at('pointerdown', 40, 2)
  // The fingers start 40 apart and go to -10 and 50, which is 60 apart, then back to 0 and 40,
  // twice. The point between them stays at 20 and the last distance equals the first, so the map
  // should end where it was.
  for (const wide of [10, 0, 10, 0]) {
    at('pointermove', -wide, 1)
    at('pointermove', 40 + wide, 2)
  }
  at('pointerup', 0, 1)
  at('pointerup', 40, 2)
  // Vue writes the last position to the page only with its next update, so measuring sooner would
  // give an old place.
  await nextTick()
  expect(Math.abs(button.getBoundingClientRect().left - before)).toBeLessThan(20)

  await expect.element(screen.getByRole('button', { name: '取消1座' })).toHaveTextContent('¥30元')
  for (const name of ['取消1座', '取消4座']) await screen.getByRole('button', { name }).click()
  // With an empty column at each side the row is six wide, and only the four places from index 1
  // hold four free seats. Their middle, 1 + 2 = 3, is also that of the row.
  await screen.getByRole('button', { name: '4人' }).click()
  expect(chosen.elements()).toHaveLength(4)
})

test('whose seats somebody else has taken chooses others of the same show', async () => {
  const { screen } = await openShop('takeaway', 'pages/film/seat?showId=1&cinemaId=7022&hallName=大厅', {
    stored,
    answers: {
      'film.getSeat': { error: 0, data: { seatData: { seats: [1, 2, 3].map(seat) } } },
      'film.preOrder': { error: 1, msg: '座位已被选走' },
    },
  })
  const show = currentPage.value!.query
  await screen.getByRole('button', { name: '2座' }).click()
  await screen.getByRole('button', { name: '确认座位' }).click()
  await screen.getByRole('button', { name: '重新选座' }).click()
  await expect.element(screen.getByRole('button', { name: '2座' })).toBeVisible()
  // The way back carries the whole query, cinema and hall name included, and not just the show's
  // id.
  expect(currentPage.value!.query).toEqual(show)
})

/**
 * One way to pay, used under different keys. Its pay_price is the 60 that the first test below
 * waits for.
 */
const way = { title: '', sub_title: '', price: '30', discounts: '5', pay_price: '60', discounts_price: '10' }

test('an order that was not prepared can be prepared again, and is bought in the one way that there is', async () => {
  // Read at each request, so the retry succeeds without opening the page anew.
  let works = false
  const { screen, sentTo } = await openShop('takeaway', 'pages/film/filmorders?showId=1', {
    stored,
    answers: {
      'film.preOrder': () =>
        works
          ? { error: 0, data: { film: { name: '', num: 2, service: [] }, pay: { fast: way }, notice: {}, order_sn: 'P1' } }
          : { error: 1, msg: '系统繁忙' },
      'film.orderCreate': { error: 1, msg: '座位已被选走' },
    },
  })
  const pay = screen.getByRole('button', { name: '立即支付' })
  await expect.element(screen.getByLabelText('影票订单').getByText('系统繁忙')).toBeVisible()
  await expect.element(pay).toBeDisabled()
  works = true
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByText('60')).toBeVisible()
  await screen.getByRole('checkbox', { name: '同意' }).click()
  await pay.click()
  // The record offers only fast, so that is sent without a choice by the user. The next test
  // offers on as well, and there on is sent.
  await expect.poll(() => sentTo('film.orderCreate').map(({ data }) => data.orderType)).toEqual(['fast'])
})

test('an order needs a phone number and an agreement', async () => {
  let refuse = () => {}
  const { screen, sentTo } = await openShop('takeaway', 'pages/film/filmorders?showId=1', {
    stored,
    answers: {
      'film.preOrder': {
        error: 0,
        data: { film: { name: '山海之间', num: 2, service: [] }, pay: { on: way, fast: way }, notice: {}, order_sn: 'P1' },
      },
      'film.orderCreate': () => new Promise(done => (refuse = () => done({ error: 1, msg: '座位已被选走' }))),
    },
  })
  const pay = screen.getByRole('button', { name: '立即支付' })
  await screen.getByRole('button', { name: '手机号仅用于生成订单' }).click()
  const field = screen.getByRole('textbox', { name: '请输入你更改的手机号' })
  // The first has the right length and differs from the accepted number below only in its second
  // and third digits; the other is one digit short.
  for (const number of ['16600000001', '1380000000']) {
    await field.fill(number)
    await screen.getByRole('button', { name: '确定' }).click()
    await pay.click()
    await expect.element(screen.getByText('手机号格式不对!')).toBeVisible()
    // Opens the dialog again for the next round, and after the last round for the number filled in
    // below.
    await screen.getByRole('button', { name: '手机号仅用于生成订单' }).click()
  }
  // What was typed holds even when the dialog is left with 取消: this is the number found in the
  // request at the end.
  await field.fill('19900000001')
  await screen.getByRole('button', { name: '取消' }).click()

  const accept = screen.getByRole('switch')
  // The first press turns the switch on. The second asks before turning it off, and 考虑一下 leaves it
  // on, hence the acceptChangeSeat of 1 below.
  await accept.click()
  await accept.click()
  await screen.getByRole('button', { name: '考虑一下' }).click()
  await expect.element(accept).toBeChecked()

  await pay.click()
  await screen.getByRole('checkbox', { name: '我同意购票须知' }).click()
  // Ticking the agreement alone must not order anything; only the button in the next step does.
  expect(sentTo('film.orderCreate')).toEqual([])
  await screen.getByRole('button', { name: '立即付款' }).click()
  await expect.poll(() => sentTo('film.orderCreate')).toHaveLength(1)
  // The tickets go to the number that was sent.
  expect(screen.getByText('手机号仅用于生成订单').element().closest('[inert]')).not.toBeNull()
  // This refuses the order only because the request was waited for above; before that, refuse does
  // nothing.
  refuse()
  await expect.element(screen.getByText('座位已被选走')).toBeVisible()
  expect(sentTo('film.orderCreate').map(({ data }) => data)).toEqual([
    { orderType: 'on', reservedPhone: '19900000001', acceptChangeSeat: 1, order_sn: 'P1' },
  ])
  expect(path()).toBe('pages/film/filmorders')
  await expect.element(screen.getByRole('button', { name: '重新选座' })).toBeInTheDocument()
})
