/**
 * Fields that hold numbers, by their names: families, in which records such as `order_num: { wait: 2 }` hold them too, and
 * others. Ids, prices and phone numbers stay as they come.
 */
const families = /^is|(^|_)(status|state|type|tag|num|count|stock|open|user_id)$/
const others = new Set(
  [
    [
      'apply_range',
      'default',
      'delivery',
      'force_points',
      'gold_coin',
      'grade_id',
      'group_id',
      'job_id',
      'need_address',
      'order_source',
      'pay_id',
    ],
    ['netPrice', 'sales', 'scene', 'score', 'sex', 'show_discount', 'times', 'video_id', 'week'],
    // Where a series was left, whom somebody follows, where an advert leads
    ['midlog', 'fUid', 'adtitle', 'adimgtpye'],
    // Marks on films and people
    ['collect', 'comment', 'favorite', 'like', 'like_n', 'mid', 'mutual', 'pays', 'praise', 'share'],
    // How composed pages look
    ['alwaysShow', 'auto_login', 'display', 'indicator', 'mode', 'optionMode', 'show'],
    ['height', 'left', 'top', 'width'],
  ].flat(),
)
/**
 * Records within others, by names that are one wherever they stand. A user who has left or a shop that was closed comes as
 * null there: a record without fields has a page go on, where one that is missing would take it away.
 */
const records = new Set(
  [
    ['user', 'users', 'user_info', 'supplier', 'product_sku'],
    ['order_item', 'order_master', 'orderMaster', 'orderproduct', 'orderM'],
    ['scene_desc', 'posterData', 'protocol'],
  ].flat(),
)
/** A zero in front belongs to a code, and what is longer can't be counted with. */
const WHOLE = /^(0|-?[1-9]\d{0,14})$/

/**
 * An answer as the types of its records tell it. Back ends send numbers as texts, and null for nothing: such fields are left
 * out, so that defaults apply, unless their record holds nothing else: it would pass for none.
 */
export function readAnswer(sent: unknown, areNumbers = false): unknown {
  if (Array.isArray(sent)) return sent.map(item => (item === null ? null : readAnswer(item, areNumbers)))
  if (typeof sent !== 'object') return sent
  if (!sent) return
  // Records have codes of their own, which may be anything.
  const isEnvelope = 'msg' in sent || 'data' in sent
  const isNumber = (name: string) =>
    areNumbers ||
    families.test(name) ||
    others.has(name) ||
    (name === 'value' && 'text' in sent) ||
    (isEnvelope && (name === 'code' || name === 'error'))
  const fields = Object.entries(sent)
  const filled = fields.filter(([name, value]) => value !== null || records.has(name))
  return Object.fromEntries(
    (filled.length ? filled : fields).map(([name, value]): [string, unknown] => [
      name,
      typeof value === 'string' && WHOLE.test(value) && isNumber(name)
        ? Number(value)
        : readAnswer(records.has(name) ? (value ?? {}) : value, families.test(name)),
    ]),
  )
}
