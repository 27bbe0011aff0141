/** Important ones are set in bold. */
export type Clause = string | { important: string }

/** An agreement that comes with the app. */
interface AgreementText {
  /**
   * Titles and the closing are plain strings; only clauses can be set in bold.
   */
  title: string
  /**
   * Stands before the first section without a heading of its own.
   */
  opening: Clause[]
  sections: { title: string; clauses: Clause[] }[]
  closing: string
}

/**
 * Signs the payment agreement. The name 流量Zubo is also written out in the openings of both texts,
 * so changing it here alone would leave them behind.
 */
const operator = '流量Zubo运营方'

/**
 * The opening defines 用户 and 运营方, and the later clauses lean on both words. It also promises the
 * reader that weighty clauses are bold, so a clause that binds the user belongs in an object with
 * important; as a bare string it would lose its emphasis.
 */
export const registration: AgreementText = {
  title: '用户注册及知识产权协议',
  opening: [
    `本协议由您（以下称“用户”）与运营流量Zubo平台的公司（以下称“运营方”）订立，与书面合同具有同等约束力。重要条款已加粗，请重点阅读。`,
    '您点击同意，即确认自己具有订立本协议的民事行为能力。',
    { important: '如用户违反本协议，运营方有权限制直至终止向其提供服务。' },
  ],
  sections: [
    {
      title: '用户注册',
      clauses: ['用户应以本人手机号注册，并保证资料真实、有效。', { important: '账号仅限本人使用，不得出借、转让或出售。' }],
    },
    {
      title: '用户隐私',
      clauses: [
        '运营方依照《隐私政策》收集、使用和保护个人信息。',
        '未经用户同意，运营方不向第三方提供其个人信息，法律另有规定的除外。',
      ],
    },
    {
      title: '用户行为',
      clauses: [
        '用户发布的内容应当真实、合法，不得虚构到店经历或交易。',
        { important: '用户不得刷单、作弊或以其他方式骗取佣金。' },
      ],
    },
    {
      title: '服务内容与费用',
      clauses: ['平台为达人和商家提供任务、商品推广与交流服务。', '收费服务在购买前标明价格，由用户自愿选择。'],
    },
    {
      title: '特别声明',
      clauses: ['因不可抗力、通信故障造成的服务中断，运营方将尽快恢复。', '用户之间的交易由双方各自负责，平台依规则提供协助。'],
    },
    {
      title: '知识产权',
      clauses: ['用户对其原创内容享有著作权。', { important: '用户发布内容，即许可运营方在平台内免费展示和推广该内容。' }],
    },
    { title: '协议更新', clauses: ['运营方修改本协议时将在平台内公布，用户继续使用即视为接受。'] },
    { title: '通知', clauses: ['运营方可以通过站内消息、短信或公告向用户发出通知。'] },
    {
      title: '法律适用与管辖',
      clauses: ['本协议适用中华人民共和国法律。', { important: '争议协商不成的，由运营方所在地人民法院管辖。' }],
    },
    { title: '其他', clauses: ['本协议部分条款无效的，不影响其他条款的效力。'] },
  ],
  closing: '请确认您已完整阅读并理解本协议的全部内容，再点击同意。',
}

/**
 * Uses 运营方 without defining it as the registration text does; the closing line is where the
 * operator is named.
 */
export const payment: AgreementText = {
  title: '店铺服务（支付）协议',
  opening: ['欢迎使用流量Zubo店铺服务。', '店铺服务由若干服务系统组成，其中包括客户转介系统。请您阅读并遵守本支付协议。'],
  sections: [
    {
      title: '店铺服务的内容',
      clauses: ['服务系统可以免费或付费取得，并在服务期内使用。', '服务期为6、12、24、36个月或另行标明的期限，按自然月计算。'],
    },
    {
      title: '付费服务',
      clauses: [
        { important: '服务费是技术服务的对价，支付后无论是否使用均不予退还。' },
        '运营方可以调整费用和规则，调整自公布时起生效。',
      ],
    },
    {
      title: '免责声明',
      clauses: ['服务系统的内容由运营方决定，运营方可以增加、取消、暂停或终止其中的部分，无需另行通知。'],
    },
  ],
  closing: operator,
}
