import { createClient } from '../../../host/client'
import { config } from '../../shell/config'
import { number, record, rows, text } from '../../shell/whole'

/** A kind of small business; its title is also the skill that its videos have. */
export interface SkillClass {
  id: number
  title: string
  /** Short, for a narrow place. */
  sub_title: string
}

const skills = createClient({ address: route => `${config.app_url}/shop/skill.category/${route}`, body: 'form' })

/** Nothing when there is no answer, or none that holds a list. */
async function load(route: string) {
  const answer = await skills('GET', route).catch(() => undefined)
  const list = record(answer?.body).data
  return Array.isArray(list) ? rows(list) : undefined
}

/** None when they can't be had. */
export const loadClasses = async (): Promise<SkillClass[]> =>
  ((await load('xb_list')) ?? []).map(({ id, title, sub_title }) => ({
    id: number(id),
    title: text(title),
    sub_title: text(sub_title),
  }))

export interface SkillCategory {
  name: string
  children: { name: string }[]
}

/** All skills by their category. */
export const loadSkills = async (): Promise<SkillCategory[] | undefined> =>
  (await load('lists'))?.map(({ name, children }) => ({
    name: text(name),
    children: rows(children).map(skill => ({ name: text(skill.name) })),
  }))
