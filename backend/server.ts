import { readFile } from 'node:fs/promises'
import type { Server as HttpServer } from 'node:http'
import { getRequestListener } from '@hono/node-server'
import { Server } from 'socket.io'
import type { Plugin, PreviewServer, ViteDevServer } from 'vite'
import { createBackend } from './index.ts'
import { fileAnswer } from './kit.ts'
import { settle } from './world/clock.ts'

/** Addresses that belong to the back ends; every other one is the app's. */
const paths =
  /^\/(index\.php|api|shop\/skill\.category|picture|uploads|images?|theatre|events|hotel|messaging|cloud|buyer|geocoder|map|shop-backend|mall|h5|douyin|privacy\.html|agreement)\b/

/** Each shop's customer service has a namespace of the shop's name. */
function serveChats(httpServer: HttpServer, chats: ReturnType<typeof createBackend>['chats']) {
  // The server has other sockets, which are not for this one to close.
  const server = new Server(httpServer, { destroyUpgrade: false })
  for (const [name, connect] of Object.entries(chats)) {
    server.of(name).on('connection', socket => {
      const { answer, leave } = connect((event, data) => socket.emit(event, data))
      socket.onAny((event: string, data: unknown, acknowledge: unknown) => {
        // Any page may connect and send anything, which must not end the process.
        try {
          if (typeof acknowledge === 'function') acknowledge(answer(event, Object(data)))
        } catch {
          socket.disconnect()
        }
      })
      socket.on('disconnect', leave)
    })
  }
}

/** The clip that is named behind the address, as in "/clip.webm?music". */
async function clip({ url, headers }: Request) {
  const content = await readFile(`backend/app/video/clips/${/\?(\w+)$/.exec(url)?.[1] ?? 'sunset'}.webm`)
  return fileAnswer(new File([content], '', { type: 'video/webm' }), headers.get('range') ?? '')
}

/** Serves the development back ends on the address of the app. */
export function backend(): Plugin {
  const serve = ({ middlewares, httpServer }: ViteDevServer | PreviewServer) => {
    const { fetch, chats } = createBackend()
    const listener = getRequestListener(fetch)
    if (httpServer) serveChats(httpServer as HttpServer, chats)
    middlewares.use('/clip.webm', getRequestListener(clip))
    middlewares.use((request, response, next) => {
      if (!paths.test(request.url ?? '')) return next()
      settle()
      void listener(request, response)
    })
  }
  return {
    name: 'development-back-ends',
    configureServer: serve,
    configurePreviewServer: serve,
  }
}
