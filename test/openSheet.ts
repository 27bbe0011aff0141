import { render } from 'vitest-browser-vue'
import { defineComponent, type VNode } from 'vue'
import PhoneHost from '../host/PhoneHost.vue'

/** Sheets belong to a page: the page "goods", which shows what `draw` gives. */
export function openSheet(draw: () => VNode) {
  const component = async () => ({ default: defineComponent(() => draw) })
  const entries = [{ path: 'home' }, { path: 'goods', component }]
  history.replaceState(null, '', '#/goods')
  return render(PhoneHost, { props: { pages: { entries, tabs: [], home: () => 'home' } } })
}
