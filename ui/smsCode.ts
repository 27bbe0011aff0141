/** So many seconds after a code the next one can be asked for. */
export const CODE_PAUSE = 60

/** How many of them are left. A code that was sent later than now is from before the phone's clock was set back. */
export const codePauseLeft = (sentAt: number, now: number) => (sentAt > now ? 0 : Math.ceil((sentAt - now) / 1000) + CODE_PAUSE)

/** On the button that asks for a code. */
export const codeButtonText = (secondsLeft: number) => (secondsLeft > 0 ? `${secondsLeft}秒` : '获取验证码')
