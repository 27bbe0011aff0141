import { installPackages, seededPerson, startServer } from './tools.mjs'

installPackages()
const [{ address }, { login }] = await Promise.all([startServer(), seededPerson()])
console.log(`
  ${address}
  Sign in with ${login.mobile} and the SMS code ${login.code}.
`)
