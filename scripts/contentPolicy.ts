/*
 * Writes a content security policy into the head of each built page. Scripts run only from the
 * page's own origin or when their hash is listed, while pictures, clips and connections may use
 * any host.
 */
import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

const INLINE_SCRIPT = /<script>([\s\S]*?)<\/script>/g
const hashOf = (text: string) => `'sha256-${createHash('sha256').update(text).digest('base64')}'`

/** A built page says itself what it runs and loads, so that no text from outside becomes code in it. */
export const contentPolicy = (): Plugin => ({
  name: 'content-policy',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      // Each hash covers the exact text between the tags, spaces too, so a later change to a
      // script would keep it from running.
      const own = [...html.matchAll(INLINE_SCRIPT)].map(([, text]) => hashOf(text!))
      const rules = {
        'default-src': ["'self'"],
        'script-src': ["'self'", ...own],
        'style-src': ["'self'", "'unsafe-inline'"],
        'img-src': ['*', 'data:', 'blob:'],
        'media-src': ['*', 'data:', 'blob:'],
        'font-src': ["'self'", 'data:'],
        'connect-src': ['*', 'blob:', 'data:'],
        'frame-src': ['http:', 'https:'],
        'worker-src': ["'self'", 'blob:'],
        'object-src': ["'none'"],
        'base-uri': ["'none'"],
        'form-action': ["'self'"],
      }
      const content = Object.entries(rules)
        .map(([name, sources]) => [name, ...sources].join(' '))
        .join('; ')
      // A policy in a meta tag governs only what follows it, so it goes first in the head.
      return [{ tag: 'meta', attrs: { 'http-equiv': 'content-security-policy', content }, injectTo: 'head-prepend' }]
    },
  },
})
