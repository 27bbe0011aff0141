import { expect } from 'vitest'
import { delays, pass } from '../backend/world/clock'
import { switchTab } from '../host/stack'
import type { openApp } from './openApp'

/** Signs 林小满 up for what a shop asks for, from the list of merchants' tasks, and opens the enrolment once it is agreed to. */
export async function signUpFor(shop: string, screen: Awaited<ReturnType<typeof openApp>>['screen']) {
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  await press(shop)
  await press('马上参与')
  await screen.getByRole('button', { name: '请选择' }).first().click()
  await screen.getByRole('radio', { name: '小满爱探店' }).click()
  await press('选择名片')
  await press('确定报名')
  await expect.element(screen.getByAltText('社群二维码')).toBeVisible()
  history.back()
  await press('我已知晓')
  pass(delays.review)
  switchTab('pages/remy/remy')
  await press('任务中心')
  await press(shop)
}
