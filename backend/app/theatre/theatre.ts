/*
 * Serves short series by episode, decides who may watch what, and sells single episodes or whole
 * series. Members, their VIP state and the booking of orders come from createMembers; the handlers
 * here read and change each member's maps of what was watched, liked and followed, and the set of
 * what was bought. Every episode sent out goes through one function that applies the access rule,
 * and the purchase uses the same rule to refuse what is open already. Guests can browse and watch
 * free episodes, but nothing is remembered for them.
 */
import { dateOf, done, need, refused, type Call } from '../../kit.ts'
import { poster } from '../../outside/pictures.ts'
import { createMembers, listed, see, type Member, type Seen } from './theatreMembers.ts'
import { DAY, now } from '../../world/clock.ts'
import { categories, series, type Series } from './theatreSeries.ts'
import type { World } from '../../world/world.ts'

/** Episodes that come at a time. */
const PAGE = 10
/** In coins: what an episode costs, and what it costs members. */
const priced = 3
const vippriced = 2
/** Who takes a whole series saves a quarter. */
function pricesOf({ length, free }: Series) {
  // Free episodes aren't charged for, and the result is rounded up to whole coins. With 20
  // episodes, 5 of them free, that is 15 * 3 * 0.75 = 33.75, so 34, and 23 for members.
  const whole = (each: number) => Math.ceil((length - free) * each * 0.75)
  return { priced, vippriced, priceq: whole(priced), vippriceq: whole(vippriced) }
}

const config = {
  name: 'Zubo剧场',
  mbgColor: '#ffd9c9',
  iskq: 1,
  txbz: '每笔提现将在 1 至 3 个工作日内到账，单笔最低 10 币。充值的币不可提现。',
  site: {
    gywm: 'Zubo剧场是流量Zubo旗下的短剧俱乐部，每周上新都市、古装、悬疑与家庭题材的竖屏短剧。\n\n会员可以用Zubo币解锁单集或全集，也可以开通VIP畅看会员剧集。',
  },
  stores: [
    { id: 1, name: 'Zubo剧场（西湖店）', address: '杭州市西湖区文三路 478 号' },
    { id: 2, name: 'Zubo剧场（滨江店）', address: '杭州市滨江区江南大道 228 号' },
  ],
  banner: series.slice(0, 3).map(({ id, name }) => ({ vid: id, title: name, img: poster(name, 750, 300).slice(1) })),
}

const card = ({ id, img, name }: Series) => ({ id, img, name })
const nameOf = (mid: number) => `第${mid}集`
const withId = (id?: string | number) => series.find(known => known.id === Number(id))
/**
 * Refuses an unknown series before anything is stored, so the lists of what was seen can look
 * their series up without a check.
 */
const seenIn = ({ vid, mid }: Call['data']) => see(need(withId(vid), '短剧已下架').id, Number(mid))

