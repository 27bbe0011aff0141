import { renameSync, rmSync } from 'node:fs'
import { buildAll, installPackages } from './tools.mjs'

installPackages()
// Beside the last build, which may be in use until the new one is whole.
await buildAll('dist.next')
rmSync('dist', { recursive: true, force: true })
renameSync('dist.next', 'dist')
console.log('dist/ holds the app and its shops for any web server.')
