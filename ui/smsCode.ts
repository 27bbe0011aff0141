/** So many seconds after a code the next one can be asked for. */
export const CODE_PAUSE = 60

/** On the button that asks for a code. */
export const codeButtonText = (secondsLeft: number) => (secondsLeft > 0 ? `${secondsLeft}秒` : '获取验证码')
