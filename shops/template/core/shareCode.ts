import { readAddress, type Query } from '../../../host/address'

/** The pages that a share code can name, by their number there, and what each is given. */
const pages: Record<string, { path: string; keys: string[] }> = {
  2: { path: 'pages/goods/index', keys: ['id'] },
  3: { path: 'pages/goods/groupon', keys: ['id', 'activity_id'] },
  4: { path: 'pages/goods/seckill', keys: ['id', 'activity_id'] },
  5: { path: 'pages/activity/groupon/detail', keys: ['id'] },
}

interface LinkedPage {
  path: string
  query: Query
}

/** The page that was shared; nothing for the home page, and for none that is known. */
export function sharedPage(spm = ''): LinkedPage | undefined {
  const [, number = '', key = ''] = spm.split('.')
  const page = pages[number]
  const values = key.split(',')
  return page && { path: page.path, query: Object.fromEntries(page.keys.map((name, at) => [name, values[at] ?? ''])) }
}

/** The page that a link leads to. Shared ones name the home page, which goes on to theirs. */
export function linkedPage(address: string): LinkedPage {
  const { path, query } = readAddress(address)
  return (Object.keys(query).join() === 'spm' && sharedPage(query.spm)) || { path, query }
}
