import { confirm } from '../../../host/say'

/** Whether the user knows that the commission of clips is paid to one phone number alone. */
export const knowsSamePhone = (cancel: string) =>
  confirm({
    title: '温馨提示',
    text: '抖音绑定的手机号须和本次登录APP的手机号保持一致 否则会导致佣金无法提现！！！！',
    cancel,
    confirm: '我已知晓',
    closesOutside: true,
  })
