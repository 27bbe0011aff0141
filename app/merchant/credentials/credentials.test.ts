/*
 * Follows a merchant's application for a shop through its two forms, the licence and the legal
 * person's identity paper. What is entered is kept on the phone under the field names and sent as
 * one record to a single route. The tests are mostly about what survives a change: a correction
 * keeps the other fields, while a different or renewed paper must not inherit old ones. They
 * compare the kept values with the last request, so the order of the steps matters throughout.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'
import { loadUserInfo } from '../../shell/userInfo'

const stored = { ...signedIn, identity: '商家' }
const photo = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'photo.svg', { type: 'image/svg+xml' })
const ROUTE = 'merchant.credentials/add'

test('two forms fill in the application for a shop, which goes out whole', async () => {
  const { screen, sentTo } = await openApp('methes/pages/my/dpzzrz/dpzzrz', { stored })
  const press = (name: string | RegExp) => screen.getByRole('button', { name }).last().click()
  await press(/营业执照/)
  const texts = ['店铺名称', '营业执照或信用代码', '经营者或法人', '执照地址', '有效时间', '成立时间或注册时间', '发证单位']
  // Each field gets its own label as its text, so a value that lands in the wrong field shows in
  // the request.
  for (const text of texts) await screen.getByPlaceholder(`请输入${text}`).fill(text)
  await press('保存')
  await expect.element(screen.getByText('请完善信息')).toBeVisible()
  // The picture and the licence type are still missing, and a refused form keeps nothing, not even
  // the fields that were filled in.
  expect(kept.text('license_name')).toBe('')
  await screen.getByRole('button', { name: '返回' }).click()

  // The texts aren't typed again after going back, yet saving succeeds below, so they have to be
  // still there.
  await screen.getByLabelText('点击上传').upload(photo)
  await expect.element(screen.getByText('上传成功')).toBeVisible()
  await screen.getByRole('button', { name: '请选择执照类型' }).click()
  await press('确定')
  await press('保存')
  await expect.element(screen.getByText('已填写')).toBeVisible()

  await press(/法人证件/)
  await screen.getByRole('region', { name: '上传身份证国徽面' }).getByLabelText('点击上传').upload(photo)
  // The licence picture was the first upload, which makes this one /uploads/2. Waiting for it
  // matters, as the form would otherwise go on without its path.
  await expect.poll(() => sentTo('file.upload/image')).toHaveLength(2)
  await screen.getByPlaceholder('请输入姓名').fill('林小满')
  await screen.getByRole('button', { name: '请选择证件类型' }).click()
  await press('确定')
  await expect.poll(() => kept.value('legal_person_image')).toEqual({ positive: '', back: '/uploads/2' })
  await press('下一步（人脸认证）')
  await press('提交认证')
  await expect.element(screen.getByText('请完善身份证头像面照片')).toBeVisible()
  // The incomplete application was sent all the same. The pictures are an object on the phone but
  // JSON text in the request, and the type of the identity paper goes as '1' where the licence
  // sends its words.
  const { data } = sentTo(ROUTE).at(-1)!
  expect(data).toMatchObject({
    license_type: '固定期限有效',
    license_company: '发证单位',
    person_name: '林小满',
    person_type: '1',
    person_number: '',
    legal_person_image: '{"positive":"","back":"/uploads/2"}',
  })
  // Being sent isn't enough: the user counts as bound only after the complete application further
  // down.
  expect(await loadUserInfo()).toMatchObject({ is_bind_credentials: 0 })

  // Who mends the name and fills in what is missing keeps the rest.
  await press(/法人证件/)
  await screen.getByRole('region', { name: '上传身份证头像面' }).last().getByLabelText('点击上传').upload(photo)
  await expect.poll(() => kept.value('legal_person_image')).toEqual({ positive: '/uploads/3', back: '/uploads/2' })
  await screen.getByPlaceholder('请输入姓名').last().fill('林晓满')
  await screen.getByPlaceholder('请输入身份证号码').last().fill('330106199203152824')
  await press('下一步（人脸认证）')
  await press('提交认证')
  // Type '1' is valid for a fixed term and needs an end date. Choosing 长期有效 turns it into '2', and
  // the application then passes without one.
  await expect.element(screen.getByText('请完善证件有效时间')).toBeVisible()
  await press(/法人证件/)
  await press('请选择证件类型')
  await screen.getByRole('button', { name: '长期有效' }).last().click()
  await press('确定')
  await press('下一步（人脸认证）')
  await press('提交认证')
  await expect.element(screen.getByText('提交成功，请等待审核')).toBeVisible()
  // Compares the whole record with the earlier one: four fields differ, and everything from the
  // licence has to be the same as before.
  expect(sentTo(ROUTE).at(-1)!.data).toEqual({
    ...data,
    person_name: '林晓满',
    person_number: '330106199203152824',
    person_type: '2',
    legal_person_image: '{"positive":"/uploads/3","back":"/uploads/2"}',
  })
  expect(await loadUserInfo()).toMatchObject({ is_bind_credentials: 1 })
  await press('确定')
  await press(/营业执照/)
  await screen.getByPlaceholder('请输入店铺名称').last().fill('山野茶铺')
  await press('保存')
  // Saving the licence sends the application by itself here, without 提交认证. Only the shop name was
  // changed, so the issuer stays.
  await expect.poll(() => sentTo(ROUTE).at(-1)!.data).toMatchObject({ license_name: '山野茶铺', license_company: '发证单位' })
  expect(kept.text('license_name')).toBe('山野茶铺')

  // Another paper takes nothing from the one before.
  await press(/营业执照/)
  await screen.getByPlaceholder('请输入店铺名称').last().fill('溪边茶铺')
  await screen.getByPlaceholder('请输入营业执照或信用代码').last().fill('91330109MA2')
  await press('保存')
  // This time the licence number changed along with the name, which makes it another licence, and
  // the issuer of the former one is dropped.
  await expect.poll(() => sentTo(ROUTE).at(-1)!.data).toMatchObject({ license_name: '溪边茶铺', license_company: '' })
  await press(/法人证件/)
  await screen.getByPlaceholder('请输入姓名').last().fill('周野')
  await screen.getByPlaceholder('请输入身份证号码').last().fill('330106 1988 0711 1234')
  await press('下一步（人脸认证）')
  await press('提交认证')
  // Another person empties the licence fields as well as the type and both pictures. The blanks
  // typed into the number are removed, leaving 6 + 4 + 4 + 4 = 18 characters.
  await expect
    .poll(() => sentTo(ROUTE).at(-1)!.data)
    .toMatchObject({
      license_name: '',
      person_name: '周野',
      person_number: '330106198807111234',
      person_type: '',
      legal_person_image: '{"positive":"","back":""}',
    })
})

test('a renewed paper takes nothing of the old one, which had the same name and number', async () => {
  const texts = {
    请输入店铺名称: 'license_name',
    请输入营业执照或信用代码: 'license_id',
    请输入经营者或法人: 'license_person',
    请输入执照地址: 'license_address',
    请输入有效时间: 'license_time',
    请输入成立时间或注册时间: 'license_create_time',
    请输入发证单位: 'license_company',
  }
  const person = { person_name: '林小满', person_number: '330106199203152824', person_type: '1', validity_time: '2026-12-31' }
  const { screen, sentTo } = await openApp('methes/pages/my/dpzzrz/dpzzrz', {
    stored: {
      ...stored,
      ...Object.fromEntries(Object.values(texts).map(field => [field, field])),
      license_type: '固定期限有效',
      business_license_image: '/uploads/old',
      ...person,
      legal_person_image: { positive: '/uploads/old', back: '/uploads/old' },
    },
  })
  const press = (name: string | RegExp) => screen.getByRole('button', { name }).last().click()
  const card = screen.getByRole('button', { name: /法人证件/ }).last()
  await expect.element(card).toHaveTextContent('已填写')

  await press(/营业执照/)
  // Types exactly what is stored already, as each field holds its own name. The texts alone can't
  // tell the renewed licence from the old one.
  for (const [hint, text] of Object.entries(texts)) await screen.getByPlaceholder(hint).fill(text)
  await press('请选择执照类型')
  await press('确定')
  await press('保存')
  // No new picture was chosen, so the old one must not go out with the renewed licence.
  await expect.poll(() => sentTo(ROUTE).at(-1)?.data).toMatchObject({ license_id: 'license_id', business_license_image: '' })

  await card.click()
  await screen.getByRole('region', { name: '上传身份证头像面' }).getByLabelText('点击上传').upload(photo)
  await expect.element(screen.getByText('上传成功')).toBeVisible()
  await screen.getByPlaceholder('请输入姓名').fill(person.person_name)
  await screen.getByPlaceholder('请输入身份证号码').fill(person.person_number)
  await press('下一步（人脸认证）')
  // The new front picture replaces one that was there, so the old back and end date are dropped
  // and the card is unfinished again. In the test above the front only filled a gap, and the back
  // stayed.
  await expect.element(card).toHaveTextContent('未填写')
  await press('提交认证')
  await expect
    .poll(() => sentTo(ROUTE).at(-1)!.data)
    .toMatchObject({ validity_time: '', legal_person_image: '{"positive":"/uploads/1","back":""}' })
})
