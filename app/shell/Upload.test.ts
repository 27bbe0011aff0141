import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { openApp, signedIn } from '../../test/openApp'
import Upload from './Upload.vue'

test('the page gets what could be stored once every upload has ended, and null when nothing was chosen', async () => {
  const path = 'pages/article/detail/detail'
  const onGetImgs = vi.fn()
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    components: { [path]: defineComponent(() => () => h(Upload, { num: 3, onGetImgs })) },
    answers: {
      'file.upload/image': ({ data }) => (data.iFile === 'b.png' ? { code: 0, msg: '图片太大' } : undefined),
    },
  })
  const input = screen.getByLabelText('上传图片')
  const files = ['a.png', 'b.png', 'c.png', 'beyond-the-limit.png'].map(name => new File(['x'], name))
  await userEvent.upload(input, files)
  const stored = [1, 2].map(file_id => ({ file_id, file_path: `/uploads/${file_id}` }))
  await expect.poll(() => onGetImgs.mock.calls).toEqual([[stored]])
  expect(sentTo('file.upload/image')).toHaveLength(3)

  input.element().dispatchEvent(new Event('cancel'))
  expect(onGetImgs.mock.lastCall).toEqual([null])
})
