import { after, DAY, delays, now } from './clock.ts'
import type { Person } from './people.ts'

/**
 * What a merchant sells comes in as income, and what the community gives lies apart; all other money that people have in
 * the app lies in their balance. The theatre and each web shop keep entries of their own for their members.
 */
export type Account = 'balance' | 'income' | 'points' | 'coins' | 'commission' | 'community'

export interface Entry {
  account: Account
  /** In yuan, points or gold coins, with its sign. */
  amount: number
  kind: 'task' | 'sale' | 'commission' | 'prize' | 'tip' | 'topUp' | 'purchase' | 'refund' | 'withdrawal'
  text: string
  /** When it was settled; until then, when it was entered. */
  at: number
  /** Pending is what is still to come; void never came. */
  state: 'pending' | 'settled' | 'void'
  /** The order that it belongs to. */
  number?: string
  /** Where the work was published that it is for. */
  platform?: string
  /** What else is to be said, such as why it never came. */
  memo?: string
  /** Who brought it or pays for it, and what they paid where it is a share of that. */
  from?: Person
  price?: number
}

/** Whoever has something: all that came and went. */
export interface Holder {
  entries: Entry[]
}

/** What counts as earned, and what the lists of channel partners show. */
const kinds: Record<Entry['kind'], { isEarned?: true; isOfChannel?: true }> = {
  task: { isEarned: true, isOfChannel: true },
  sale: { isEarned: true },
  commission: { isEarned: true, isOfChannel: true },
  prize: { isEarned: true },
  tip: {},
  topUp: {},
  purchase: {},
  refund: {},
  withdrawal: { isOfChannel: true },
}
export const isOfChannel = ({ kind }: Entry) => !!kinds[kind].isOfChannel

/** To the cent. */
export const cents = (amount: number) => Math.round(amount * 100) / 100

/** Enters what somebody gets, or gives where the amount is below 0. */
export function enter(
  owner: Holder,
  account: Account,
  kind: Entry['kind'],
  amount: number,
  text: string,
  more: Partial<Entry> = {},
) {
  const entry: Entry = { account, kind, amount: cents(amount), text, at: now(), state: 'settled', ...more }
  owner.entries.push(entry)
  return entry
}

/** What was pending has come. */
export const come = (entry: Entry) => Object.assign(entry, { state: 'settled', at: now() })

/**
 * Enters a reward, which is paid once somebody has looked at what it is for. It comes from the income of the merchant who
 * wanted that, or from the platform: what a merchant lacks is made up for by what comes in next.
 */
export function earn(owner: Holder, amount: number, text: string, more: Partial<Entry> = {}, paid = () => {}) {
  const entry = enter(owner, 'balance', 'task', amount, text, { ...more, state: 'pending' })
  after(delays.handling, () => {
    come(entry)
    if (entry.from) enter(entry.from, 'income', 'purchase', -amount, `达人任务：${text}`)
    paid()
  })
}

const COMMISSION = 0.05
type Commission = Entry & Required<Pick<Entry, 'from' | 'price' | 'number'>>

/**
 * Enters what whoever brought the buyer in gets of an order's price, or gives back with a refund of an order that came to
 * so much before: to the cent, nothing is left of one that is refunded wholly.
 */
export function enterCommission(
  buyer: Person,
  price: number,
  text: string,
  more: Partial<Entry> & Required<Pick<Entry, 'number'>>,
  before = 0,
) {
  const { referee } = buyer
  const amount = cents((before + price) * COMMISSION) - cents(before * COMMISSION)
  return referee ? [enter(referee, 'balance', 'commission', amount, text, { from: buyer, price, ...more })] : []
}

/** The latest first. */
export const entriesOf = ({ entries }: Holder, account: Account, state: Entry['state'] = 'settled') =>
  entries
    .filter(entry => entry.account === account && entry.state === state)
    .reverse()
    .sort((one, other) => other.at - one.at)

