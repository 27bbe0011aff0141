/*
 * Lays down as data what the login popup shows: titles, fields with their rules, the words on the
 * button and the links from one form to another. The table is keyed by AuthForm, so a new member
 * of that type doesn't compile until it has a row here. Rows are put together from what one helper
 * makes, with rules taken from ShopFormRules. Fields that several forms need are made once and
 * shared between the rows.
 */
import type { FieldProps, FieldRule } from 'vant'
import { mobileInput } from '../../../../ui/mobile'
import type { AuthForm } from '../../core/stores/modal'
import type { UserInfo } from '../../core/stores/user'
import { ShopFormRules } from '../formRules'

interface Link {
  text: string
  to: AuthForm
}

interface FormRow {
  /**
   * A function where the words depend on what is known of the user.
   */
  title: string | ((user: Partial<UserInfo>) => string)
  subtitle: string
  fields: ReturnType<typeof field>[]
  /** What is wrong with the last field beside the others. */
  compare?: (typed: Record<string, string>) => string | undefined
  action: string
  /** The user has to agree to the shop's terms first. */
  agreement?: true
  /** It changes the user's record. */
  change?: true
  /** Stands in the first field. */
  aside?: Link
  /** Stands below the form. */
  link?: Link
}

type Look = Pick<Partial<FieldProps>, 'type' | 'maxlength' | 'autocomplete' | 'formatter'>

/**
 * Look has no name, label, placeholder or rules, so spreading it last can't overwrite them.
 */
const field = (name: string, label: string, placeholder: string, rules: FieldRule[], look: Look) => ({
  name,
  label,
  placeholder,
  rules,
  ...look,
})

const { account, username, password, reNewPassword } = ShopFormRules
/**
 * The two autocomplete values tell the browser whether to fill in a saved password or to offer a
 * new one.
 */
const known: Look = { type: 'password', autocomplete: 'current-password' }
const chosen: Look = { type: 'password', autocomplete: 'new-password' }

/**
 * This one object stands in smsLogin, smsRegister, resetPassword and changeMobile, as code does,
 * so a change to it shows in all four.
 */
const mobile = field('mobile', '手机号', '请输入手机号', ShopFormRules.mobile, mobileInput)
/**
 * Typing ends at the 4 digits that the rule asks for when the form is sent.
 */
const code = field('code', '验证码', '请输入验证码', ShopFormRules.code, {
  type: 'digit',
  maxlength: 4,
  autocomplete: 'one-time-code',
})
const newPassword = field('password', '密码', '请输入密码', password, chosen)

const forgotten: Link = { text: '忘记密码', to: 'resetPassword' }
const register: Link = { text: '立即注册', to: 'smsRegister' }
const goBack: Link = { text: '返回登录', to: 'accountLogin' }

/** The forms of the login popup. Each sends its fields to the member of `$api.user` that has its name. */
export const forms: Record<AuthForm, FormRow> = {
  accountLogin: {
    title: '账号登录',
    subtitle: '如果未设置过密码，请点击忘记密码',
    fields: [
      field('account', '账号', '请输入账号', account, { autocomplete: 'username' }),
      field('password', '密码', '请输入密码', password, known),
    ],
    action: '登录',
    agreement: true,
    aside: forgotten,
    link: register,
  },
  smsLogin: {
    title: '短信登录',
    subtitle: '未注册手机号请先点击下方立即注册',
    fields: [mobile, code],
    action: '登录',
    agreement: true,
    link: register,
  },
  smsRegister: {
    title: '注册',
    subtitle: '请使用本人手机号完成注册',
    fields: [mobile, code, newPassword],
    action: '注册',
    agreement: true,
    link: goBack,
  },
  resetPassword: {
    title: '重置密码',
    subtitle: '为了您的账号安全，设置密码前请先进行安全验证',
    fields: [mobile, code, newPassword],
    action: '确认',
    change: true,
    link: goBack,
  },
  changeMobile: {
    // The user is Partial, so verification may be missing. That counts as having no number yet and
    // gives the title for binding one.
    title: ({ verification }) => (verification?.mobile ? '更换手机号' : '绑定手机号'),
    subtitle: '为了您的账号安全，请使用本人手机号码',
    fields: [mobile, code],
    action: '确认',
    change: true,
  },
  changePassword: {
    title: '修改密码',
    subtitle: '如密码丢失或未设置,请点击忘记密码重新设置',
    fields: [
      field('oldPassword', '旧密码', '请输入旧密码', password, known),
      field('newPassword', '新密码', '请输入新密码', password, chosen),
      field('reNewPassword', '确认密码', '请重新输入您的新密码', reNewPassword, chosen),
    ],
    // The parameters have to match the names of the fields above. The repetition is checked first:
    // old "abcdef", new "abcdef" and again "abcdeg" gives the message about the two that differ,
    // not the one about the old password. Nothing is returned when all is well.
    compare({ oldPassword, newPassword, reNewPassword }) {
      if (reNewPassword !== newPassword) return '两次输入的密码不一致'
      if (newPassword === oldPassword) return '新密码不能与旧密码相同'
    },
    action: '确认',
    change: true,
    aside: forgotten,
  },
  changeUsername: {
    title: '修改用户名',
    subtitle: '用户名仅限修改一次',
    fields: [field('username', '用户名', '请输入用户名', username, { autocomplete: 'username' })],
    action: '保存',
    change: true,
  },
}

/** The two that stand side by side under one head. */
export const logins: AuthForm[] = ['accountLogin', 'smsLogin']
