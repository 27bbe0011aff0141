import type { FieldRule } from 'vant'
import { isMobile } from '../mobile'

export const required = (message: string): FieldRule => ({ required: true, message })

export const upTo = (most: number, message: string): FieldRule => ({
  validator: (text: string) => text.length <= most,
  message,
})

/** A phone number of the mainland. */
export const mobile = (message = '手机号码不正确'): FieldRule => ({ validator: isMobile, message })

/** The levels that a platform gives its sellers. */
export const levels = Array.from({ length: 8 }, (_, level) => ({ text: `Lv${level}`, value: String(level) }))
