/*
 * Holds the fixed colours for tiles and the shape of a tile.
 */
import type { Component } from 'vue'

export const tileColours = {
  orange: '#ff6633',
  amber: '#f0930a',
  red: '#f0486b',
  violet: '#7c5cf0',
  blue: '#2f80ed',
  green: '#12a15f',
}

export interface Tile {
  /** May name a second line. */
  name: string
  icon: Component
  colour: string
}
