/*
 * Has keepFiles store what is uploaded to a shop and answers with its path and its full address,
 * built on the host of the request; without a file it answers with error 1.
 */
import type { Hono } from 'hono'
import { keepFiles, readData } from '../kit.ts'

/** What the shops upload. */
export function files(app: Hono) {
  const numberOf = keepFiles(app, '/shop-backend/:shop/storage')
  app.post('/shop-backend/:shop/file/api/upload', async context => {
    const { file } = (await readData(context)).files
    if (!file) return context.json({ error: 1, msg: '请选择文件', data: null })
    const path = `/storage/${numberOf(file)}`
    const fullurl = new URL(`/shop-backend/${context.req.param('shop')}${path}`, context.req.url).href
    return context.json({ error: 0, msg: '', data: { path, fullurl } })
  })
}
