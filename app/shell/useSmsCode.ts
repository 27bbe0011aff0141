import { useCountdown } from '@vueuse/core'
import { computed, reactive } from 'vue'
import { showLoading, toast } from '../../host/say'
import { isMobile } from '../../ui/mobile'
import { CODE_PAUSE, codeButtonText, codePauseLeft } from '../../ui/smsCode'
import { oneAtATime } from '../../ui/useSubmit'
import { _post, commit } from './requests'

const usual = {
  route: 'user.useropen/sendCode',
  badNumber: '手机有误,请重填！',
  sent: '发送成功',
  /** Shown while the code is asked for. */
  sending: '',
  /** Said when the button is tapped too early; without it the button is off until then. */
  counting: '',
}

/** A code is sent to a phone, and the next one no sooner than a minute later. `CodeField` shows it. */
export function useSmsCode(differs?: Partial<typeof usual>) {
  const { route, badNumber, sent, sending, counting } = { ...usual, ...differs }
  let sentAt = 0
  const { remaining: second, start, stop } = useCountdown(0, { onTick })
  /** Ticks stop while another app shows the message. */
  function onTick() {
    second.value = codePauseLeft(sentAt, Date.now())
  }
  const is_send = computed(() => second.value > 0)

  /** `type` says what the code is for. */
  const { submit: sendCode, busy } = oneAtATime(async (data: { mobile: string; type?: string }) => {
    if (!isMobile(data.mobile)) return toast(badNumber)
    if (is_send.value) return toast(counting)
    if (sending) showLoading(sending)
    const answer = await commit(_post, route, { ...data }, { again: true })
    if (!answer) return
    toast(sent, { icon: 'success' })
    sentAt = Date.now()
    start(CODE_PAUSE)
  })

  return reactive({
    sendCode,
    is_send,
    send_btn_txt: computed(() => codeButtonText(second.value)),
    isOff: computed(() => busy.value || (is_send.value && !counting)),
    /** Lets the next code be asked for at once. */
    stop,
  })
}

export type SmsCode = ReturnType<typeof useSmsCode>
