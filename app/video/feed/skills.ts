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

/** None when they can't be had. */
export async function loadClasses() {
  const answer = await skills('GET', 'xb_list').catch(() => undefined)
  return (answer?.body as ResponseEnvelope<SkillClass[]> | undefined)?.data ?? []
}
