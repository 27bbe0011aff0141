/** What the coin mall shows until it opens. */
export const balance = 1280

export const categories = ['数码', '家居', '美食', '美妆', '母婴', '运动', '图书', '话费']

export const gifts = [
  { name: '保温杯 500ml', picture: 'coin-gift-1.png', price: '1200金币', exchanged: 326 },
  { name: '蓝牙音箱', picture: 'coin-gift-2.png', price: '5800金币', exchanged: 89 },
]

/** Every third day brings as many coins as days have passed, the others one. */
export const days = Array.from({ length: 12 }, (_, at) => ({ day: at + 1, reward: (at + 1) % 3 ? 1 : at + 1, taken: !at }))

export const notices = [
  { date: '12-28', text: '您兑换的保温杯已发货，请留意快递信息', unread: 2 },
  { date: '12-25', text: '圣诞礼品上新，金币兑换低至五折', unread: 1 },
  { date: '12-20', text: '您有 60 金币将于本月底到期，快去兑换好礼', unread: 1 },
  { date: '12-15', text: '您兑换的蓝牙音箱已签收，欢迎晒单', unread: 3 },
  { date: '12-08', text: '话费券兑换成功，二十四小时内到账', unread: 1 },
  { date: '12-01', text: '本月兑换好礼已更新，共 36 款礼品', unread: 1 },
]
