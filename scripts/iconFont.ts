import { mkdirSync, writeFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const FILE = 'node_modules/.vite/icons.woff2'

/** Vant's icon font lies inside its styles. As a file of its own it loads with the first icon, not the first page. */
export const iconFont = (): Plugin => ({
  name: 'icon-font-file',
  apply: 'build',
  enforce: 'pre',
  transform(code, id) {
    if (!id.includes('vant/es/icon/index.css')) return
    return code.replace(/src:url\(data:font\/woff2[^,]*,([^)]+)\)[^}]*/, (_, font: string) => {
      mkdirSync('node_modules/.vite', { recursive: true })
      writeFileSync(FILE, Buffer.from(font, 'base64'))
      return `src:url(/${FILE}) format("woff2")`
    })
  },
})
