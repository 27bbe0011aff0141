/** Two memberships around shops on Douyin, by the `type` of their pages. */
export const doudianKinds = {
  1: {
    title: '我的抖店',
    name: '商户代运营',
    membership: 3,
    price: '¥2980.00/1年',
    share: '35%',
    notMember: '请先成为商户代运营',
    gmv: 'pages/reindex/gmv-details',
  },
  2: {
    title: '抖店渠道商',
    name: '渠道商',
    membership: 4,
    price: '¥98000.00/1年',
    share: '50%',
    notMember: '请先成为渠道商',
    gmv: 'pages/reindex/gmv-list',
  },
} as const
