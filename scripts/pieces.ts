import { resolve } from 'node:path'
import type { Plugin, Rolldown } from 'vite'
import { shops } from './shops.ts'

/** Where a module lies in the project, whose own folder may be called "app" or "host". */
const inProject = (id: string) => id.replace(process.cwd(), '')
const among = (modules: RegExp) => (id: string) => modules.test(inProject(id))
const areaOf = (id: string) => inProject(id).split('/')[2]

/** What the phone app and its shops are both made of, the helpers of the build too. */
const both = (id: string) => id.startsWith('\0') || among(/^\/(host|ui|node_modules)\//)(id)

/** All that some modules bring along, also what they only may come to load where `later` says so. */
function broughtBy(starts: string[], later: boolean, graph: Rolldown.ChunkingContext) {
  const found = new Set<string>()
  function add(id: string) {
    if (found.has(id)) return
    found.add(id)
    const { importedIds = [], dynamicallyImportedIds = [] } = graph.getModuleInfo(id) ?? {}
    for (const other of later ? [...importedIds, ...dynamicallyImportedIds] : importedIds) add(other)
  }
  for (const start of starts) add(resolve(start))
  return found
}

let goods: Set<string> | undefined
/** Most links to a shop lead to a goods: what its page needs comes without the rest, and in few files. */
function isOfGoods(id: string, graph: Rolldown.ChunkingContext) {
  const pages = shops.map(({ goodsPage }) => goodsPage)
  return (goods ??= broughtBy(pages, false, graph)).has(id)
}

let all: Set<string> | undefined
function isOfShops(id: string, graph: Rolldown.ChunkingContext) {
  const starts = ['template/start.ts', ...shops.map(({ folder }) => `${folder}/build.ts`)]
  return (all ??= broughtBy(
    starts.map(start => `shops/${start}`),
    true,
    graph,
  )).has(id)
}

/**
 * How a build is cut into files: a module goes to the first of these groups that takes it, with all it imports. The two
 * that come first hold what a shop finds on a phone which has the app. None of them imports what is somebody's own, as
 * that would start the app within a shop.
 */
export const pieces: Rolldown.OutputOptions['codeSplitting'] = {
  groups: [
    { name: 'base', test: both, tags: ['$initial'] },
    {
      debugName: 'common',
      name: (id, graph) => (isOfGoods(id, graph) ? 'common' : isOfShops(id, graph) ? 'further' : 'phone'),
      test: both,
      minShareCount: 2,
    },
    { name: 'start', test: among(/^\/app\//), tags: ['$initial'] },
    // What a single shop adds to the template stays in its own first file.
    { name: 'shop', test: among(/^\/shops\/(template|servers)/), tags: ['$initial'] },
    { debugName: 'goods', name: (id, graph) => (isOfGoods(id, graph) ? 'goods' : null), test: among(/^\/shops\//) },
    // Fetched while the user reads.
    { name: 'idle', test: among(/^\/app\/(shell|account\/webview|icon)\b/) },
    // What an area lends to others comes without the rest of it.
    { debugName: 'lent', name: id => `${areaOf(id)}-parts`, test: among(/^\/app\/\w+\/index\.ts/) },
    // The first page of an area brings the others.
    { debugName: 'area', name: areaOf, test: among(/^\/app\/\w+\//) },
  ],
}

/** Pieces of which a first page uses most: the browser makes them ready as they arrive, not function by function. */
export const readyAtOnce = (): Plugin => ({
  name: 'ready-at-once',
  apply: 'build',
  generateBundle: {
    // The comment counts only where nothing stands before it.
    order: 'post',
    handler(_, bundle) {
      for (const piece of Object.values(bundle)) {
        if (piece.type === 'chunk' && ['base', 'start', 'shop'].includes(piece.name)) {
          piece.code = `//# allFunctionsCalledOnLoad\n${piece.code}`
        }
      }
    },
  },
})
