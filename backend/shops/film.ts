/*
 * Plays a film supplier for the takeaway shop, from the choice of a city to paid tickets. Films
 * and cinemas are built when the module loads; shows and sold seats are never stored but worked
 * out from ids, so the same show comes out the same each time. A purchase goes from film.getSeat
 * to film.preOrder, which prices the seats without holding them, and then to film.orderCreate,
 * which takes them and adds an order. Only the seats taken and the pre-orders are kept, in memory,
 * for each call of film.
 */
import dayjs from 'dayjs'
import { asked, dateOf, need, yuan } from '../kit.ts'
import { picture, qrPicture, type PictureKind } from '../outside/pictures.ts'
import { daysAgo } from '../world/clock.ts'
import { regionData } from '../world/regions.ts'
import { ok, refused, withId, type Answers, type Shop } from './kit.ts'

/** Title, colour of the poster, director, cast, kinds, minutes, and the score of those that have started. */
const filmRows: [string, PictureKind, string, string, string, number, string?][] = [
  ['深空来信', 'scene', '沈一舟', '顾南、林听雨、贺征', '科幻 / 剧情', 128, '9.2'],
  ['山海之间', 'goods', '程远山', '陆鸣、许安然', '动画 / 冒险', 104, '9.0'],
  ['小镇侦探', 'shop', '白露生', '周以宁、韩拾、唐小满', '悬疑 / 喜剧', 116, '8.7'],
  ['巷口奇缘', 'food', '陈米', '罗大勇、苏青', '喜剧 / 爱情', 98, '8.4'],
  ['长风少年', 'face', '梁渡', '江野、沈知行、叶小舟', '运动 / 青春', 112, '8.9'],
  ['雨后的晴天', 'shop', '方寻', '宋词、孟夏', '爱情 / 家庭', 107],
  ['最后一班渡轮', 'scene', '沈一舟', '贺征、程心', '剧情 / 悬疑', 121],
]

/** The cities that have cinemas, and how their names are read. */
const readings: Record<string, string> = {
  北京: 'bei jing',
  上海: 'shang hai',
  南京: 'nan jing',
  苏州: 'su zhou',
  杭州: 'hang zhou',
  宁波: 'ning bo',
  温州: 'wen zhou',
  广州: 'guang zhou',
  深圳: 'shen zhen',
  东莞: 'dong guan',
  成都: 'cheng du',
  绵阳: 'mian yang',
}
/** They stand in front of the others once more. */
const busy = ['杭州', '上海', '北京', '广州', '深圳', '成都']

const brands = ['星幕影城', '光影里影院', '云上国际影城']

const rowsOf = (count: number, row: string) => Array<string>(count).fill(row)
/** Halls from above, the screen in front: "o" is a seat. */
const halls: Record<string, string[]> = {
  '1号激光厅': ['   oooooooooooo   ', ...rowsOf(9, 'ooo oooooooooo ooo'), 'oooooooooooooooooo'],
  '3号厅': [' oooooooo ', ...rowsOf(6, 'oooo oooooo'), 'ooooooooooo'],
  '5号VIP厅': rowsOf(4, 'oo oooo oo'),
}
/**
 * Shows go through the halls in this order, so the fourth of a day is in the first hall again. A
 * hall's name is also the key by which seatsOf finds its plan.
 */
const hallNames = Object.keys(halls)

/** The most seats of one order. */
const LIMIT = 4
const versions = ['国语 2D', '国语 3D', '原版 2D']
/**
 * Minutes since midnight: 10 * 60 + 10 is ten past ten.
 */
const starts = [10 * 60 + 10, 13 * 60 + 25, 15 * 60 + 50, 18 * 60 + 40, 21 * 60 + 5]
/**
 * Its first sixteen characters reach to the minutes; preOrder cuts there, and orderCreate reads
 * the result back as a time.
 */
const FORMAT = 'YYYY-MM-DD HH:mm:ss'

/**
 * A score decides everything about the state of a film: with one it is running and came out some
 * days ago, without one it is still to come. Rows can be added at the end; elsewhere they would
 * shift the ids, which count from 501.
 */
const films = filmRows.map(([name, kind, director, cast, filmTypes, duration, grade], at) => ({
  filmId: 501 + at,
  name,
  pic: picture(name, kind, '300x420'),
  director,
  cast,
  filmTypes,
  duration,
  grade: grade ?? '',
  // A getter, so that the date moves along with the clock and isn't fixed when the module loads.
  // Negative days lie ahead: the first film came out 6 days ago, the sixth, without a score, comes
  // in 10.
  get publishDate() {
    return `${dateOf(daysAgo(grade ? 6 + at : -5 - at))} 00:00:00`
  },
  showStatus: grade ? 1 : 2,
}))
const running = films.filter(({ showStatus }) => showStatus === 1)

