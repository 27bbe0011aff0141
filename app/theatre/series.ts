import { open } from '../../host/navigate'
import { shareToWeChat } from '../../host/share'
import { config } from '../shell/config'
import { askQuietly } from '../shell/requests'
import { kept } from '../shell/session'
import { theatreUser, type TheatreUser } from '../shell/theatreSession'
import { theatreGet, theatrePicture } from './server'

export interface SeriesCard {
  id: number
  img: string
  name: string
}

/** What the theatre's operator sets for all its pages. */
export interface TheatreSiteConfig {
  name?: string
  /** A colour such as "#ffd9c9". */
  mbgColor?: string
  banner?: { vid: number; title: string; img: string }[]
  /** 1: users may invite a team. */
  iskq?: number
  /** What is to know before a withdrawal. */
  txbz?: string
  site?: { gywm?: string }
  stores?: { id: number; name: string; address: string }[]
}

/** The settings as the theatre last sent them. */
export const siteConfig = () => kept.value<TheatreSiteConfig>('config') ?? {}
export const keepSiteConfig = (config: TheatreSiteConfig) => kept.set('config', config)

/** What its banner shows; each picture leads to the series of the same place. */
export const bannersOf = ({ banner }: TheatreSiteConfig) =>
  banner?.map(({ title, img }) => ({ title, image_url: theatrePicture(img), link_url: '' }))

/** The settings as they are now, or as they were; nothing where neither is known. */
export async function loadSiteConfig() {
  const answer = await askQuietly<{ config?: TheatreSiteConfig }>(theatreGet, 'video/lists', { limit: 15, ishot: 2 })
  if (answer?.config) keepSiteConfig(answer.config)
  return kept.value<TheatreSiteConfig>('config')
}

/** The viewer as the one who brings others in. */
export const asInviter = () => ({ fxpid: theatreUser()?.id ?? 1 })

/** Opens the player on an episode; 0 is the one that was watched last. */
export const openSeries = (vid: number, mid = 0, inviter?: ReturnType<typeof asInviter>) =>
  open('pages/theatre/detail', { vid, mid, ...inviter })

export const theatreName = ({ name } = siteConfig()) => name || 'Zubo剧场'

/** Shares a link to the theatre with all friends. */
export const shareToTimeline = (card: { title: string; summary: string; link: string }) =>
  void shareToWeChat('WXSceneTimeline', { ...card, image: '' })

/** Where somebody whom a user brings in joins the theatre. */
export const invitationLink = (uid: number) => new URL(`${config.webUrl}/h5/#/pages/login/reg?uid=${uid}`, location.href).href
export const shareInvitation = ({ id, nickname }: TheatreUser) =>
  shareToTimeline({ title: theatreName(), summary: `${nickname}邀请你一起看短剧`, link: invitationLink(id) })
