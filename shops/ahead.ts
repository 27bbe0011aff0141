import { servers } from './servers'
import { askAhead } from './template/core/client'

/** Runs while the rest of the shop's code is on its way: asks for its settings and designs. */
askAhead(servers[document.documentElement.dataset.shop as keyof typeof servers], 'init')
