import type { MoneyAct } from '../../../ui/changes'

/** What the user sees of a call while it runs and after it. */
interface RequestCustom {
  showLoading?: boolean
  loadingMsg?: string
  showError?: boolean
  showSuccess?: boolean
  /** Stands in for the back end's words. */
  successMsg?: string
  /** It may be sent twice: it asks, signs in, or only sets how something stands. Who repeats another change is asked first. */
  again?: boolean
  /** It is posted, but changes nothing: who has left the page hears nothing of it. */
  asks?: boolean
  /** What of its data it is known by when it is repeated; all of it where nothing is said. */
  same?: string
  /** What it does with money, for the question whether to do so again. */
  act?: MoneyAct
}

/**
 * How a member of `$api` is asked for. Its first arguments fill the parts of the path that begin with ":";
 * the last one is a record that travels as it is, or travels under the name `as`.
 */
export interface Route {
  method: 'GET' | 'POST'
  path: string
  custom?: RequestCustom
  as?: string
  /** Answers with a record, as a page of rows is one: nothing in its place is a failed answer. */
  record?: boolean
}

const by =
  <const Method extends Route['method']>(method: Method, record = false) =>
  <const Path extends string, const As extends string | undefined = undefined>(path: Path, custom?: RequestCustom, as?: As) => ({
    method,
    path,
    custom,
    as: as as As,
    record,
  })
const get = by('GET')
const getRecord = by('GET', true)
const post = by('POST')
const postForRecord = by('POST', true)

const silent = { showLoading: false, showError: false, again: true }
/** The pages that wait for it show so in its place. */
const awaited = { showLoading: false, again: true }
const posted = { ...awaited, asks: true }
const again = { again: true }
const state = { ...again, showSuccess: true }

