import { FEED, noChoice, nowhere, question } from './home/feed/question'
import { askAhead } from './shell/mainClient'
import { identity } from './shell/session'

/** Runs while the rest of the app's code is on its way: asks for the jobs that the app opens on. */
const opensOnJobs = location.hash.length < 3 ? identity() !== '商家' : location.hash === '#/pages/reindex/reindex'
if (opensOnJobs) askAhead(FEED, question(1, noChoice(), nowhere))
