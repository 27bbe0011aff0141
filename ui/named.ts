const names = { minus: '减少', input: '数量', plus: '增加' }

/** Names the parts of a `van-stepper` or a `van-rate`, which show none, for who can't see them. */
export const vNamed = {
  mounted(control: HTMLElement) {
    control.role ??= 'group'
    for (const [part, name] of Object.entries(names)) {
      control.querySelector(`.van-stepper__${part}`)?.setAttribute('aria-label', name)
    }
    control.querySelector('[aria-valuemax=Infinity]')?.removeAttribute('aria-valuemax')
    control.querySelectorAll('.van-rate__item').forEach((star, at) => (star.ariaLabel = `${at + 1}星`))
  },
}
