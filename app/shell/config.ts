const env = import.meta.env
/** Only then do invented numbers and keys stand in for those that aren't set: users never get them. */
const developing = import.meta.env.DEV

/** Back ends and other settings of a build; `.env.example` tells of each. */
export const config = {
  /** Main back end, merchant back office, uploads and the web-view shops. It is whole, for links that others open. */
  app_url: env.VITE_APP_URL || location.origin,
  app_id: 10001,
  webUrl: env.VITE_THEATRE_URL ?? '/theatre',
  imgUrl: env.VITE_IMAGE_URL ?? '/images/',
  /** Pictures of the app that lie at the main back end. */
  get pictureUrl() {
    return `${this.app_url}/image/llqv/`
  },
  get staticUrl() {
    return `${this.webUrl}/img/`
  },
  marvo: env.VITE_EVENTS_URL ?? '/events',
  /** Hotel bookings, an outside web app. */
  hotel_url: env.VITE_HOTEL_URL ?? '/hotel',
  /** The home page's only banner during an iOS review. */
  reviewBanner: env.VITE_REVIEW_BANNER_URL ?? '/picture/scene/750x300/流量Zubo.svg',
  /** The app's public web site, whose pages shared links open. */
  webSite: env.VITE_SITE_URL ?? location.origin,
  /** Sent to friends who shall join as influencers or merchants. */
  invitationPicture: env.VITE_INVITATION_PICTURE_URL ?? '/images/invitation.png',
  /** The code that is scanned to top up the community's balance. */
  rechargePicture: env.VITE_RECHARGE_PICTURE_URL ?? '/picture/icon/600x600/扫码充值.svg',
  /** What the screenshot of a platform account should look like. */
  cardExample: env.VITE_CARD_EXAMPLE_URL ?? '/picture/scene/600x900/抖音主页.svg',
  /** What the picture of a receipt should look like. */
  receiptExample: env.VITE_RECEIPT_EXAMPLE_URL ?? '/picture/food/600x900/用餐小票.svg',
  /** What the licences of a shop look like. */
  businessLicenceExample: env.VITE_BUSINESS_LICENCE_EXAMPLE_URL ?? '/picture/shop/600x900/营业执照.svg',
  foodLicenceExample: env.VITE_FOOD_LICENCE_EXAMPLE_URL ?? '/picture/food/600x900/食品经营许可证.svg',
  /** What Douyin knows the app by: for jobs' videos, and for those of clip tasks. */
  douyinKey: env.VITE_DOUYIN_KEY ?? (developing ? 'zubodevelopment1' : ''),
  douyinTaskKey: env.VITE_DOUYIN_TASK_KEY ?? (developing ? 'zubodevelopment2' : ''),
  /** What the links begin with that Douyin gives to share a live room. */
  douyinLinks: env.VITE_DOUYIN_LINKS_URL ?? 'https://v.douyin.com/',
  /** Tells how an order can be paid beside the balance. */
  payServiceUrl: env.VITE_PAY_URL ?? '',
  /** An outside page that takes several kinds of payment, and the merchant's number there. */
  aggregatePayUrl: env.VITE_AGGREGATE_PAY_URL ?? '/api/pay/aggregate',
  aggregatePayMchId: env.VITE_AGGREGATE_PAY_MERCHANT ?? '',
  /** The server of the goods that videos sell. */
  goodsUrl: env.VITE_GOODS_URL ?? '/buyer',
  /** What the app shows it; users' logins are no business of its. */
  goodsToken: env.VITE_GOODS_TOKEN ?? '',
  /** Instant messaging and the serverless cloud with its accounts. */
  messagingUrl: env.VITE_MESSAGING_URL ?? '/messaging',
  cloudUrl: env.VITE_CLOUD_URL ?? '/cloud',
  /** Where the pictures of chat faces lie. */
  faceUrl: env.VITE_FACE_URL ?? '/images/faces/',
  /** Turns a position of the phone into coordinates of the country's maps and an address. */
  geocoderUrl: env.VITE_GEOCODER_URL ?? '/geocoder',
  /** Pictures of a map that counts as the geocoder does; '' is none. */
  mapTilesUrl: env.VITE_MAP_TILES_URL ?? (developing ? '/map/{z}/{x}/{y}' : ''),
  /** 64 hexadecimal digits, the same as in the AI assistant's cloud functions. */
  aiKey: env.VITE_AI_KEY ?? (developing ? '5a75626f'.repeat(8) : ''),
  /** Cloud functions that the one function "get_list" serves, separated by commas. */
  aiMergedCalls: (env.VITE_AI_MERGED_CALLS ?? '').split(','),
  /** What the group-buy pages show the mall's order routes. */
  groupBuyFixedToken: env.VITE_GROUP_BUY_TOKEN ?? '',
  /** Whom merchants call when the back end names nobody, and who would like to run the business of a region; '' is nobody. */
  servicePhone: env.VITE_SERVICE_PHONE ?? (developing ? '400-800-2026' : ''),
  franchisePhone: env.VITE_FRANCHISE_PHONE ?? (developing ? '400-800-2027' : ''),
  appStoreUrl: env.VITE_APP_STORE_URL ?? 'https://apps.apple.com/',
}

/** The address of a main back-end route such as "user.user/index". */
export const mainRoute = (route: string) => `${config.app_url}/index.php/api/${route}`

/** Where a web-view shop begins. */
export const shopAddress = (folder: string) => `${config.app_url}/shop_home_tab/${folder}/`

/** What the installed app is, as the update check and every request report it. */
export const edition = { name: '2.7.3', code: 273, appId: env.VITE_EDITION_ID ?? 'zubo-web' }
