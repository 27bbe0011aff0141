import type { Question } from '../../../host/say'

/** Asked before an account is deleted for good, with the money that goes with it. */
export const deletionWith = (money: string): Question => ({
  title: '注销账号',
  text: `· 商家和达人身份下的可提现余额已结清
· 商家和达人的抖音账号已全部解绑
· 商家身份下的所有抖音、微信商品已下架
· 商家身份下的抖音、微信商品没有待核销的订单
· 商家身份下的活动以下架或关闭

成功注销后，你将无法登陆此账号或找回本账号下的任何信息(即使你使用相同手机号码或微信再次注册并使用Kestiva)，包括但不限于:
· ${money}
· 实名认证、个人资料、身份证照片等信息
· 交易记录、收支明细、历史账单等信息
· 绑定的银行卡&支付宝信息
· 商会信息、粉丝信息`,
})