/**
 * Regions are named with the 市 at the end, the readings without it.
 */
const shortName = (city: string) => city.replace(/市$/, '')
const places = regionData.flatMap(({ city }) => city).filter(({ name }) => shortName(name) in readings)
const cities = places.map(({ id, name }) => {
  const regionName = shortName(name)
  return { id, cityId: id, regionName, pinYin: readings[regionName]! }
})

/**
 * One cinema for each district of these cities, varied by its place among them. The third has at =
 * 2: number 18 + 74 = 92, floor 6, a price of 3290 + 320 = 3610 in hundredths of a yuan, and 0.8 +
 * 3.4 = 4.2 km.
 */
const cinemas = places.flatMap(({ id: cityId, region }) =>
  region.map(({ id, name }, at) => ({
    cinemaId: 7000 + id,
    cityId,
    areaName: name,
    cinemaName: `${brands[at % brands.length]}（${name}店）`,
    address: `${name}文汇路${18 + at * 37}号时代广场${4 + (at % 3)}楼`,
    // One of them has not told its prices yet.
    netPrice: at === 4 ? 0 : 3290 + at * 160,
    distance_km: +(0.8 + at * 1.7).toFixed(1),
  })),
)

/**
 * A missing id becomes NaN, which equals nothing, so the answer is false.
 */
const isRunning = (filmId?: string) => running.some(one => one.filmId === Number(filmId))

/** On which days a film is shown. */
const datesOf = (filmId?: string) =>
  Array.from({ length: isRunning(filmId) ? 4 : 0 }, (_, at) => {
    // The days begin with tomorrow, at -1, and run to the fourth from now. The first two have
    // words of their own, the others are named by their weekday.
    const day = dayjs(dateOf(daysAgo(-1 - at)))
    return { date: day.format('YYYY-MM-DD'), title: ['明天', '后天'][at] ?? `周${'日一二三四五六'[day.day()]}` }
  })

/**
 * The five shows of a film in a cinema on one day, or none if the cinema is unknown, the film
 * isn't running or the date is missing. It reads neither the clock nor any state, which is what
 * lets showWithId build a show again from its id.
 */
function showsOf(cinemaId: number, filmId: number, date?: string) {
  const cinema = cinemas.find(one => one.cinemaId === cinemaId)
  const film = running.find(one => one.filmId === filmId)
  if (!cinema || !film || !date) return []
  return starts.map((start, at) => {
    // Moves the starts by up to 59 minutes, so that cinemas differ. For a cinema 7010 and film 501
    // it is (49070 + 12525) % 60 = 35, and 10:10 becomes 10:45. Even the last start stays before
    // midnight.
    const begin = dayjs(date).add(start + ((cinemaId * 7 + filmId * 25) % 60), 'minute')
    // In yuan, with 39 where the cinema has no price. The last two shows of the day cost 6 more:
    // 32.9 becomes 38.9.
    const price = (cinema.netPrice || 3900) / 100 + (at > 2 ? 6 : 0)
    // The time at which the film begins goes into stopSellTime, the one at which it ends into
    // showTime. The upPrice is what is asked; netPrice, 12.5 higher, is what discounts are counted
    // from.
    return {
      showId: `${cinemaId}-${filmId}-${date.replaceAll('-', '')}-${at}`,
      cinemaId,
      filmName: film.name,
      pic: film.pic,
      cinemaName: cinema.cinemaName,
      showDate: date,
      stopSellTime: begin.format(FORMAT),
      showTime: begin.add(film.duration, 'minute').format(FORMAT),
      showVersionType: versions[(at + filmId) % versions.length]!,
      hallName: hallNames[at % hallNames.length]!,
      upPrice: price,
      netPrice: price + 12.5,
    }
  })
}

/**
 * The id holds the cinema, film, day and place in the day, so the shows of that day are built
 * again and the one with exactly this id is taken. An id that fits none gives undefined, which
 * callers turn into a refusal through need.
 */
function showWithId(showId = '') {
  const [cinemaId, filmId, day = ''] = showId.split('-')
  return showsOf(Number(cinemaId), Number(filmId), dayjs(day).format('YYYY-MM-DD')).find(show => show.showId === showId)
}
type Show = NonNullable<ReturnType<typeof showWithId>>

/** Between 0 and 1, always the same for the same numbers. */
const chance = (...numbers: number[]) => Math.abs(Math.sin(numbers.reduce((sum, one) => sum * 7.3 + one, 0)) * 9999) % 1

