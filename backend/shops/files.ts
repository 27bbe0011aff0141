import type { Hono } from 'hono'
import { readData } from '../kit.ts'

/** Keeps what the shops upload for as long as the back end runs. */
export function files(app: Hono) {
  const stored: File[] = []
  app.post('/shop-backend/:shop/file/api/upload', async context => {
    const { file } = (await readData(context)).files
    if (!file) return context.json({ error: 1, msg: '请选择文件', data: null })
    const path = `/storage/${stored.push(file)}`
    const fullurl = new URL(`/shop-backend/${context.req.param('shop')}${path}`, context.req.url).href
    return context.json({ error: 0, msg: '', data: { path, fullurl } })
  })
  app.get('/shop-backend/:shop/storage/:id', ({ req, body }) => {
    const file = stored[Number(req.param('id')) - 1]
    return file ? new Response(file, { headers: { 'content-type': file.type } }) : body(null, 404)
  })
}
