import 'vue'

declare module 'vue' {
  /** What any component passes on to its element, though its types don't name it. */
  interface ComponentCustomProps {
    inert?: boolean
  }
}