/**
 * Goes through the plan of the hall and leaves out the gaps. The columnNo counts gaps too, to
 * place the seat on the plan, while seatNo counts only seats: in "ooo oooooooooo ooo" the fifth
 * character is column 5 but seat 4.
 */
function seatsOf({ showId, cinemaId, stopSellTime, hallName, upPrice }: Show, taken: ReadonlySet<string>) {
  const rows = halls[hallName]!
  return rows.flatMap((row, rowAt) => {
    let number = 0
    return [...row].flatMap((place, at) => {
      if (place !== 'o') return []
      const seatId = `${showId}-${rowAt + 1}-${at + 1}`
      // People come in twos and like the middle.
      const distance = Math.hypot(at / row.length - 0.5, (rowAt + 1) / rows.length - 0.65)
      // The shift gives places 4 and 5 the same chance, which makes the pairs. The limit is 0.75
      // at the best spot, a little behind the middle of the hall, and 0.05 at a distance of 0.5;
      // further out it falls below 0 and nothing is sold. Nothing random enters, so the seats
      // don't change between getSeat and preOrder.
      const isSold = chance(cinemaId, dayjs(stopSellTime).hour(), rowAt, at >> 1) < 0.75 - distance * 1.4
      // LK is a seat that can't be had, whether sold by the calculation or taken by an order here;
      // N is free.
      return {
        rowNo: String(rowAt + 1),
        columnNo: String(at + 1),
        seatNo: `${rowAt + 1}排${++number}座`,
        seatId,
        price: yuan(upPrice),
        status: isSold || taken.has(seatId) ? 'LK' : 'N',
      }
    })
  })
}

const terms = '<p>特惠购票、竞价票购买成功后不支持退票、改签。</p><p>若出票失败，1小时后系统自动退回原支付账户。</p>'
const notice = '<p>1. 请在开场前 15 分钟到影院取票。</p><p>2. 3D 影片请在影厅门口领取眼镜。</p>'

