import { gcm } from '@noble/ciphers/aes.js'
import { bytesToHex, bytesToUtf8, hexToBytes, managedNonce, utf8ToBytes } from '@noble/ciphers/utils.js'
import { config } from '../config'
import { kept } from '../session'

if (!config.aiKey) throw new Error('the build has no VITE_AI_KEY')
const cipher = managedNonce(gcm)(hexToBytes(config.aiKey))

export const aes_encrypt = (text: string) => bytesToHex(cipher.encrypt(utf8ToBytes(text)))
/** Throws when the text is not of this key. */
const aes_decrypt = (text: string) => bytesToUtf8(cipher.decrypt(hexToBytes(text)))

/** The value of an enciphered JSON text; anything else comes back as it is. */
export function decipher(value: unknown) {
  if (typeof value !== 'string') return value
  try {
    return JSON.parse(aes_decrypt(value)) as unknown
  } catch {
    return value
  }
}

/** Keeps a value enciphered. */
export const uni_setStorageSync = (key: string, value: unknown) => kept.set(key, aes_encrypt(JSON.stringify(value)))

/** Reads such a value. One that an earlier version kept plain is enciphered on the way. */
export function uni_getStorageSync(key: string) {
  const stored = kept.value(key) ?? kept.text(key)
  if (stored && typeof stored !== 'string') uni_setStorageSync(key, stored)
  return decipher(stored)
}
