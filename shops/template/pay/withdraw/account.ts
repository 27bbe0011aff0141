import type { FieldRule, FieldType } from 'vant'
import { ShopFormRules } from '../../layout/formRules'
import type { PayWay } from '../methods'

/** Where commission is paid to. */
export interface WithdrawAccount {
  /** Empty until one is chosen. */
  type: string
  account_name?: string
  /** The name of the bank. */
  account_header?: string
  account_no?: string
}

type Detail = 'account_name' | 'account_header' | 'account_no'

interface Field {
  name: Detail
  label: string
  placeholder: string
  rules: FieldRule[]
  type?: FieldType
}

const owner: Field = {
  name: 'account_name',
  label: '真实姓名',
  placeholder: '请输入您的真实姓名',
  rules: ShopFormRules.accountHolder,
}

export interface Payout extends PayWay {
  /** What its form is called. */
  form: string
  fields: Field[]
}

/** The ways of being paid, and what each needs to know. */
export const payouts: Payout[] = [
  { value: 'wechat', title: '微信零钱', icon: 'wechat-pay', colour: '#07c160', form: '绑定微信', fields: [owner] },
  {
    value: 'alipay',
    title: '支付宝账户',
    icon: 'alipay',
    colour: '#1677ff',
    form: '绑定支付宝',
    fields: [
      owner,
      { name: 'account_no', label: '支付宝', placeholder: '请输入支付宝 邮箱/手机号', rules: ShopFormRules.alipay },
    ],
  },
  {
    value: 'bank',
    title: '银行卡转账',
    icon: 'credit-pay',
    colour: '#ff9500',
    form: '绑定银行卡',
    fields: [
      { ...owner, label: '持卡人', placeholder: '请输入持卡人' },
      { name: 'account_header', label: '开户行', placeholder: '请输入开户行', rules: ShopFormRules.bank },
      { name: 'account_no', label: '银行卡号', placeholder: '请输入银行卡号', rules: ShopFormRules.cardNumber, type: 'digit' },
    ],
  },
]

export const payoutOf = ({ type }: WithdrawAccount) => payouts.find(({ value }) => value === type)

/** Without what else a stored record carries. */
export const inShort = ({ type, account_header, account_name, account_no }: WithdrawAccount): WithdrawAccount => ({
  type,
  account_header,
  account_name,
  account_no,
})
