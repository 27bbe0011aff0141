/**
 * Fields that hold numbers, by their names: families, in which records such as `order_num: { wait: 2 }` hold them too, and
 * others. Ids, prices and phone numbers stay as they come.
 */
const families = /^is|(^|_)(status|state|type|tag|num|count|stock|open|user_id)$/
const others = new Set(
  [
    ['apply_range', 'default', 'delivery', 'force_points', 'grade_id', 'group_id', 'need_address', 'order_source', 'pay_id'],
    ['sales', 'scene', 'score', 'sex', 'show_discount', 'times', 'video_id', 'week'],
    // Marks on films and people
    ['favorite', 'like', 'like_n', 'mid', 'mutual', 'pays'],
    // How composed pages look
    ['alwaysShow', 'auto_login', 'display', 'indicator', 'mode', 'optionMode', 'show'],
    ['height', 'left', 'top', 'width'],
  ].flat(),
)
/** A zero in front belongs to a code, and what is longer can't be counted with. */
const WHOLE = /^(0|-?[1-9]\d{0,14})$/

/** `alone` tells what else holds numbers where it stands. */
function read(sent: unknown, alone: (name: string) => boolean): unknown {
  if (Array.isArray(sent)) return sent.map(item => (item === null ? null : read(item, alone)))
  if (typeof sent !== 'object') return sent
  if (!sent) return
  const fields = Object.entries(sent)
  const filled = fields.filter(([, value]) => value !== null)
  return Object.fromEntries(
    (filled.length ? filled : fields).map(([name, value]): [string, unknown] => {
      if (typeof value !== 'string') return [name, read(value, () => families.test(name))]
      const isNumber = alone(name) || families.test(name) || others.has(name) || (name === 'value' && 'text' in sent)
      return [name, isNumber && WHOLE.test(value) ? Number(value) : value]
    }),
  )
}

/**
 * An answer as the types of its records tell it. Back ends send numbers as texts, and null for nothing: such fields are left
 * out, so that defaults apply, unless their record holds nothing else: it would pass for none.
 */
export const readAnswer = (sent: unknown) => read(sent, name => name === 'code' || name === 'error')