/** The theatre, a server of its own: its series, who has seen, liked and bought what, and its members. */
export function theatre(world: World) {
  const { answerMembers, isVip, order } = createMembers(world)

  // Purchases are kept as text: "4" opens all of series 4, "4-7" its seventh episode alone. Free
  // episodes are open to guests too.
  const isOpen = ({ id, free }: Series, mid: number, member?: Member) =>
    mid <= free || (!!member && (isVip(member) || member.bought.has(`${id}`) || member.bought.has(`${id}-${mid}`)))

  // The flags like and iszj use 2 for yes and 1 for no. The number of likes is derived from the
  // views and falls with later episodes: 97000 views give 97000 / 97 = 1000 for the first, and
  // 1001 for a member who likes it.
  function episode(one: Series, mid: number, member?: Member) {
    const key = `${one.id}-${mid}`
    const likes = member?.liked.has(key)
    const open = isOpen(one, mid, member)
    return {
      _id: key,
      vid: one.id,
      mid,
      name: nameOf(mid),
      title: one.name,
      img: one.img,
      pays: open ? 0 : 1,
      // Who may not see it doesn't get to know where it lies.
      url: open ? `/clip.webm#${key}` : '',
      like: likes ? 2 : 1,
      like_n: Math.round(one.views / (90 + mid * 7)) + (likes ? 1 : 0),
      iszj: member?.followed.has(one.id) ? 2 : 1,
      ...pricesOf(one),
    }
  }
  const episodesOf = (one: Series, member?: Member) => Array.from({ length: one.length }, (_, at) => episode(one, at + 1, member))

  const pageOf = <T>(rows: T[], page = '1') => {
    const data = rows.slice((Number(page) - 1) * PAGE, Number(page) * PAGE)
    // Mind the meaning of isempty: it is 1 when the page has rows and 0 when it has none.
    return { isempty: data.length ? 1 : 0, data }
  }
  /** Series that somebody has begun, or might, each with the episode to go on with. */
  const begun =
    (find: (member: Member | undefined, keyword: string) => Seen[]) =>
    ({ user, data }: Call<Member>) => {
      const rows = find(user, data.keyword ?? '').map(({ vid, mid, time }) => {
        const { img, name, length } = withId(vid)!
        // Progress comes from what was watched, not from the row, so a liked episode 2 can stand
        // beside a note that episode 9 was reached.
        const seen = user?.watched.get(vid)?.mid
        const dqname = seen ? `看到第${seen}集 / 全${length}集` : `全${length}集`
        return { vid, mid, img, vname: name, updatetime: dateOf(time), dqname, mname: nameOf(mid) }
      })
      return listed(rows, data)
    }
  // Sorts a copy by time, as a map keeps a key in its first place when it is set again.
  const latestFirst = (seen?: Map<unknown, Seen>) => [...(seen?.values() ?? [])].sort((a, b) => b.time - a.time)

  answerMembers({
    'GET index/getVideoCate': () => done(categories),
    'GET video/indexdata': ({ data: { cate_id } }) => {
      const found = series.filter(one => !cate_id || one.cate_id === Number(cate_id))
      const newest = [...found].reverse().map(card)
      // Picks where the hot list starts: with 8 series from 0 to 5, with two or fewer always 0.
      // The list then runs on from the front, so starting at 5 it shows the last three and the
      // first three.
      const offset = Math.floor(Math.random() * Math.max(1, found.length - 2))
      return {
        config,
        new: newest,
        hotdata: [...found.slice(offset), ...found.slice(0, offset)].slice(0, 6).map(card),
        givedata: series.slice(0, 6).map(card),
        listjq: found.map(one => ({ ...card(one), story: one.story, length: one.length })),
      }
    },
    'GET video/lists': ({ data }) => {
      const { keyword = '', selectIndex } = data
      // A selectIndex of "2" leaves just the series that are free throughout. Any value keeps the
      // catalogue's order, and without one the list is reversed.
      const found = series.filter(({ name, free, length }) => name.includes(keyword) && (selectIndex !== '2' || free === length))
      return { ...listed((selectIndex ? found : [...found].reverse()).map(card), data), config }
    },

    'GET video/videoinfo': ({ user, data }) => {
      const found = withId(data.vid)
      if (!found) return { isempty: 0, data: [], midlog: 0 }
      return { ...pageOf(episodesOf(found, user), data.page), midlog: user?.watched.get(found.id)?.mid ?? 0 }
    },
    'GET video/videoRecommend': ({ user, data }) => {
      // The remainder keeps the episode within the free ones, so it is open to guests as well: the
      // fifth series with 3 free shows episode 1 + 4 % 3 = 2. It needs at least one free episode,
      // as a remainder by 0 is no number.
      const first = series.map((one, at) => episode(one, 1 + (at % one.free), user))
      return pageOf(first, data.page)
    },
    'GET video/bfjl': ({ user, data }) => {
      const seen = seenIn(data)
      // Keyed by series, so there is one place to go on from and the latest episode replaces the
      // one before.
      user?.watched.set(seen.vid, seen)
    },
    'GET user/tapLove': ({ me, data }) => {
      const seen = seenIn(data)
      const key = `${seen.vid}-${seen.mid}`
      // Deleting tells whether the like was there, so the same request sets it and takes it back.
      // Likes go by episode, whereas following below goes by series.
      if (!me.liked.delete(key)) me.liked.set(key, seen)
    },
    'GET user/videorecord': ({ me, data }) => {
      const seen = seenIn(data)
      if (!me.followed.delete(seen.vid)) me.followed.set(seen.vid, seen)
    },

    'GET video/followlists': begun(member =>
      latestFirst(member?.followed).map(({ vid, mid, time }) => ({ vid, mid: member?.watched.get(vid)?.mid ?? mid, time })),
    ),
    'GET video/historylists': begun(member => latestFirst(member?.watched)),
    'GET video/lovelists': begun(member => latestFirst(member?.liked)),
    'GET video/alllists': begun((member, keyword) =>
      series
        .filter(({ name }) => name.includes(keyword))
        .map(({ id }, at) => ({ vid: id, mid: member?.watched.get(id)?.mid ?? 1, time: now() - at * DAY })),
    ),

    'POST video/buy': ({ me, data }) => {
      const found = withId(data.id)
      // A mid that is missing or 0 stands for the whole series in all the choices below.
      const mid = Number(data.mid)
      if (!found || mid > found.length) return refused('短剧已下架')
      // A single episode is refused when it is free, bought or open to a VIP. The whole series is
      // refused just when it was bought whole, so a VIP or the buyer of single episodes can still
      // take it.
      if (mid ? isOpen(found, mid, me) : me.bought.has(`${found.id}`)) return refused('已购买，请直接观看')
      const { priceq, vippriceq } = pricesOf(found)
      // A single episode has one price here because a VIP was turned away above.
      const money = mid ? priced : isVip(me) ? vippriceq : priceq
      const title = mid ? `${found.name} ${nameOf(mid)}` : `${found.name} 全集`
      // Comes before the purchase is noted, so if order throws, nothing is unlocked.
      order(me, { type: 1, vid: found.id, mid, title, img: found.img, money })
      me.bought.add(mid ? `${found.id}-${mid}` : `${found.id}`)
      return done(null, '购买成功')
    },
    'GET video/orderlists': ({ user, data }) => listed(user?.orders ?? [], data),
  })
}
