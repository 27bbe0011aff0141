import type { Component } from 'vue'
import { defineAsyncComponent } from 'vue'
import { build, type Block } from '../core/build'

/** The blocks of designed pages. A shop changes the table in its build record. */
const common: Record<string, Block | undefined> = {
  imageBanner: () => import('./ImageBanner.vue'),
  menuGrid: () => import('./MenuGrid.vue'),
  goodsCard: () => import('./GoodsCard.vue'),
}

const made = new Map<Block, Component>()

/** The component of a block's type; nothing for a type that the shop doesn't know. */
export function blockOf(type: string) {
  const table = { ...common, ...build.blocks }
  const block = Object.hasOwn(table, type) ? table[type] : undefined
  if (block && !made.has(block)) made.set(block, defineAsyncComponent(async () => (await block()).default))
  return block && made.get(block)
}
