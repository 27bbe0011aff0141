import { createReadStream } from 'node:fs'
import { getRequestListener } from '@hono/node-server'
import type { Connect, Plugin } from 'vite'
import { createBackend } from './index.ts'

/** Addresses that belong to the back ends; every other one is the app's. */
const paths = /^\/(index\.php|api|picture|uploads|images|theatre|events|hotel|messaging|cloud|geocoder|shop-backend|mall)\b/

/** Serves the development back ends on the address of the app. */
export function backend(): Plugin {
  const serve = (middlewares: Connect.Server) => {
    const listener = getRequestListener(createBackend().fetch)
    middlewares.use('/clip.webm', (_, response) => {
      response.setHeader('content-type', 'video/webm')
      createReadStream('backend/clip.webm').pipe(response)
    })
    middlewares.use((request, response, next) =>
      paths.test(request.url ?? '') ? void listener(request, response) : next(),
    )
  }
  return {
    name: 'development-back-ends',
    configureServer: ({ middlewares }) => serve(middlewares),
    configurePreviewServer: ({ middlewares }) => serve(middlewares),
  }
}
