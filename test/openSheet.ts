import { render } from 'vitest-browser-vue'
import { defineComponent, type VNode } from 'vue'
import PhoneHost from '../host/PhoneHost.vue'

/** Sheets belong to a page: the page "goods", which shows what `draw` gives. */
export function openSheet(draw: () => VNode) {
  const component = async () => ({ default: defineComponent(() => draw) })
  const entries = [{ path: 'home' }, { path: 'goods', component }]
  history.replaceState(null, '', '#/goods')
  const props = { pages: { entries, tabs: [], home: () => 'home' } }
  // A sheet closes by a tap beside it only once it has arrived.
  return render(PhoneHost, { props, global: { stubs: { transition: false } } })
}
