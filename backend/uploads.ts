import type { Hono } from 'hono'
import { answer, done, refused, type Answer } from './kit.ts'
import type { People } from './people.ts'

/** Keeps what is uploaded for as long as the back end runs. */
export function uploads(app: Hono, people: People) {
  const stored: File[] = []
  const store: Answer = ({ files: { iFile } }) =>
    iFile ? done({ file_id: stored.push(iFile), file_path: `/uploads/${stored.length}` }, '上传成功') : refused('请选择文件')

  answer(app, '/api', people, {
    'POST file.upload/image': store,
    'POST file.upload/video': store,
    'POST file.upload/voice': store,
    'POST file.upload/other': store,
  })
  app.get('/uploads/:id', ({ req, notFound }) => {
    const file = stored[Number(req.param('id')) - 1]
    return file ? new Response(file, { headers: { 'content-type': file.type } }) : notFound()
  })
}
