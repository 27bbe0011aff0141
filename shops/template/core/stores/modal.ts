/*
 * Keeps which popup is open, when a code was last sent for each purpose, and which pictures were
 * shown. The last two are written to `kept` on each change and read back when the store is
 * created, so a running countdown goes on after a reload. Button texts derive from the sending
 * time and `now`, which an interval moves on only while a countdown runs.
 */
import { useIntervalFn } from '@vueuse/core'
import { defineStore } from 'pinia'
import { reactive, ref, watch } from 'vue'
import { currentPage } from '../../../../host/stack'
import { codeButtonText, codePauseLeft } from '../../../../ui/smsCode'
import { $api, commit } from '../api'
import { kept, own } from '../kept'

export type AuthForm =
  'accountLogin' | 'smsLogin' | 'smsRegister' | 'resetPassword' | 'changeMobile' | 'changePassword' | 'changeUsername'

const unsent = { smsLogin: 0, smsRegister: 0, changeMobile: 0, resetPassword: 0 }
export type SmsPurpose = keyof typeof unsent

/** Which popup is open, and what outlives a new start: the countdowns of codes and the pictures already shown. */
export const useModalStore = defineStore('modal', () => {
  const before = kept.value<{ lastTimer?: object; advHistory?: string[] }>(own('modal-store'))
  // Kept times override the zeros, so a purpose with no kept time still has a number to count
  // from.
  const lastTimer = reactive({ ...unsent, ...before?.lastTimer })
  const advHistory = ref(before?.advHistory ?? [])
  watch([lastTimer, advHistory], () => kept.set(own('modal-store'), { lastTimer, advHistory: advHistory.value }), {
    deep: true,
    flush: 'sync',
  })

  const auth = ref<AuthForm | ''>('')
  const share = ref(false)
  const menu = ref(false)
  // Both are about the page that they were opened on, which may have had nothing to share.
  watch(currentPage, () => (share.value = menu.value = false), { flush: 'sync' })

  const now = ref(Date.now())
  const left = (purpose: SmsPurpose) => codePauseLeft(lastTimer[purpose], now.value)
  const counting = () => Object.keys(unsent).some(purpose => left(purpose as SmsPurpose) > 0)
  // Starts at once only if a kept time is still counting, and pauses itself on the first tick that
  // finds none left.
  const clock = useIntervalFn(
    () => {
      now.value = Date.now()
      if (!counting()) clock.pause()
    },
    1000,
    { immediate: counting() },
  )

  return {
    auth,
    share,
    menu,
    advHistory,
    showAuthModal: (form: AuthForm = 'smsLogin') => void (auth.value = form),
    closeAuthModal: () => void (auth.value = ''),
    showShareModal: () => void (share.value = true),
    closeShareModal: () => void (share.value = false),
    showMenuTools: () => void (menu.value = true),
    closeMenuTools: () => void (menu.value = false),

    /** Sends a code, unless the last one was sent just now. */
    async sendSmsCode(purpose: SmsPurpose, mobile: string) {
      if (left(purpose) > 0) return
      if (!(await commit($api.app.sendSms({ event: purpose, mobile })))) return
      // Reached only when the sending succeeded, so after a failure the user can try again at
      // once. `now` is set too, because it stands still while the clock is paused.
      lastTimer[purpose] = now.value = Date.now()
      clock.resume()
    },
    smsCodeButtonText: (purpose: SmsPurpose) => codeButtonText(left(purpose)),
    saveAdvHistory({ src, show }: { src: string; show: number }) {
      if (show === 1 && !advHistory.value.includes(src)) advHistory.value.push(src)
    },
  }
})
