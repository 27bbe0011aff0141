import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const PACKAGE = '@lucide/vue'
const IMPORT = /import \{([^}]+)\} from ["']@lucide\/vue["']/g

/** The file of each icon, by all its names. */
function files() {
  const list = readFileSync(`node_modules/${PACKAGE}/dist/esm/lucide-vue.mjs`, 'utf8')
  return new Map(
    [...list.matchAll(/export \{([^}]+)\} from '\.\/(icons\/[^']+)'/g)].flatMap(([, names, file]) =>
      [...names!.matchAll(/default as (\w+)/g)].map(([, name]) => [name!, file!] as const),
    ),
  )
}

/**
 * Takes icons one by one. Without a build every page and test would load the whole set, which outweighs the app; a built page
 * would bring the icons of others.
 */
export const singleIcons = (): Plugin => {
  const fileOf = files()
  return {
    name: 'single-icons',
    enforce: 'post',
    config: () => ({ optimizeDeps: { exclude: [PACKAGE] } }),
    transform: code =>
      code.includes(PACKAGE)
        ? code.replace(IMPORT, (_, names: string) =>
            names
              .split(',')
              .map(name => name.trim().split(' as '))
              .map(([name, own = name]) => `import ${own} from '${PACKAGE}/dist/esm/${fileOf.get(name!)}'`)
              .join(';'),
          )
        : undefined,
  }
}
