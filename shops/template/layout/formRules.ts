import type { FieldRule } from 'vant'
import { isMobile } from '../../../ui/mobile'

const required = (message: string): FieldRule => ({ required: true, message, trigger: ['onChange', 'onSubmit'] })

/** Said of a beginning that can't become right while it is typed, and of a wrong text when the form is sent. */
const shaped = (message: string, isWhole: (text: string) => boolean, beginning = /^/): FieldRule[] => [
  { pattern: beginning, message, trigger: 'onChange', validateEmpty: false },
  { validator: isWhole, message, trigger: 'onSubmit' },
]

/** What forms of the shop ask of their fields. */
export const ShopFormRules = {
  account: [required('请输入账号')],
  password: [required('请输入密码'), ...shaped('密码至少6位', text => text.length >= 6)],
  reNewPassword: [required('请确认密码')],
  mobile: [required('请输入手机号'), ...shaped('请输入正确的手机号', isMobile, /^1([3-9]|$)/)],
  code: [required('请输入验证码'), ...shaped('请输入4位验证码', text => text.length === 4)],
  username: [
    required('请输入用户名'),
    ...shaped('请以字母开头，用4至20位字母、数字或下划线', text => text.length >= 4, /^[a-z]\w{0,19}$/i),
  ],
  name: [required('请输入名称')],
  tax_no: [required('请输入税号'), ...shaped('请输入正确的税号', text => /^[0-9A-Z]{15,20}$/i.test(text))],
  consignee: [required('请输入收货人姓名')],
  region: [required('请选择您的位置')],
  address: [required('请输入详细地址')],
  accountHolder: [required('请输入姓名')],
  bank: [required('请输入开户行')],
  cardNumber: [required('请输入银行卡号'), ...shaped('请输入正确的银行卡号', text => /^\d{12,19}$/.test(text), /^\d*$/)],
  alipay: [
    required('请输入支付宝账号'),
    ...shaped('请输入正确的邮箱或手机号', text => isMobile(text) || /^\S+@\S+\.\S+$/.test(text)),
  ],
} satisfies Record<string, FieldRule[]>
