import { promiseTimeout } from '@vueuse/core'
import { takePayment } from './payment'
import { toast } from './say'
import { back, coverPage } from './stack'
import { oneOf } from './standIn'
import { isInWeChat } from './system'

/*
 * What WeChat's browser does for the pages that it shows, asked through WeChat's own kit. While developing, other browsers
 * show these pages too: what a page tells goes nowhere there, and lists stand in for what the user is asked.
 */

interface WeChatAddress {
  userName: string
  telNumber: string
  provinceName: string
  cityName: string
  countryName: string
  detailInfo: string
}

/** As a back end prepares it. */
export interface WeChatPayment {
  timeStamp: string
  nonceStr: string
  package: string
  signType: string
  paySign: string
}

/** What a page gives to friends and to the timeline. */
interface ShareCard {
  title: string
  desc: string
  link: string
  image: string
}

type Outcome = Awaited<ReturnType<typeof takePayment>>
type Answers<Given> = { [Name in Outcome]: (answer: Given & { errMsg: string }) => void }

/** What is used of the kit, whose own types lack `openAddress`. */
interface Kit {
  config: (signature: object) => void
  ready: (run: () => void) => void
  updateAppMessageShareData: (card: object) => void
  updateTimelineShareData: (card: object) => void
  openAddress: (answers: Answers<WeChatAddress>) => void
  chooseWXPay: (payment: Answers<object> & { timestamp: string }) => void
}

const load = async () => ((await import('weixin-js-sdk')) as unknown as { default: Kit }).default

/** Asks for the signature by which WeChat knows the page. */
let sign = async (): Promise<object | undefined> => undefined
/** It is there, or on its way. */
let signed: Promise<void> | undefined

/** The kit once WeChat listens to the page. Without a signature it never does: one that didn't come is asked for again. */
async function listening() {
  const kit = await load()
  signed ??= sign().then(signature => {
    if (signature) kit.config(signature)
    else signed = undefined
  })
  await new Promise<void>(kit.ready)
  return kit
}

/** How long a tap waits for that. */
const PATIENCE = 10_000

/** What came of something that WeChat asks the user, and what they gave. */
async function outcomeOf<Given>(ask: (kit: Kit, answers: Answers<Given>) => void) {
  const kit = await Promise.race([listening(), promiseTimeout(PATIENCE)]).catch(() => {})
  return new Promise<{ outcome: Outcome; given?: Given }>(resolve => {
    if (!kit) return resolve({ outcome: 'fail' })
    ask(kit, {
      success: given => resolve({ outcome: 'success', given }),
      cancel: () => resolve({ outcome: 'cancel' }),
      fail({ errMsg }) {
        console.warn('微信H5sdk', errMsg)
        resolve({ outcome: 'fail' })
      },
    })
  })
}

/** The user's address book while developing. */
const addresses: WeChatAddress[] = import.meta.env.DEV
  ? [
      {
        userName: '周野',
        telNumber: '13800000002',
        provinceName: '浙江省',
        cityName: '杭州市',
        countryName: '萧山区',
        detailInfo: '市心北路108号2幢601室',
      },
    ]
  : []

async function pickAddress() {
  const entries = addresses.map(given => ({ name: given.detailInfo, outcome: 'success' as const, given }))
  return oneOf<{ outcome: Outcome; given?: WeChatAddress }>('微信收货地址', [...entries, { name: '取消', outcome: 'cancel' }])
}

export const weChatKit = {
  /** Begins to talk with WeChat, which takes a signature for that. */
  signBy(ask: typeof sign) {
    sign = ask
    void listening()
  },
  /** What has no title of its own goes by the page's. */
  async updateShareInfo({ title, desc, link, image }: ShareCard) {
    const kit = await listening()
    const card = { title: title || document.title, desc, link, imgUrl: image && new URL(image, location.href).href }
    kit.updateAppMessageShareData(card)
    kit.updateTimelineShareData(card)
  },
  /** An entry of the user's address book; nothing when they closed it. */
  async openAddress() {
    const { outcome, given } = isInWeChat()
      ? await outcomeOf<WeChatAddress>((kit, answers) => kit.openAddress(answers))
      : await pickAddress()
    if (outcome === 'fail') toast('微信地址没有打开')
    return given
  },
  async wxpay(payment: WeChatPayment): Promise<Outcome> {
    if (!isInWeChat()) return takePayment('微信支付', payment)
    // WeChat may never tell what came of it, and the back key mustn't wait for that.
    const ended = coverPage(back)
    const { outcome } = await outcomeOf((kit, answers) =>
      kit.chooseWXPay({ ...payment, ...answers, timestamp: payment.timeStamp }),
    )
    ended()
    return outcome
  },
}
