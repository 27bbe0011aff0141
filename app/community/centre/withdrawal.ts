import { yuanOf, type Account } from './account'

/** What is typed into the form of a withdrawal. */
export interface WithdrawalForm {
  username: string
  bancard: string
  bank: string
  /** In yuan. */
  cost: string
  mobile: string
}

/** Only whole yuan are paid out. The fee is a tenth of them; rewards of 100 yuan cover it. */
export function costsOf(cost: string, { rewardcost }: Pick<Account, 'rewardcost'>) {
  const applycost = Math.trunc(Number(cost)) * 100
  return { applycost, servcost: rewardcost >= 10_000 ? 0 : applycost / 10 }
}

/** What the user reads of the fee, between what they asked for and what they get. */
const feeText = (what: string, { applycost, servcost }: ReturnType<typeof costsOf>, arrives: string) =>
  `${what}${yuanOf(servcost)}元，${arrives}${yuanOf(applycost - servcost)}元，分享可获得免手续费提现！`

export const tooMuch = (costs: ReturnType<typeof costsOf>) =>
  costs.servcost
    ? feeText('当前输入超出可提现金额，你当前将要被扣除手续费:', costs, '实际提现金额为:')
    : '当前输入超出可提现金额，请重新输入!'

export function summary(form: WithdrawalForm, costs: ReturnType<typeof costsOf>) {
  const amount = costs.servcost
    ? feeText('当前将要扣除手续费:', costs, '实际到账金额为:')
    : `你申请提现的金有为:${yuanOf(costs.applycost)}元，`
  const { username, bancard, bank, mobile } = form
  return `${amount}银行户名:${username},卡号:${bancard},开户银行:${bank},联系手机:${mobile}；请仔细核对信息是否有错误！`
}

/** The first thing that is wrong with who gets the money. */
export function mistakeIn({ username, bancard, bank, mobile }: WithdrawalForm) {
  if (!username.trim()) return '请输入正确的姓名'
  if (bancard.trim().length < 16) return '请输入正确的银行号'
  if (!bank.trim()) return '请输入正确的开户银行'
  if (!mobile.trim()) return '请输入正确的手机号'
}

export const viptips = [
  {
    title: '可提现说明',
    text: '余额中还包含充值、打赏和系统奖励，所以可提现金额与余额不同。系统奖励用于抵扣提现手续费，不能提现；收到的消费红包也不能提现。',
  },
  {
    title: '提现手续费',
    text: '手续费为提现金额的10%。通过分享等获得的系统奖励可以抵扣手续费，不计入可提现金额；满100元即可使用，并抵扣该次提现的全部手续费。',
  },
  {
    title: '提现到账周期',
    text: '提交申请后，一般在1至7个法定工作日内到账；因银行原因可能延迟，请耐心等待。',
  },
]
