import { ref } from 'vue'
import { toast } from '../../../host/say'
import { webAddress } from '../../../ui/webAddress'

/** The address of the spoken message that plays: one at a time. */
export const playing = ref('')

let audio: HTMLAudioElement | undefined

export function stopSound() {
  audio?.pause()
  playing.value = ''
}

export function toggleSound(url: string) {
  const again = playing.value === url
  stopSound()
  if (again) return
  audio = new Audio(webAddress(url)?.href ?? (url.startsWith('blob:') ? url : ''))
  const mine = audio
  playing.value = url
  const end = () => audio === mine && stopSound()
  mine.onended = end
  mine.play().catch((reason: DOMException) => {
    // One that is cut short by another hasn't failed.
    if (reason.name === 'AbortError') return
    end()
    toast('小程序暂不支持播放该音频格式')
  })
}
