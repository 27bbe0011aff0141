import { useEventListener, usePreferredReducedMotion, useRafFn } from '@vueuse/core'
import { computed, reactive, ref, toRefs, watch, type Ref } from 'vue'

/** Where the top left corner of the drawing lies in its box, and how large it is against its own size. */
interface View {
  moveX: number
  moveY: number
  scale: number
}

interface Size {
  width: Ref<number>
  height: Ref<number>
}

/** A finger that has moved less than this still taps. */
const SLOP = 8
/** In how many ms a movement loses two thirds of its speed: one that was asked for, and one that a finger threw. */
const PACE = 100
const THROWN = 250

const clamp = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value))

const middleOf = (element: Element) => {
  const { left, top, width, height } = element.getBoundingClientRect()
  return { x: left + width / 2, y: top + height / 2 }
}

/** Lets fingers, a mouse and its wheel move and zoom a drawing in its box, between two scales. */
export function usePanZoom(box: Ref<HTMLElement | null>, room: Size, drawing: Size, [least, most]: [number, number]) {
  const view = reactive<View>({ moveX: 0, moveY: 0, scale: 1 })
  /** Where the view is on its way to. Fingers may pull it over the edge. */
  let goal: View = { ...view }

  const place = (at: number, length: number, space: number) =>
    length > space ? clamp(at, space - length, 0) : (space - length) / 2
  const inside = ({ moveX, moveY, scale }: View): View => ({
    moveX: place(moveX, drawing.width.value * scale, room.width.value),
    moveY: place(moveY, drawing.height.value * scale, room.height.value),
    scale,
  })

  const still = usePreferredReducedMotion()
  let pace = PACE
  const gliding = useRafFn(
    ({ delta }) => {
      const part = 1 - Math.exp(-delta / pace)
      const left = { moveX: goal.moveX - view.moveX, moveY: goal.moveY - view.moveY, scale: goal.scale - view.scale }
      const isThere = Math.hypot(left.moveX, left.moveY, left.scale * 400) < 1
      if (isThere) gliding.pause()
      for (const key of ['moveX', 'moveY', 'scale'] as const) view[key] = isThere ? goal[key] : view[key] + left[key] * part
    },
    { immediate: false },
  )
  function glide(to: View, at = PACE) {
    goal = inside(to)
    pace = at
    if (still.value === 'reduce') Object.assign(view, goal)
    else gliding.resume()
  }
  /** Stops it there at once, within its edges. */
  const lay = (to: Partial<View> = {}) => void Object.assign(view, (goal = inside({ ...view, ...to })))
  watch([room.width, room.height, drawing.width, drawing.height], () => lay(goal))

  /** The view with another scale, the point of the window staying where it is. */
  function zoomed(from: View, to: number, { x, y }: { x: number; y: number }): View {
    const { left, top } = box.value!.getBoundingClientRect()
    const scale = clamp(to, least, most)
    const grown = scale / from.scale
    return {
      moveX: x - left - (x - left - from.moveX) * grown,
      moveY: y - top - (y - top - from.moveY) * grown,
      scale,
    }
  }

  const fingers = new Map<number, { x: number; y: number }>()
  const dragging = ref(false)
  /** Whether the fingers moved the drawing since the first one came down: then they tap nothing. */
  let moved = false
  let speed = { x: 0, y: 0, at: 0 }
  /** When two fingers last moved it. They don't leave together, and the later one throws nothing. */
  let pinched = 0

  /** The middle between the fingers and how far they are apart. */
  function grip() {
    const [a, b = a] = [...fingers.values()] as [{ x: number; y: number }, { x: number; y: number }?]
    return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2, spread: Math.hypot(a.x - b.x, a.y - b.y) }
  }

  function take() {
    gliding.pause()
    goal = { ...view }
    speed = { x: 0, y: 0, at: 0 }
    moved = dragging.value = true
  }

  useEventListener(box, 'pointerdown', ({ pointerId, clientX, clientY, button }) => {
    if (button || fingers.size === 2) return
    if (!fingers.size) moved = false
    fingers.set(pointerId, { x: clientX, y: clientY })
    // Whoever stops a thrown drawing doesn't tap it.
    if (gliding.isActive.value && pace === THROWN) take()
  })

  useEventListener(box, 'pointermove', ({ pointerId, clientX: x, clientY: y, timeStamp }) => {
    const from = fingers.get(pointerId)
    if (!from) return
    if (!moved) {
      if (fingers.size === 1 && Math.hypot(x - from.x, y - from.y) < SLOP) return
      take()
      box.value!.setPointerCapture(pointerId)
      // It begins here, so that the drawing doesn't jump.
      return void fingers.set(pointerId, { x, y })
    }
    const before = grip()
    fingers.set(pointerId, { x, y })
    const now = grip()
    const next = zoomed(goal, before.spread ? (goal.scale * now.spread) / before.spread : goal.scale, before)
    goal = { ...next, moveX: next.moveX + now.x - before.x, moveY: next.moveY + now.y - before.y }
    const edge = inside(goal)
    Object.assign(view, {
      moveX: edge.moveX + (goal.moveX - edge.moveX) * 0.3,
      moveY: edge.moveY + (goal.moveY - edge.moveY) * 0.3,
      scale: goal.scale,
    })
    if (fingers.size > 1) pinched = timeStamp
    const ms = Math.max(1, timeStamp - speed.at)
    speed = { x: (now.x - before.x) / ms, y: (now.y - before.y) / ms, at: timeStamp }
  })

  useEventListener(window, ['pointerup', 'pointercancel'], ({ pointerId, timeStamp }) => {
    if (!fingers.delete(pointerId) || fingers.size || !dragging.value) return
    dragging.value = false
    // Fingers that rested before they left throw nothing.
    const way = timeStamp - speed.at < 50 && timeStamp - pinched > 200 ? THROWN : 0
    glide({ ...view, moveX: view.moveX + speed.x * way, moveY: view.moveY + speed.y * way }, way || PACE)
  })

  useEventListener(
    box,
    'click',
    event => {
      // The keyboard clicks without a pointer.
      if (moved && event.detail) event.stopPropagation()
    },
    { capture: true },
  )

  useEventListener(
    box,
    'wheel',
    event => {
      event.preventDefault()
      // A trackpad tells of a pinch as a wheel with this key, in small steps.
      const step = event.deltaY * (event.ctrlKey ? 0.01 : 0.002)
      glide(zoomed(goal, goal.scale * Math.exp(-step), { x: event.clientX, y: event.clientY }))
    },
    { passive: false },
  )

  return {
    ...toRefs(view),
    isMoving: computed(() => dragging.value || gliding.isActive.value),
    lay,
    /** Zooms around a place in the drawing, else around the middle of the box. */
    zoom: (scale: number, around?: Element) => glide(zoomed(view, scale, middleOf(around ?? box.value!))),
    /** Brings something in the drawing into the middle, as far as the edges let it. */
    bring(element: Element) {
      const [from, to] = [middleOf(element), middleOf(box.value!)]
      glide({ ...view, moveX: view.moveX + to.x - from.x, moveY: view.moveY + to.y - from.y })
    },
  }
}
