import 'vant/es/tab/style/index'
import { Tab } from 'vant/es/tab'
import { getCurrentInstance, type VNode } from 'vue'

const setup = Tab.setup!

interface TabMade {
  renderTitle: (onTap: unknown) => VNode
}

const setupWithoutPanel: typeof setup = (props, context) => {
  const render = setup(props, context)
  const made = getCurrentInstance()!.proxy as unknown as TabMade
  const { renderTitle } = made
  made.renderTitle = onTap => {
    const title = renderTitle(onTap)
    if (!context.slots.default) title.props!.controls = undefined
    return title
  }
  return render
}

/** Vant's own, but the title of a tab without contents names no panel: there is none. It takes the place of every `van-tab`. */
export default { ...Tab, setup: setupWithoutPanel }