/** What somebody gets by the purchases of those whom they brought in. */
export const commissionOf = (owner: Holder, state?: Entry['state']) =>
  entriesOf(owner, 'balance', state).filter((entry): entry is Commission => entry.kind === 'commission')

export const sumOf = (entries: Pick<Entry, 'amount'>[]) => cents(entries.reduce((sum, { amount }) => sum + amount, 0))

/**
 * The orders that count towards somebody's commission, those first that are still to be settled: each once, less what was
 * refunded of it. One that was refunded wholly doesn't count.
 */
export function commissionedOrders(owner: Holder) {
  const orders = new Map<string, Commission>()
  for (const entry of [...commissionOf(owner, 'pending'), ...commissionOf(owner)].reverse()) {
    const { number, price, amount } = entry
    const order = orders.get(number)
    orders.set(number, order ? { ...order, price: cents(order.price + price), amount: cents(order.amount + amount) } : entry)
  }
  return [...orders.values()].filter(({ price }) => price > 0).reverse()
}

/** What tasks bring somebody. */
export const rewardsOf = (owner: Holder, state?: Entry['state']) =>
  entriesOf(owner, 'balance', state).filter(({ kind }) => kind === 'task')

/** What somebody has. What is taken back after they spent it is made up for by what comes next, and is no debt. */
export const held = (owner: Holder, account: Account) => Math.max(0, sumOf(entriesOf(owner, account)))
/** What somebody expects, and has earned in all. */
export const expected = (owner: Holder, account: Account) => sumOf(entriesOf(owner, account, 'pending'))
export const earned = (owner: Holder, account: Account) =>
  sumOf(entriesOf(owner, account).filter(({ kind }) => kinds[kind].isEarned))

/** What money is made of, in the order in which it is spent. */
const parts = ['topUp', 'earned', 'commission'] as const
const nothing = () => ({ topUp: 0, earned: 0, commission: 0 })

/** How much of each part an account holds. A refund brings back what went into its order. */
function partsOf(owner: Holder, account: Account) {
  const balance = nothing()
  const spent = new Map<string, typeof balance>()
  function move(amount: number, from: typeof balance, to: typeof balance, movable: readonly (typeof parts)[number][] = parts) {
    let left = amount
    for (const part of movable) {
      const moved = Math.min(left, Math.max(0, from[part]))
      from[part] -= moved
      to[part] += moved
      left -= moved
    }
    from.earned -= left
    to.earned += left
  }
  for (const { kind, amount, number = '' } of entriesOf(owner, account).reverse()) {
    const order = spent.get(number) ?? nothing()
    spent.set(number, order)
    if (kind === 'purchase') move(-amount, balance, order)
    else if (kind === 'refund') move(amount, order, balance)
    // Topped-up money is there to be spent.
    else if (amount < 0 && kind === 'withdrawal') move(-amount, balance, nothing(), ['earned', 'commission'])
    else balance[kind === 'topUp' || kind === 'commission' ? kind : 'earned'] += amount
  }
  return balance
}

/** What of an account can be paid out: all but what somebody topped it up with. */
export const withdrawable = (owner: Holder, account: Account = 'balance') =>
  cents(Math.max(0, held(owner, account) - partsOf(owner, account).topUp))

/** What of somebody's commission hasn't been paid out or spent yet. */
export const commissionLeft = (owner: Holder) =>
  Math.min(cents(Math.max(0, partsOf(owner, 'balance').commission)), withdrawable(owner))

/** For seeds: what came before the oldest entries, so that somebody begins with these sums. */
export function openWith(owner: Holder, account: Account, has: number, hasEarned: number) {
  const before = { at: Math.min(now(), ...owner.entries.map(({ at }) => at)) - DAY }
  const kind = account === 'income' ? 'sale' : 'task'
  enter(owner, account, kind, hasEarned - earned(owner, account), '往期收入', before)
  enter(owner, account, 'withdrawal', has - sumOf(entriesOf(owner, account)), '往期提现', before)
}
