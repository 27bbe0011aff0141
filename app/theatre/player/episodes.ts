import { computed, onUnmounted, reactive, ref, watch } from 'vue'
import type { Data } from '../../../host/client'
import { markTap } from '../../../ui/markTap'
import { usePagedList } from '../../../ui/usePagedList'
import { ask, askQuietly, commit } from '../../shell/requests'
import { number, rows, type Raw } from '../../shell/whole'
import { memberGet } from '../server'
import type { useMember } from '../useMember'

/** An episode as the theatre sends it to one user. */
export interface TheatreEpisode {
  _id: string
  /** Its series. */
  vid: number
  /** Its number in the series. */
  mid: number
  name: string
  /** The name of the series. */
  title: string
  img: string
  /** Where it plays from. */
  url: string
  /** 1: the user has to buy it first, or to become a VIP. */
  pays: number
  /** 2: the user likes the episode, follows the series. */
  like: number
  iszj: number
  like_n: number
  /** In coins: what the episode and the whole series cost, and what they cost VIPs. */
  priced: number | string
  vippriced: number | string
  priceq: number | string
  vippriceq: number | string
}

interface EpisodePage {
  /** 1: rows came. */
  isempty: number
  data: TheatreEpisode[]
  /** The episode that the user watched last. */
  midlog?: number
}

/** A page of episodes as the theatre has them, but for what their page knows better. */
export async function askEpisodes(route: string, query: Data, known: Partial<TheatreEpisode>): Promise<EpisodePage | undefined> {
  const answer = await askQuietly<EpisodePage>(memberGet, route, query)
  const whole = (episode: Raw) => ({ ...(episode as unknown as TheatreEpisode), vid: number(episode.vid), ...known })
  return answer && { ...answer, data: rows(answer.data).map(whole) }
}

/** So near the end of what has come the next page is asked for. */
const AHEAD = 2

/**
 * Episodes in a ring: after the last one comes the first. It begins at the one whose number `first` gives, if it gives
 * one, and keeps its place when its list is asked anew.
 */
export function useEpisodeDeck(loadPage: (page: number) => Promise<EpisodePage | undefined>, first = () => 0) {
  /** The last page has come: only then does the first episode follow the last. */
  const isWhole = ref(false)
  const list = usePagedList<TheatreEpisode>(
    ({ _id }) => _id,
    async page => {
      const answer = await loadPage(page)
      const came = answer?.isempty === 1
      isWhole.value ||= !!answer && !came
      return answer && { rows: came ? answer.data : [], more: came }
    },
  )
  const place = ref('')
  const index = computed(() =>
    Math.max(
      0,
      list.rows.findIndex(({ _id }) => _id === place.value),
    ),
  )
  /** The first episode has been found. */
  const isReady = ref(false)
  const current = computed((): TheatreEpisode | undefined => (isReady.value ? list.rows[index.value] : undefined))

  /** The episode so many steps away; the last that is here stays until the next ones come. */
  function around(steps: number) {
    const { length } = list.rows
    const at = index.value + steps
    return list.rows[at >= length && !isWhole.value ? length - 1 : ((at % length) + length) % length]!
  }

  /** A page that failed is asked for again at the next swipe, also by who stays at the last episode. */
  function lookAhead() {
    if (isReady.value && index.value >= list.rows.length - AHEAD) void list.next()
  }
  watch([isReady, index, () => list.rows.length], lookAhead)
  function choose({ _id }: Pick<TheatreEpisode, '_id'>) {
    place.value = _id
    lookAhead()
  }

  /** Looks for an episode, also on pages that haven't come yet. Tells whether it was found, or isn't there. */
  async function find(mid: number) {
    const wanted = () => list.rows.findLast(episode => episode.mid === mid)
    for (let before = -1; !wanted() && list.status === 'more' && list.rows.length > before;) {
      before = list.rows.length
      await list.next()
    }
    const found = wanted()
    if (found) choose(found)
    return !!found || list.status === 'more' || list.status === 'end'
  }

  async function load() {
    await list.refresh()
    if (isReady.value || !list.rows.length) return
    isReady.value = !first() || (await find(first()))
  }

  return reactive({ list, current, load, around, choose })
}
export type EpisodeDeck = ReturnType<typeof useEpisodeDeck>

/** Whether a mark is on by now, on whichever page its episode stands. */
async function readMark(mark: 'like' | 'iszj', { vid, mid }: TheatreEpisode) {
  for (let page = 1; ; page++) {
    const answer = await ask<EpisodePage>(memberGet, 'video/videoinfo', { page, vid, mid })
    if (!answer) return
    const { isempty, data } = answer
    const found = rows(data).find(episode => episode.mid === mid)
    // One that is gone has no marks.
    if (found || isempty !== 1) return found?.[mark] === 2
  }
}

/** Those of all open pages, as a mark that is turned over on one of them stands so on the others. */
const decks = new Set<EpisodeDeck>()
const episodesOf = (vid: number) => [...decks].flatMap(({ list }) => list.rows.filter(episode => episode.vid === vid))

/** What the user thinks of an episode and its series. */
export function useMarks(deck: EpisodeDeck, { isMember }: Pick<ReturnType<typeof useMember>, 'isMember'>) {
  decks.add(deck)
  onUnmounted(() => decks.delete(deck))
  const like = markTap<TheatreEpisode>({
    isOn: episode => episode.like === 2,
    show({ vid, mid }, on) {
      for (const episode of episodesOf(vid).filter(other => other.mid === mid)) {
        episode.like = on ? 2 : 1
        episode.like_n += on ? 1 : -1
      }
    },
    turn: ({ vid, mid }) => commit(memberGet, 'user/tapLove', { vid, mid }, { again: true }),
    read: episode => readMark('like', episode),
  })
  /** Its mark is that of the series' first episode here, whichever it is tapped beside. */
  const follow = markTap<TheatreEpisode, [beside: TheatreEpisode]>({
    isOn: ({ iszj }) => iszj === 2,
    show({ vid }, on) {
      for (const episode of episodesOf(vid)) episode.iszj = on ? 2 : 1
    },
    turn: (_row, _on, { vid, mid }) => commit(memberGet, 'user/videorecord', { vid, mid }, { again: true }),
    read: episode => readMark('iszj', episode),
  })
  return {
    like(episode: TheatreEpisode) {
      if (isMember()) void like(episode)
    },
    follow(beside: TheatreEpisode) {
      if (isMember())
        void follow(
          deck.list.rows.find(({ vid }) => vid === beside.vid)!,
          beside,
        )
    },
  }
}
