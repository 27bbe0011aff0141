import type { Data } from '../../../host/client'
import { open } from '../../../host/navigate'
import { toast } from '../../../host/say'
import { config } from '../config'
import { createService, dataOf } from '../service'
import { kept, token } from '../session'
import { decipher, uni_getStorageSync } from './cipher'

interface CloudCall<T> {
  name: string
  data?: Data
  success?: (answer: { result: T }) => void
  fail?: (error: unknown) => void
}

/** It has a login of its own, which alone it ends. */
const send = createService(config.cloudUrl, token, { endings: {} })

/** What a failure says when the AI account's login has expired. */
const expired = ["'username'", "'token已过期'", "'The login status is invalid, token has expired'"]

/** Calls a function of the AI assistant's cloud. Every call ends in `success` or `fail`. */
export function sendRequest<T>({ name, data, success, fail }: CloudCall<T>) {
  const merged = config.aiMergedCalls.includes(name)
  const uniIdToken = uni_getStorageSync('user_token') || undefined
  const call = { ...data, uniIdToken, is_encry: true, moduleName: merged ? name : undefined }

  function answered(answer: unknown) {
    const result = decipher(answer) as T & { code?: number; data?: unknown }
    if (typeof result?.data === 'string') result.data = decipher(result.data)
    if (result?.code === 403) fail?.(result)
    else success?.({ result })
  }
  function failed(error: Error) {
    if (expired.some(text => error.message.includes(text))) {
      kept.remove('user_token')
      open('pages_chatGPT/pages/login/index')
    } else if (error.message) toast(error.message)
    fail?.(error)
  }
  void dataOf(send(merged ? 'get_list' : name, call)).then(answered, failed)
}
