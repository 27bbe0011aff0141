import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { findBrowser, installPackages } from './tools.mjs'

installPackages()
findBrowser()

/** Runs a tool beside the tests and keeps what it finds for the end. */
async function check(name, ...command) {
  try {
    await promisify(execFile)(process.execPath, command, { maxBuffer: Infinity })
  } catch ({ stdout, stderr }) {
    return `${name} failed:\n${stdout}${stderr}`
  }
}
/** What they found last time, so that they look only at what has changed. */
const cache = 'node_modules/.cache'
const checks = [
  check(
    'Type check',
    'node_modules/vue-tsc/bin/vue-tsc.js',
    '--noEmit',
    '--incremental',
    '--tsBuildInfoFile',
    `${cache}/types.json`,
  ),
  check(
    'Lint',
    'node_modules/eslint/bin/eslint.js',
    '--max-warnings=0',
    '--cache',
    '--cache-location',
    `${cache}/lint.json`,
    '.',
  ),
  check(
    'Format (npx prettier --write . mends it)',
    'node_modules/prettier/bin/prettier.cjs',
    '--check',
    '--cache',
    '--cache-location',
    `${cache}/format.json`,
    '.',
  ),
]

const { parseCLI, startVitest } = await import('vitest/node')
const { filter, options } = parseCLI(['vitest', 'run', ...process.argv.slice(2)])
const { state } = await startVitest('test', filter, options)
const results = state.getTestModules().flatMap(file => [...file.children.allTests()].map(test => test.result().state))
const count = wanted => results.filter(result => result === wanted).length

console.log('\nWaiting for types and style ...')
const findings = (await Promise.all(checks)).filter(Boolean)
for (const finding of findings) console.error(`\n${finding}`)

const passed = count('passed')
// Vitest also fails for what lies in no test: a file that can't be read, an error after the end, no test at all.
const failed = (count('failed') || Number(process.exitCode || !passed)) + findings.length
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
