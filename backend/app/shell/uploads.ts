/*
 * Keeps uploaded files under numbers and answers with the path that serves them.
 */
import { done, keepFiles, refused, type Answer } from '../../kit.ts'
import type { World } from '../../world/world.ts'

export function uploads({ answer, app }: World) {
  const numberOf = keepFiles(app, '/uploads')
  // The ending comes from the sent name, 'menu.final.pdf' giving '.pdf'; a name without one falls
  // back to an empty ending.
  function keep(iFile: File | undefined, ending = '') {
    if (!iFile) return refused('请选择文件')
    const file_id = numberOf(iFile)
    return done({ file_id, file_path: `/uploads/${file_id}${ending}` }, '上传成功')
  }
  const store: Answer = ({ files: { iFile } }) => keep(iFile)

  answer('/api', {
    'POST file.upload/image': store,
    'POST file.upload/video': store,
    'POST file.upload/voice': store,
    // Shared files are known by their ending.
    'POST file.upload/other': ({ files: { iFile } }) => keep(iFile, /\.\w+$/.exec(iFile?.name ?? '')?.[0]),
  })
}
