import type { Hono } from 'hono'
import { answer, done, refused, type Answer } from './kit.ts'
import type { People } from './people.ts'

/** Keeps what is uploaded for as long as the back end runs. */
export function uploads(app: Hono, people: People) {
  const stored: File[] = []
  const keep = (iFile: File | undefined, ending = '') =>
    iFile
      ? done({ file_id: stored.push(iFile), file_path: `/uploads/${stored.length}${ending}` }, '上传成功')
      : refused('请选择文件')
  const store: Answer = ({ files: { iFile } }) => keep(iFile)

  answer(app, '/api', people, {
    'POST file.upload/image': store,
    'POST file.upload/video': store,
    'POST file.upload/voice': store,
    // Shared files are known by their ending.
    'POST file.upload/other': ({ files: { iFile } }) => keep(iFile, /\.\w+$/.exec(iFile?.name ?? '')?.[0]),
  })
  app.get('/uploads/:id', ({ req, notFound }) => {
    const file = stored[parseInt(req.param('id')) - 1]
    // A page that somebody uploads has no part in the app's origin.
    const headers = { 'content-type': file?.type ?? '', 'content-security-policy': 'sandbox' }
    return file ? new Response(file, { headers }) : notFound()
  })
}
