/*
 * Drives the two upload components inside the running app, while each test answers
 * file.upload/image itself. An answer of undefined leaves the request to the default of openApp,
 * which stores the file under the next id. Promises that a test settles by hand hold an upload
 * open, so that what shows meanwhile can be checked. A picture is followed from the file input
 * through progress, refusal and retry to the value that the form or page receives.
 */
import { Field, Form } from 'vant'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { openApp, signedIn } from '../../test/openApp'
import { photo } from '../../test/photo'
import { signIn } from '../../test/signIn'
import { useLeaveQuestion } from '../../ui/form/useLeaveQuestion'
import { useSubmit } from '../../ui/useSubmit'
import PictureField from './PictureField.vue'
import Upload from './Upload.vue'
import type { StoredFile } from './uploadFile'

const path = 'pages/article/detail/detail'
const pictures = (...names: string[]) => names.map(name => new File(['x'], name, { type: 'image/png' }))

test('a form counts the pictures that are stored, waits for the last upload, and keeps to itself while one has failed', async () => {
  const onSubmit = vi.fn<(values: { images: StoredFile[] }) => Promise<void>>()
  const images = ref<StoredFile[]>([])
  const update = (now: StoredFile[]) => (images.value = now)
  const row = () =>
    h(
      Field,
      { name: 'images', label: '截图证明', rules: [{ required: true, message: '请先上传截图' }] },
      {
        input: () => h(PictureField, { limit: 3, modelValue: images.value, 'onUpdate:modelValue': update }),
      },
    )
  const form = defineComponent(() => {
    const { submit } = useSubmit(onSubmit)
    return () => h(Form, { onSubmit: submit }, () => [row(), h('button', '提交')])
  })
  let broken = true
  let letGo = () => {}
  const last = new Promise<void>(resolve => (letGo = resolve))
  const { screen } = await openApp(path, {
    stored: signedIn,
    components: { [path]: form },
    answers: {
      'file.upload/image': async ({ data }) => {
        // The names part the pictures here: a.png is stored, b.png refused while broken is set,
        // and c.png hangs until letGo is called. The refusal carries a file with id 9, which must
        // not be taken for a stored one.
        if (data.iFile === 'c.png') await last
        return data.iFile === 'b.png' && broken ? { code: 0, msg: '图片太大', data: { file_id: 9, file_path: '/9' } } : undefined
      },
    },
  })
  const submit = screen.getByRole('button', { name: '提交' })
  await submit.click()
  await expect.element(screen.getByText('请先上传截图')).toBeVisible()

  await userEvent.upload(screen.getByLabelText('上传图片'), pictures('a.png', 'b.png', 'c.png', 'beyond-the-limit.png'))
  await expect.element(screen.getByText('上传中...')).toBeVisible()
  // An upload that has ended counts in full, even a refused one, and one that awaits its answer as
  // half: (1 + 1 + 0.5) / 3 is 83%. The fourth file is over the limit and has no share.
  await expect.element(screen.getByText('83%')).toBeVisible()
  const { x, y } = submit.element().getBoundingClientRect()
  // The point just inside the button's corner belongs to no part of the button, so a tap there
  // can't submit while c.png is on its way.
  expect(submit.element().contains(document.elementFromPoint(x + 5, y + 5))).toBe(false)
  letGo()
  await expect.element(screen.getByText('图片太大')).toBeVisible()
  await expect.element(screen.getByText('请先上传截图')).not.toBeInTheDocument()
  await expect.element(screen.getByText('上传中...')).not.toBeInTheDocument()
  // Two stored pictures satisfy the required rule, yet the failed one still holds the form back.
  await submit.click()
  await expect.element(screen.getByText('有图片没有上传成功，请重新上传或删除')).toBeVisible()
  expect(onSubmit).not.toHaveBeenCalled()

  broken = false
  await screen.getByRole('button', { name: '上传失败，重试' }).click()
  await expect.element(screen.getByText('上传成功')).toBeVisible()
  await expect.element(screen.getByLabelText('上传图片')).not.toBeInTheDocument()
  await submit.click()
  expect(onSubmit.mock.lastCall![0].images).toEqual([1, 2, 3].map(file_id => ({ file_id, file_path: `/uploads/${file_id}` })))
})

test('where there is room for one picture, another takes the place of a refused one', async () => {
  const images = ref<StoredFile[]>([])
  const field = () => h(PictureField, { limit: 1, modelValue: images.value, 'onUpdate:modelValue': now => (images.value = now) })
  const { screen } = await openApp(path, {
    stored: signedIn,
    components: { [path]: defineComponent(() => field) },
    answers: { 'file.upload/image': ({ data }) => (data.iFile === 'a.png' ? { code: 0, msg: '图片太大' } : undefined) },
  })
  const failed = screen.getByRole('button', { name: '上传失败，重试' })
  await userEvent.upload(screen.getByLabelText('上传图片'), pictures('a.png'))
  await expect.element(failed).toBeVisible()
  // A refused picture doesn't use up the limit of 1: the input is still there, and choosing b.png
  // removes a.png along with its retry button.
  await userEvent.upload(screen.getByLabelText('上传图片'), pictures('b.png'))
  await expect.poll(() => images.value).toHaveLength(1)
  await expect.element(failed).not.toBeInTheDocument()
})

