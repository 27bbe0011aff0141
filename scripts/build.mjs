import { installPackages } from './tools.mjs'

installPackages()
const { build } = await import('vite')
await build({ logLevel: 'warn' })
console.log('dist/ holds the app for any web server.')
