/*
 * Makes sure the packages are installed, then starts the development server and prints its address
 * with a seeded login, plus a QR code when phones can reach it.
 */
import { parseArgs } from 'node:util'
import { installPackages, seededPerson, startServer } from './tools.mjs'

const { host } = parseArgs({ options: { host: { type: 'boolean' } } }).values
installPackages()
const [{ address, forPhones }, { login }] = await Promise.all([startServer({ host }), seededPerson()])
console.log(`
  ${address}
  Sign in with ${login.mobile} and the SMS code ${login.code}.
`)
if (forPhones) {
  const { encodeQR } = await import('qr')
  console.log(`  On a phone in the same network: ${forPhones}\n\n${encodeQR(forPhones, 'term')}`)
}
