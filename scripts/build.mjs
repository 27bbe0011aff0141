import { installPackages, load } from './tools.mjs'

installPackages()
// Vite would take it for development because it reads the table of shops first: a build with all that stands in for a phone.
process.env.NODE_ENV = 'production'
const { build } = await import('vite')
const { buildShop, shops } = await load('./scripts/shops.ts')

await build({ logLevel: 'warn' })
for (const { path, folder } of shops) {
  await build({ logLevel: 'warn', plugins: [buildShop(folder)], build: { outDir: `dist/${path}` } })
}
console.log('dist/ holds the app and its shops for any web server.')
