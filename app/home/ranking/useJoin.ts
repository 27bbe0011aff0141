import { ref } from 'vue'
import { open } from '../../../host/navigate'
import { onShow } from '../../../host/page'
import { _get, ask } from '../../shell/requests'
import { token } from '../../shell/session'

/** Leads to the user's cards as an influencer; who has none finds the form for the first one open over them. */
export function useJoin() {
  /** Nothing until it is known. */
  const cards = ref<number>()
  onShow(async () => {
    cards.value = undefined
    if (!token()) return
    const answer = await ask<{ data?: unknown[] }>(_get, 'daren.daren/index', { page: 1 }, { empty: {} })
    if (answer) cards.value = answer.data?.length ?? 0
  })
  return () => {
    open('pages/taster/tasterCard')
    if (cards.value === 0) open('pages/taster/register')
  }
}