/** The film supplier of the takeaway shop. */
export function film({ name, orders }: Shop): Answers {
  // Other shops have none of these calls.
  if (name !== 'takeaway') return {}
  /** Seats of orders, by their ids. */
  const taken = new Set<string>()
  const preOrders = new Map<string, ReturnType<typeof preOrder> & { seatIds: string[] }>()

  // A city is required: without one, cityId is NaN and nothing matches. An empty title matches all
  // names, and no area, or 不限, means the whole city. Callers may name the area either area or
  // areaName; area wins.
  const cinemasOf = ({ cityId, title = '', areaName, area = areaName }: Record<string, string>) =>
    cinemas.filter(
      one =>
        one.cityId === Number(cityId) && one.cinemaName.includes(title) && (!area || area === '不限' || one.areaName === area),
    )

  // Describes the seats and both ways to pay without storing anything. For two seats at 32.9 with
  // a netPrice of 45.4, the slow way costs 65.8 and saves 25; the fast one, 5 more a seat, costs
  // 75.8 and saves 15.
  const preOrder = (show: Show, seats: ReturnType<typeof seatsOf>) => {
    const way = (title: string, sub_title: string, price: number) => ({
      title,
      sub_title,
      price: yuan(price),
      discounts: yuan(show.netPrice - price),
      pay_price: yuan(price * seats.length),
      discounts_price: yuan((show.netPrice - price) * seats.length),
    })
    // The fields after the spread replace those of the show: the time loses its seconds and
    // netPrice becomes text.
    return {
      film: {
        ...show,
        name: show.filmName,
        num: seats.length,
        stopSellTime: show.stopSellTime.slice(0, 16),
        seatNo: seats.map(({ seatNo }) => seatNo).join(' '),
        netPrice: yuan(show.netPrice),
        service: ['不支持退票', '不支持改签'],
        refund_content: terms,
      },
      pay: {
        on: way('特惠购票', '约15分钟出票，不可退改', show.upPrice),
        fast: way('快速购票', '支付后立即出票', show.upPrice + 5),
      },
      notice: { title: '购票须知', text: notice },
    }
  }

  return {
    'film.getCityListfilm': () => {
      // Cities such as su zhou and shen zhen share a letter; the set leaves one of each, so there
      // is one group per letter.
      const letters = [...new Set(cities.map(({ pinYin }) => pinYin[0]!))].sort()
      return ok([
        { first_char: 'hot', children: cities.filter(({ regionName }) => busy.includes(regionName)) },
        ...letters.map(letter => ({
          first_char: letter.toUpperCase(),
          children: cities.filter(({ pinYin }) => pinYin.startsWith(letter)),
        })),
      ])
    },
    'film.getCity': () => ok(cities.find(({ regionName }) => regionName === '杭州')),
    'film.toggle': () => ok(),
    'film.getCityArea': ({ data }) => {
      // An unknown city has an empty list of areas, not an error.
      const areas = withId(places, data.cityId)?.region ?? []
      return ok({ list: areas.map(({ id, name }) => ({ areaId: id, areaName: name })) })
    },
    'film.gethorsMovieList': ({ data }) => {
      // Any type other than hot, or none, gives the films still to come.
      const wanted = data.type === 'hot' ? running : films.filter(film => !running.includes(film))
      return ok({ list: wanted.filter(({ name }) => name.includes(data.title ?? '')) })
    },
    'film.getmovieInfo': ({ data }) => ok(need(asked(films, 'filmId', data), '影片不存在')),
    'film.getMovieList': () => ok(running),
    'film.getshowdata': ({ data }) => ok(datesOf(data.filmId)),
    'film.getMovieDate': ({ data }) => ok(datesOf(data.filmId)),
    'film.getCinema': ({ data }) => ok(cinemasOf(data)),
    'film.getShowList': ({ data }) => ok({ list: isRunning(data.filmId) ? cinemasOf(data) : [] }),
    'film.getCinemaInfo': ({ data }) => ok(need(asked(cinemas, 'cinemaId', data), '影院不存在')),
    'film.getScheduleList': ({ data }) =>
      ok(showsOf(Number(data.cinemaId), Number(data.filmId), data.date || datesOf(data.filmId)[0]?.date)),

    'film.getSeat': ({ data }) =>
      ok({ seatData: { seats: seatsOf(need(showWithId(data.showId), '该场次已停止售票'), taken), restrictions: LIMIT } }),
    'film.preOrder': ({ data }) => {
      const show = need(showWithId(data.showId), '该场次已停止售票')
      const seatIds = (data.seatId ?? '').split('|')
      // Seats are looked up afresh in the show, so price and state come from here and not from the
      // call, and an id named twice counts once.
      const seats = seatsOf(show, taken).filter(({ seatId }) => seatIds.includes(seatId))
      if (!seats.length || seats.some(({ status }) => status !== 'N')) return refused('座位已被选走，请重新选座')
      if (seats.length > LIMIT) return refused(`单次最高购买${LIMIT}张票`)
      // Pre-orders are never removed, so the size grows with each one and no number comes twice.
      const order_sn = `P${preOrders.size + 1}`
      const wanted = preOrder(show, seats)
      preOrders.set(order_sn, { ...wanted, seatIds })
      return ok({ ...wanted, order_sn })
    },
    'film.orderCreate': ({ me, data }) => {
      const wanted = preOrders.get(data.order_sn ?? '')
      // The orderType must be on or fast, the keys of pay; anything else leaves way undefined and
      // is refused below.
      const way = wanted?.pay[data.orderType as 'on' | 'fast']
      if (!wanted || !way) return refused('订单已失效，请重新选座')
      const { seatIds, film } = wanted
      // Pre-orders hold no seats, so two of them can want the same one, and the first to get here
      // has it. Nothing is awaited between this check and the next line, so no other call can come
      // between them.
      if (seatIds.some(id => taken.has(id))) return refused('座位已被选走，请重新选座')
      for (const id of seatIds) taken.add(id)
      // The whole purchase is one item, however many seats it has. It stands for no goods of the
      // catalogue, hence the id 0; goods_price is for one ticket, while the order's amount below
      // is for all of them.
      const tickets = {
        goods_id: 0,
        goods_title: film.name,
        goods_image: film.pic,
        goods_price: way.price,
        goods_num: film.num,
        goods_sku_text: `${film.cinemaName} ${film.stopSellTime}`,
        dispatch_type: 'selfetch',
        dispatch_type_text: '影院取票',
        realSeat: `${film.hallName} ${film.seatNo}`,
      }
      // The offset is written out, so the start is read as time in China whatever the zone of the
      // server.
      const { order_sn } = orders.add(me, {
        type: 'film',
        items: [tickets],
        goods_amount: Number(way.pay_price),
        begins: Date.parse(`${film.stopSellTime.replace(' ', 'T')}+08:00`),
        // Tickets appear on the item only now, one code for each seat: an order number ending in
        // 123456 with two seats gives 1234561 and 1234562.
        whenPaid: ({ order_sn, items }) => {
          const codes = seatIds.map((_, at) => `${order_sn.slice(-6)}${at + 1}`)
          Object.assign(items[0]!, { ticketImage: 1, ticket: codes.map(code => ({ image: qrPicture(code), code })) })
        },
        // The only place where seats leave taken; without it those of an order given up would stay
        // LK.
        giveBack() {
          for (const id of seatIds) taken.delete(id)
        },
      })
      // The number of the real order, not the one with a P that the pre-order had.
      return ok({ order_sn })
    },
  }
}
