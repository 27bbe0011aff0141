/**
 * How a build is cut into files. The entry page comes in one piece with all that it needs; a shop's is made of blocks, which
 * come along. What so many others need is another piece. It is fetched while the user reads, as are the notices and the frame
 * of the shops, who have a long way of their own from there. An area's pages come together: the first one brings the others.
 * Each piece holds all that it needs and no earlier one has, so none has to wait for another that waits for it.
 */
const START = /^\/(app\/main\.ts|shops\/(template|shop|takeaway|pet)\/(.+\/)?(HomePage|blocks\/\w+)\.vue)$/
const IDLE = /^\/(host\/Notices\.vue|app\/shell\/(updates|background)\.ts|app\/account\/webview\/WebViewPage\.vue)$/

/** Where a module lies in the project, whose own folder may be called "app" or "host". */
const inProject = (id: string) => id.replace(process.cwd(), '')
const among = (modules: RegExp) => (id: string) => modules.test(inProject(id))

export const pieces = (minShareCount: number) => ({
  groups: [
    { name: 'start', test: among(START), priority: 3 },
    { name: 'shared', test: among(/^\/(ui|host|app\/shell|node_modules)\//), minShareCount, priority: 2 },
    { name: 'idle', test: among(IDLE), priority: 1 },
    { debugName: 'area', name: (id: string) => /^\/app\/(\w+)\//.exec(inProject(id))?.[1] ?? null },
  ],
})
