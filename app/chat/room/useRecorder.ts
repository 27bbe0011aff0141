import { useEventListener } from '@vueuse/core'
import { onUnmounted, ref } from 'vue'
import { confirm, toast } from '../../../host/say'

/** In milliseconds. */
const LONGEST = 60_000
const SHORTEST = 1000

export interface Recording {
  file: File
  /** In seconds. */
  duration: number
}

/** Records the user's voice for as long as they hold the button. */
export function useRecorder(done: (recording: Recording) => void, refused: () => void) {
  const recording = ref(false)
  /** Ends what is being recorded, or what is about to be. */
  let end = () => {}
  /** Whoever leaves the chat sends nothing more. */
  let left = false

  async function start() {
    end()
    const held = new AbortController()
    end = () => held.abort()
    const stream = await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => undefined)
    if (!stream) {
      await confirm({ title: '授权提示', text: '请前往设置页打开麦克风' })
      return refused()
    }
    const release = () => stream.getTracks().forEach(track => track.stop())
    if (held.signal.aborted) {
      release()
      return toast('录音时间太短')
    }

    const parts: Blob[] = []
    const recorder = new MediaRecorder(stream)
    const since = Date.now()
    recorder.ondataavailable = ({ data }) => parts.push(data)
    recorder.onstop = () => {
      release()
      recording.value = false
      if (left) return
      const duration = Date.now() - since
      if (duration < SHORTEST) return toast('录音时间太短')
      const type = recorder.mimeType
      const file = new File(parts, type.includes('mp4') ? 'voice.m4a' : 'voice.webm', { type })
      done({ file, duration: Math.round(duration / 1000) })
    }
    recorder.start()
    recording.value = true
    const limit = setTimeout(() => held.abort(), LONGEST)
    held.signal.addEventListener('abort', () => {
      clearTimeout(limit)
      if (recorder.state !== 'inactive') recorder.stop()
    })
  }

  const stop = () => end()
  // The finger may have slipped off the button.
  useEventListener(['pointerup', 'pointercancel'], stop)
  onUnmounted(() => {
    left = true
    stop()
  })
  return { recording, start }
}
