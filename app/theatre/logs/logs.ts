/** The accounts that the theatre keeps for a user. */
export const logs = {
  money: { route: 'user/usermoneyinfo', unit: '币', empty: '还没有余额明细' },
  score: { route: 'user/userscoreinfo', unit: '分', empty: '还没有积分记录' },
  commission: { route: 'user/userfxinfo', unit: '币', empty: '还没有佣金明细' },
  withdrawals: { route: 'user/txinfo', unit: '币', empty: '还没有提现记录' },
}