test('photos are shown and sent light, and how far they are is told by that', async () => {
  const drawn = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob')
  const images = ref<StoredFile[]>([])
  const field = () => h(PictureField, { modelValue: images.value, 'onUpdate:modelValue': now => (images.value = now) })
  let letGo = () => {}
  const last = new Promise<void>(resolve => (letGo = resolve))
  const { screen } = await openApp(path, {
    stored: signedIn,
    components: { [path]: defineComponent(() => field) },
    answers: { 'file.upload/image': ({ data }) => (data.iFile === 'b.jpg' ? last : undefined) },
  })
  const shape = { width: 2000, height: 1600 }
  const files = [await photo('a.jpg', shape), await photo('b.jpg', { ...shape, weighs: 1_800_000 })]
  await userEvent.upload(screen.getByLabelText('上传图片'), files)
  // With a.jpg stored and b.jpg waiting, (1 + 0.5) / 2 is 75%. Both count alike because their
  // redrawn sizes are what matters; the 1,800,000 bytes that b.jpg had at first would give it more
  // weight.
  await expect.element(screen.getByText('75%')).toBeVisible()
  const shown = [...document.querySelectorAll<HTMLImageElement>('li > img')]
  // The natural width is 0 until an image has loaded, hence the poll. From 2000 to 1875 is a
  // factor of 0.9375, which takes a height of 1600 to 1500.
  await expect.poll(() => shown.map(picture => picture.naturalWidth)).toEqual([1875, 1875])
  letGo()
  await expect.poll(() => images.value).toHaveLength(2)
  for (const { file_path } of images.value) expect((await (await fetch(file_path)).blob()).size).toBeLessThan(100_000)
  expect(drawn).toHaveBeenCalledTimes(2)
  drawn.mockRestore()
})

test('who goes back by the bar while a first picture is stored, or after it has failed, is asked', async () => {
  const images = ref<StoredFile[]>([])
  const form = defineComponent(() => {
    useLeaveQuestion(() => images.value)
    // No update handler is passed, so images stays empty to the end. The question has to come from
    // the state of the uploads, not from the value given to useLeaveQuestion.
    return () => h(PictureField, { modelValue: images.value })
  })
  let refuse: (answer: object) => void
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    components: { [path]: form },
    answers: { 'file.upload/image': () => new Promise(answer => (refuse = answer)) },
  })
  const arrow = screen.getByRole('button', { name: '返回' })
  const question = screen.getByText('返回后不保存已填写内容')
  await userEvent.upload(screen.getByLabelText('上传图片'), pictures('a.png'))
  await expect.element(screen.getByText('50%')).toBeVisible()
  await arrow.click()
  await expect.element(question).toBeVisible()
  await screen.getByRole('button', { name: '取消' }).click()
  refuse!({ code: 0, msg: '图片太大' })
  await screen.getByRole('button', { name: '上传失败，重试' }).click()
  // Each request puts its own resolver into refuse. Without this wait the next call could still
  // reach the first promise, which is settled already, and the retry would hang.
  await expect.poll(() => sentTo('file.upload/image')).toHaveLength(2)
  refuse!({ code: 0, msg: '图片太大' })
  await expect.element(screen.getByRole('button', { name: '上传失败，重试' })).toBeVisible()
  await arrow.click()
  await expect.element(question).toBeVisible()
})

test('the page gets what could be stored once every upload has ended, and null when nothing was chosen', async () => {
  const onGetImgs = vi.fn()
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    components: { [path]: defineComponent(() => () => h(Upload, { num: 3, onGetImgs })) },
    answers: {
      'file.upload/image': ({ data }) => (data.iFile === 'b.png' ? { code: 0, msg: '图片太大' } : undefined),
    },
  })
  const input = screen.getByLabelText('上传图片')
  await userEvent.upload(input, pictures('a.png', 'b.png', 'c.png', 'beyond-the-limit.png'))
  const stored = [1, 2].map(file_id => ({ file_id, file_path: `/uploads/${file_id}` }))
  // Of four files the last is beyond num and b.png is refused, which leaves two. The poll is
  // needed because the page hears of them after the last upload ends.
  await expect.poll(() => onGetImgs.mock.lastCall).toEqual([stored])
  expect(sentTo('file.upload/image').map(({ headers }) => headers.get('token'))).toEqual(Array(3).fill(signedIn.token))

  // A browser fires cancel at a file input when its picker closes without a choice. The page is
  // told synchronously, so the check needs no poll.
  input.element().dispatchEvent(new Event('cancel'))
  expect(onGetImgs.mock.lastCall).toEqual([null])
})

test('an upload with a login that has ended leads to it; the form is kept, and the picture can be sent again', async () => {
  let hasEnded = true
  const { screen } = await openApp('pages/shop/register', {
    stored: signedIn,
    answers: { 'file.upload/image': () => (hasEnded ? { code: -1, msg: '登录失效' } : undefined) },
  })
  const name = screen.getByPlaceholder('请输入店铺名称')
  await name.fill('山海')
  await userEvent.upload(screen.getByLabelText('上传图片').first(), pictures('a.png'))
  await signIn(screen)
  // The flag changes after the login, so the retry is the first upload that can succeed.
  hasEnded = false
  await screen.getByRole('button', { name: '上传失败，重试' }).click()
  await expect.element(screen.getByText('上传成功')).toBeVisible()
  await expect.element(name).toHaveValue('山海')
})
