import { config } from '../../shell/config'

export interface SampleOrder {
  id: number
  name: string
  img: string
  price: string
  num: number
  /** What is paid in all. */
  pay: string
  /** Whether that has happened; the order waits for its parcel then. */
  isPaid: boolean
}

const order = (name: string, img: string, price: number, num: number, isPaid: boolean) => ({
  name,
  img: `${config.imgUrl}sample-${img}.png`,
  price: price.toFixed(2),
  num,
  pay: (price * num).toFixed(2),
  isPaid,
})

/** What a merchant's orders would look like. */
export const sampleOrders: SampleOrder[] = [
  order('手工牛轧糖 原味 500g 独立小包装', 'candy', 25.8, 2, false),
  order('明前龙井 罐装 100g', 'tea', 128, 1, true),
  order('手工牛轧糖 抹茶味 500g 独立小包装', 'candy', 28.8, 1, true),
  order('桂花乌龙茶 罐装 100g 冷泡热泡都香', 'tea', 62, 3, true),
  order('茉莉花茶 罐装 250g', 'tea', 130, 1, false),
  order('手工牛轧糖 家庭装 1kg', 'candy', 48, 1, true),
].map((sample, at) => ({ id: at + 1, ...sample }))
