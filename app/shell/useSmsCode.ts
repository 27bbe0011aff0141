import { useIntervalFn } from '@vueuse/core'
import { computed, ref } from 'vue'
import { toast } from '../../host/say'
import { useSubmit } from '../../ui/useSubmit'
import { _post, commit } from './requests'

/** Eleven digits, the first 1 and the second 3 to 9. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** A button that sends a code to a phone and then counts a minute down. */
export function useSmsCode(type: string, mobile: () => string) {
  const second = ref(0)
  const { pause, resume } = useIntervalFn(() => --second.value || pause(), 1000, { immediate: false })

  const { submit: sendCode, busy } = useSubmit(async () => {
    if (!isMobile(mobile())) return toast('手机有误,请重填！')
    if (!(await commit(_post, 'user.useropen/sendCode', { mobile: mobile(), type }))) return
    toast('发送成功', { icon: 'success' })
    second.value = 60
    resume()
  })

  return {
    sendCode,
    is_send: computed(() => busy.value || second.value > 0),
    send_btn_txt: computed(() => (second.value ? `${second.value}秒` : '获取验证码')),
  }
}
