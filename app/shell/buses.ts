import { createBus } from '../../host/events'

/** What pages tell each other across the app. */
export const globalEvents = createBus<{
  /** An open tab was tapped. No page listens yet. */
  tabItemTap: true
  /** The cashier took a balance payment for a membership or a channel. */
  paySuccess: undefined
  /** It took one for coins: the panel of gifts asks for them again. */
  updateGift: undefined
  /** The same for panels that sell coins. They lie over no page yet, and nobody listens. */
  updateFill: undefined
  hideFill: undefined
  /** A streamer or an influencer handed in a card for review. */
  addCard: undefined
  /** A streamer went on air (1) or off, with the card of this id if it was about one. */
  setCardSatatus: { id: string; status: 0 | 1 }
  /** The user follows somebody by now, or no longer, whichever page it was tapped on. */
  followChange: { Uid: number; on: boolean }
  /** The user published or deleted a video. */
  videoChange: undefined
  /** The selection cart was left: goods that went out of it, and those of them that went into the user's shop. */
  cartChange: { delGoods: string[]; toShopGoods: string[] }
}>()