/** Every route of a shop's back end, as `$api`, the development back end and the tests name them. */
export const routes = {
  app: {
    init: get('init', silent, 'templateId'),
    pageSync: post('pageSync', silent, 'pages'),
    sendSms: post('sendSms', { ...state, loadingMsg: '发送中' }),
    feedback: post('feedback'),
    page: getRecord('page/:id', awaited),
    scoreShop: {
      list: getRecord('app/scoreShop', awaited),
      ids: get('app/scoreShop/ids'),
      detail: getRecord('app/scoreShop/:id', awaited),
    },
    mplive: {
      getRoomList: get('app/mplive/getRoomList', {}, 'ids'),
      getMpLink: get('app/mplive/getMpLink'),
    },
    regeo: get('movie/regeo', awaited),
  },
  third: {
    wechat: {
      login: post('third/wechat/login', { ...state, loadingMsg: '登陆中' }),
      bind: post('third/wechat/bind', { ...state, loadingMsg: '绑定中' }),
      unbind: post('third/wechat/unbind', { ...state, loadingMsg: '解除绑定' }),
      oauthLogin: get('third/wechat/oauthLogin', { showSuccess: true, loadingMsg: '登陆中' }),
      getSessionId: post('third/wechat/getSessionId', awaited),
      bindUserPhoneNumber: post('third/wechat/bindUserPhoneNumber', { ...state, loadingMsg: '获取中' }),
      jssdk: get('third/wechat/jssdk', silent),
      subscribeTemplate: get('third/wechat/subscribeTemplate', silent),
    },
    apple: { login: post('third/apple/login', { ...state, loadingMsg: '登陆中' }) },
  },
  activity: {
    myGroupon: getRecord('activity/groupon/myGroupons', awaited),
    getGrouponList: getRecord('activity/groupon'),
    grouponDetail: getRecord('activity/groupon/:id', awaited),
    signList: getRecord('activity/signin', awaited),
    signAdd: post('activity/signin'),
    replenish: post('activity/signin/replenish'),
    activity: getRecord('activity/activity/:id', awaited),
  },
  coupon: {
    list: getRecord('coupon', awaited),
    userCoupon: getRecord('user/coupon', awaited),
    listByGoods: get('coupon/listByGoods/:id', silent),
    detail: getRecord('coupon/:id', awaited, 'user_coupon_id'),
    get: post('coupon/get/:id', { showSuccess: true }),
  },
  data: {
    /** Asked for ahead of need: only who waits for it hears that it failed. */
    area: get('data/area', silent),
    faq: get('data/faq', awaited),
    richtext: getRecord('data/richtext/:id', awaited),
  },
  goods: {
    list: getRecord('goods/goods', silent),
    ids: get('goods/goods/ids', silent),
    activity: get('goods/goods/activity', silent),
    activityList: getRecord('goods/goods/activityList', awaited),
    detail: getRecord('goods/goods/:id', silent),
    comment: getRecord('goods/comment/:id', silent),
    getType: get('goods/comment/getType/:id', silent),
  },
  category: {
    list: getRecord('category'),
    getcategory: getRecord('category/all'),
  },
  cart: {
    list: get('cart', silent),
    add: post('cart/add', { showSuccess: true }),
    /** The new quantity of a line. */
    update: post('cart/:id', awaited),
    delete: post('cart/delete', again, 'ids'),
  },
  user: {
    accountLogin: post('user/accountLogin', { ...state, loadingMsg: '登录中' }),
    smsLogin: post('user/smsLogin', { ...state, loadingMsg: '登录中' }),
    smsRegister: post('user/smsRegister', { showSuccess: true, loadingMsg: '正在注册' }),
    resetPassword: post('user/resetPassword', { showSuccess: true }),
    changeMobile: post('user/changeMobile', { showSuccess: true }),
    changePassword: post('user/changePassword', { showSuccess: true }),
    changeUsername: post('user/changeUsername', { showSuccess: true }),
    profile: getRecord('user', silent),
    numData: getRecord('user/numData', silent),
    update: post('user/update', state),
    logout: post('user/logout', again),
    logoff: post('user/logoff', again),
    thirdOauthInfo: get('user/thirdOauthInfo', silent),
    favorite: {
      list: getRecord('user/favorite', awaited),
      /** Takes the mark off where there is one. */
      do: post('user/favorite/do', { ...state, showLoading: false }, 'goods_id'),
      cancel: post('user/favorite/cancel', again, 'goods_id'),
    },
    view: {
      list: getRecord('user/view', awaited),
      delete: post('user/view/delete', again),
    },
    address: {
      list: get('user/address'),
      default: get('user/address/default', silent),
      detail: getRecord('user/address/:id'),
      create: post('user/address', { showSuccess: true }),
      update: post('user/address/:id', state),
      delete: post('user/address/:id/delete', { showSuccess: true }),
    },
    invoice: {
      list: get('user/invoice'),
      detail: getRecord('user/invoice/:id'),
      create: post('user/invoice', { showSuccess: true }),
      update: post('user/invoice/:id', state),
      delete: post('user/invoice/:id/delete', { showSuccess: true }),
    },
    account: {
      /** Refused while there is none. */
      info: get('user/account', silent),
      save: post('user/account', state),
    },
    wallet: { log: getRecord('user/wallet', awaited) },
    share: {
      list: getRecord('user/share', awaited),
      add: post('user/share', silent),
    },
  },
  order: {
    calc: postForRecord('order/calc', posted),
    coupons: postForRecord('order/coupons', posted),
    create: postForRecord('order/create', { same: 'goods_list' }),
    list: getRecord('order', awaited),
    /** The same where the page looks for what became of an order. */
    newest: get('order', silent),
    invoice: getRecord('order/invoice/:id', awaited),
    /** A parcel of an order, or all parcels of one. */
    express: get('order/express/:id', awaited, 'order_id'),
    aftersale: {
      list: getRecord('order/aftersale', awaited),
      apply: post('order/aftersale', { showSuccess: true }),
      detail: getRecord('order/aftersale/:id', awaited),
      cancel: post('order/aftersale/:id/cancel', { showSuccess: true }),
      delete: post('order/aftersale/:id/delete', { showSuccess: true }),
    },
    detail: getRecord('order/:id', awaited),
    itemDetail: getRecord('order/:id/item', awaited, 'item_id'),
    cancel: post('order/:id/cancel'),
    confirm: post('order/:id/confirm'),
    applyRefund: post('order/:id/applyRefund'),
    comment: post('order/:id/comment', { showSuccess: true }),
  },
  pay: {
    prepay: post('pay/prepay', { loadingMsg: '支付中', act: '付款' }),
    /** The same where the money isn't taken yet. */
    prepare: post('pay/prepay', { ...again, loadingMsg: '支付中' }),
    withdraw: {
      rules: getRecord('pay/withdraw/rules', awaited),
      list: getRecord('pay/withdraw', awaited),
      /** The page tells of a refusal itself: -1 asks for a binding. */
      apply: post('pay/withdraw', { showError: false, act: '提现' }),
    },
  },
  trade: {
    rechargeRules: getRecord('trade/rechargeRules', awaited),
    /** It only makes an order, which is paid after that. */
    recharge: postForRecord('trade/recharge', again),
    orderLog: getRecord('trade/orderLog', awaited),
    order: getRecord('trade/order/:id', awaited),
  },
  commission: {
    /** What it refuses with is the agent's state. */
    agent: getRecord('commission/agent', silent),
    form: getRecord('commission/form', silent),
    apply: post('commission/apply', { showSuccess: true }),
    goods: getRecord('commission/goods', awaited),
    log: getRecord('commission/log', awaited),
    order: getRecord('commission/order', awaited),
    team: getRecord('commission/team', awaited),
    transfer: post('commission/transfer', { showSuccess: true }),
  },
  unifiedToken: { unifiedToken: get('unifiedToken', silent) },
  film: {
    getCityListfilm: post('movie/getCityList', posted),
    gethorsMovieList: postForRecord('movie/getList', posted),
    getCinema: post('movie/getCinemaList', posted),
    getshowdata: post('movie/getShowDate', posted),
    getShowList: post('movie/getShowList', posted),
    getmovieInfo: getRecord('movie/getInfo', awaited),
    getCityArea: postForRecord('movie/getCityArea', posted),
    getMovieList: get('movie/getMovieList', awaited),
    getCity: getRecord('movie/getCity', awaited),
    searchMovie: get('movie/searchMovie'),
    searchCinema: get('movie/searchCinema'),
    getMovieDate: get('movie/getMovieDate', awaited),
    getCinemaInfo: getRecord('movie/getCinemaInfo', awaited),
    getScheduleList: get('movie/getScheduleList', awaited),
    getSeat: getRecord('movie/getSeat', awaited),
    preOrder: postForRecord('movie/preOrder', awaited),
    orderCreate: postForRecord('movie/orderCreate', { same: 'order_sn' }),
    toggle: get('movie/toggle', silent),
  },
}

type Names<Table> = {
  [Name in keyof Table & string]: Table[Name] extends Route ? Name : `${Name}.${Names<Table[Name]>}`
}[keyof Table & string]

/** A member by its whole name, such as "goods.list". */
export type RouteName = Names<typeof routes>

export const isRoute = (entry: object): entry is Route => 'method' in entry

const flatten = (table: object, under = ''): [string, Route][] =>
  Object.entries(table).flatMap(([name, entry]: [string, object]) =>
    isRoute(entry) ? [[under + name, entry]] : flatten(entry, `${under}${name}.`),
  )

export const routesByName = Object.fromEntries(flatten(routes)) as Record<RouteName, Route>
