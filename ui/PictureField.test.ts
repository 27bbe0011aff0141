/*
 * Gives the field four files at once, one of which fails, and follows the list of kept pictures
 * through the failure and the retry.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-vue'
import { defineComponent, h, ref } from 'vue'
import PictureField from './PictureField.vue'

test('pictures that arrive together are all kept, a failed one adds nothing and can be sent again', async () => {
  // The field gets this list and hands back a new one with each change, so an upload that started
  // from an old list would drop the others.
  const pictures = ref([{ file_path: '/stored.png' }])
  let broken = true
  const upload = async ({ name }: File) => (name === 'b.png' && broken ? undefined : { file_path: `/${name}` })
  const screen = render(
    defineComponent(() => () =>
      h(PictureField, {
        limit: 4,
        upload,
        modelValue: pictures.value,
        'onUpdate:modelValue': now => (pictures.value = now),
      }),
    ),
  )
  const paths = () => pictures.value.map(picture => picture.file_path)

  // One stored picture and a limit of four leave room for three files.
  const files = ['a.png', 'b.png', 'c.png', 'beyond-the-limit.png'].map(name => new File([''], name))
  await userEvent.upload(screen.getByLabelText('上传图片'), files)
  await expect.poll(paths).toEqual(['/stored.png', '/a.png', '/c.png'])
  broken = false
  await screen.getByRole('button', { name: '上传失败，重试' }).click()
  await expect.poll(paths).toEqual(['/stored.png', '/a.png', '/c.png', '/b.png'])
  expect(screen.getByLabelText('上传图片').query()).toBeNull()
})
