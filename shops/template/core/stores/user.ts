import { defineStore } from 'pinia'
import { renewPages } from '../../../../host/stack'
import { $api, ask, commit } from '../api'
import { build } from '../build'
import { kept, memberId, own, sessionToken } from '../kept'
import type { ShareLog } from '../shareInfo'
import { useCartStore } from './cart'
import { useModalStore } from './modal'

export interface UserInfo {
  id: number
  avatar: string
  nickname: string
  username: string
  mobile: string
  gender: number | string
  /** What the user has set. */
  verification: { username: boolean; password: boolean; mobile: boolean }
  money: string
  score: number
  commission: string
  total_consume: string
  /** Who brought the user. */
  parent_user?: { avatar: string; nickname: string }
}

type OfTeam<Name extends string> = { [Key in `${Name}_${'all' | 1 | 2}`]: number }

/** The record of a distribution agent. Amounts are yuan; 1 and 2 are the levels below the agent, 0 is the agent's own. */
export interface AgentInfo extends OfTeam<'child_user_count'>, OfTeam<'child_agent_count'>, OfTeam<'child_order_count'> {
  level_info?: { name: string; image?: string }
  total_income: string
  /** Commission that is not credited yet. */
  pending_reward: string
  child_order_count_0: number
  child_order_money_all: string
  child_order_money_1: string
  child_order_money_2: string
  child_order_money_0: string
}

// What an answer leaves out of them is nought. Before there is one, nothing is known.
const emptyPurse = { money: '0.00', score: 0, commission: '0.00', total_consume: '0.00' }
const noTeam = { child_user_count_all: 0, child_user_count_1: 0, child_user_count_2: 0 }
const noAgents = { child_agent_count_all: 0, child_agent_count_1: 0, child_agent_count_2: 0 }
const noOrders = { child_order_count_all: 0, child_order_count_0: 0, child_order_count_1: 0, child_order_count_2: 0 }
const noSales = {
  child_order_money_all: '0.00',
  child_order_money_0: '0.00',
  child_order_money_1: '0.00',
  child_order_money_2: '0.00',
}
/** The states of who has yet to become an agent. */
const NOT_YET_AGENTS = [100, 103, 104, 105, 106]
const nothingEarned = { total_income: '0.00', pending_reward: '0.00', ...noTeam, ...noAgents, ...noOrders, ...noSales }

interface NumData {
  coupons_num: number
  order_num: {
    unpaid: number
    noget: number
    /** Those of them that are no film tickets. Not every back end tells. */
    takeaway?: number
    nocomment: number
    aftersale: number
  }
}

const signedOut = () => ({
  userInfo: {} as Partial<UserInfo>,
  numData: {} as Partial<NumData>,
  agentInfo: {} as Partial<AgentInfo>,
})

/** The session and whose it is. */
export const useUserStore = defineStore('user', {
  state: () => ({
    isLogin: !!sessionToken(),
    /** Counts those that ended: an answer about an earlier user is dropped. */
    session: 0,
    /** Whose pages are open; empty while they are nobody's. Who has to sign in again goes on with them. */
    owner: memberId(),
    ...signedOut(),
  }),
  getters: {
    /** What pages call the user. Nothing until that is known. */
    name({ isLogin, userInfo: { nickname } }) {
      if (!isLogin) return '请先登录'
      return nickname === undefined ? '' : nickname || '未设置昵称'
    },
  },
  actions: {
    /** A first token signs in and loads the user; a later one renews the session. */
    setToken(token: string) {
      // Whose a new login is, only their record tells.
      if (!this.isLogin) kept.remove(own('member'))
      kept.set(build.tokenKey, token)
      if (this.isLogin) return
      this.isLogin = true
      void this.updateUserData()
    },
    /** Gives nothing when the user couldn't be read. */
    async getInfo() {
      const mine = this.session
      const member = memberId()
      const info = await ask($api.user.profile<UserInfo>())
      // Somebody else may have signed in, also in another tab.
      if (!info || mine !== this.session || (member && member !== memberId())) return
      // A record without a number tells of nobody else.
      const id = String(info.id ?? this.owner)
      this.owner ||= id
      // Where another tab has told of them first, these are theirs by now.
      if (id !== memberId() && id !== this.owner) kept.remove(own('searchHistory'))
      kept.set(own('member'), id)
      this.follow()
      return (this.userInfo = { ...emptyPurse, ...info })
    },
    /** Pages begin anew for another member, be it that they signed in here or, as anybody may sign out there, in another tab. */
    follow() {
      const member = memberId()
      // Whoever has just signed in elsewhere isn't known yet.
      if (sessionToken() && !member) return
      const isSame = member === this.owner
      if (isSame && this.isLogin) return
      this.owner = member
      this.begin()
      if (this.isLogin) useModalStore().closeAuthModal()
      if (!isSame) renewPages()
    },
    /** Whether the open pages are those of whoever is signed in, perhaps in another tab. Nothing when that can't be told. */
    async isOwner() {
      const { owner } = this
      if (!owner || !sessionToken()) return true
      if (!memberId()) await this.getInfo()
      return memberId() ? memberId() === owner : undefined
    },
    async updateUserData() {
      if (!this.isLogin) return
      const mine = this.session
      const [, counts] = await Promise.all([this.getInfo(), ask($api.user.numData<NumData>())])
      if (counts && mine === this.session) this.numData = counts
    },
    /** Whether the user is signed out now. By force it happens here alone: the back end has ended the session. */
    async logout(force = false) {
      if (!force && !(await commit($api.user.logout()))) return false
      kept.remove(build.tokenKey, own('socketUserToken'), own('socketSessionId'))
      // Who only has to sign in again finds things as they were.
      if (!force) kept.remove(own('searchHistory'), own('member'))
      this.begin()
      return true
    },
    /** The back end has ended the session. */
    end() {
      const modal = useModalStore()
      // Who is signing in again already keeps what they have typed. What only members change has to wait.
      if (this.isLogin || !modal.auth || modal.auth.startsWith('change')) modal.showAuthModal()
      void this.logout(true)
    },
    /** Begins anew for whomever the kept token signs in, if there is one: nothing is known of them yet. */
    begin() {
      this.session++
      useCartStore().clear()
      Object.assign(this, { isLogin: !!sessionToken(), ...signedOut() })
      void this.updateUserData()
    },
    /** What the back end refuses with tells the agent's state. */
    async getAgentInfo() {
      const mine = this.session
      const answer = await $api.commission.agent<unknown>()
      if (!answer || mine !== this.session) return
      if (answer.error === 0) this.agentInfo = { ...nothingEarned, ...(answer.data as AgentInfo) }
      else if (NOT_YET_AGENTS.includes(answer.error)) this.agentInfo = nothingEarned
      return answer
    },
    addShareLog: (record: ShareLog) => $api.user.share.add(record),
  },
})
