const names = { minus: '减少', input: '数量', plus: '增加' }

/** Names the parts of a `van-stepper`, which show none, for who can't see them. */
export const vNamed = {
  mounted(stepper: HTMLElement) {
    stepper.role = 'group'
    for (const [part, name] of Object.entries(names)) {
      stepper.querySelector(`.van-stepper__${part}`)?.setAttribute('aria-label', name)
    }
    stepper.querySelector('[aria-valuemax=Infinity]')?.removeAttribute('aria-valuemax')
  },
}
