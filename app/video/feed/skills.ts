import { createClient } from '../../../host/client'
import { config } from '../../shell/config'
import type { ResponseEnvelope } from '../../shell/requests'

/** A kind of small business; its title is also the skill that its videos have. */
export interface SkillClass {
  id: number
  title: string
  /** Short, for a narrow place. */
  sub_title: string
}

const skills = createClient({ address: route => `${config.app_url}/shop/skill.category/${route}`, body: 'form' })

async function load<T>(route: string) {
  const answer = await skills('GET', route).catch(() => undefined)
  return (answer?.body as ResponseEnvelope<T> | undefined)?.data
}

/** None when they can't be had. */
export const loadClasses = async () => (await load<SkillClass[]>('xb_list')) ?? []

export interface SkillCategory {
  name: string
  children: { name: string }[]
}

/** All skills by their category. */
export const loadSkills = () => load<SkillCategory[]>('lists')
