import { createKept } from '../../../host/kept'
import { build } from './build'

const all = createKept('')

/** What the shops keep, under bare names. Names with a colon are the phone app's, which may live at the same origin. */
export const kept = { ...all, keys: () => all.keys().filter(key => !key.includes(':')) }

export const sessionToken = () => kept.text(build.tokenKey)
